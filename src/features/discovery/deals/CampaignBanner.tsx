import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { Campaign } from '@/core/api/records/campaign'
import { Pressable } from '@/core/ui/Pressable'
import { radius, space, type } from '@/core/ui/theme'
import { campaignWhen } from '@/entities/campaign/campaignWhen'
import { liveCampaignsQuery } from '@/entities/campaign/queries'

/** "ON NOW · ENDS MON, 30 NOV" */
export const eyebrowOf = (campaign: Campaign) =>
  `${campaign.phase === 'live' ? 'ON NOW' : 'COMING SOON'} · ${campaignWhen(campaign).toUpperCase()}`

/** Leads from a group's places to its deals; nothing while there are none. */
export function CampaignBanner({ group }: { group?: string }) {
  const { data = [] } = useQuery(liveCampaignsQuery)
  const campaign = data.find(({ groups }) => !group || groups.some((one) => one === group))
  if (!campaign) return null
  const { slug, name, tagline, maxPercent, phase, colors } = campaign
  return (
    <Pressable
      role="button"
      aria-label={`${name}: ${tagline ?? `up to ${maxPercent}% off`}. ${campaignWhen(campaign)}`}
      onPress={() => router.push({ pathname: '/deals/[slug]', params: { slug } })}
      style={({ pressed }) => [
        styles.banner,
        { backgroundColor: colors.bg },
        pressed && styles.pressed,
      ]}
    >
      <View style={styles.texts}>
        <Text style={[type.micro, { color: colors.accent }]}>{eyebrowOf(campaign)}</Text>
        <Text numberOfLines={1} style={[type.h3, { color: colors.fg }]}>
          {name}
        </Text>
        <Text numberOfLines={2} style={[type.caption, { color: colors.fg }]}>
          {tagline ?? `Up to ${maxPercent}% off on ZUVO`}
        </Text>
      </View>
      <Text style={[styles.pill, { backgroundColor: colors.accent, color: colors.bg }]}>
        {phase === 'live' ? 'See deals' : 'Preview'}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    padding: space.md,
    marginBottom: space.lg,
    borderRadius: radius.lg,
  },
  pressed: { opacity: 0.85 },
  texts: { flex: 1, gap: 2 },
  pill: {
    ...type.tag,
    borderRadius: radius.pill,
    overflow: 'hidden',
    paddingHorizontal: space.md,
    paddingVertical: 7,
  },
})
