import { router, type Href } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { CurrentUser } from '@/core/api/records/user'
import { monthText } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { capitalised, initialsOf } from '@/core/format/names'
import { openInTabs } from '@/core/nav/openInTabs'
import { Button } from '@/core/ui/Button'
import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { bandColor, colors, emoji, radius, space, type } from '@/core/ui/theme'
import { Avatar } from '@/entities/person/Avatar'
import { HeroStat } from '@/entities/person/HeroStat'

/** "Gold member · since Feb 2025" */
function membership({ loyalty_tier, member_since }: CurrentUser) {
  const from = member_since ? ` · since ${monthText(member_since)}` : ''
  return `${capitalised(loyalty_tier ?? 'new')} member${from}`
}

type ProfileHeroProps = {
  me: CurrentUser
  /** Undefined until counted. */
  connections?: number
  viewsThisWeek?: number
}

/** Who this is, as others see them, and how they stand with ZUVO. */
export function ProfileHero({ me, connections, viewsThisWeek }: ProfileHeroProps) {
  const band = bandColor[me.score_band ?? 'neutral'] ?? colors.forest
  const place = joined(me.handle && `@${me.handle}`, me.area)
  // Nobody under 18 has a page that others see.
  const isPublic = Boolean(me.handle && !me.teen)
  const publicProfile: Href =
    me.handle && isPublic ? { pathname: '/u/[handle]', params: { handle: me.handle } } : '/handle'

  return (
    <View style={styles.hero}>
      <Pressable
        role="button"
        aria-label="Your profile as others see it"
        onPress={() => router.push(publicProfile)}
        style={styles.person}
      >
        <View style={[styles.ring, { borderColor: band }]}>
          {me.avatar_url || initialsOf(me.full_name ?? '') ? (
            <Avatar id={me.id} name={me.full_name || '?'} uri={me.avatar_url} size={64} />
          ) : (
            <Text style={styles.noName}>🙂</Text>
          )}
        </View>
        <View style={styles.names}>
          <Text style={styles.name}>{me.full_name || 'Your profile'}</Text>
          <Text style={styles.place}>{place || me.phone_masked}</Text>
          {me.bio ? (
            <Text numberOfLines={3} style={styles.bio}>
              {me.bio}
            </Text>
          ) : null}
        </View>
      </Pressable>

      <View style={styles.badges}>
        <IdentityBadge status={me.kyc_status} />
        <Text style={styles.member}>{membership(me)}</Text>
      </View>

      <View style={styles.stats}>
        <HeroStat
          value={String(me.zuvo_score ?? '–')}
          label="ZUVO Score"
          dot={band}
          onPress={() => router.push('/score')}
        />
        <View style={styles.rule} />
        <HeroStat
          value={String(me.completed_bookings ?? 0)}
          label="Bookings"
          onPress={() => openInTabs('/bookings')}
        />
        <View style={styles.rule} />
        <HeroStat
          value={String(connections ?? '–')}
          label="Connections"
          onPress={() => router.push('/connections')}
        />
        <View style={styles.rule} />
        <HeroStat
          value={String(viewsThisWeek ?? '–')}
          label="Views · 7 days"
          onPress={() => router.push('/profile-views')}
        />
      </View>

      <View style={styles.buttons}>
        <Button
          title="Edit profile"
          variant="onDark"
          style={styles.button}
          onPress={() => router.push('/handle')}
        />
        {isPublic ? (
          <Button
            title="View profile"
            variant="onDark"
            aria-label="See your profile as others see it"
            style={styles.button}
            onPress={() => router.push(publicProfile)}
          />
        ) : null}
      </View>
    </View>
  )
}

function IdentityBadge({ status }: { status: CurrentUser['kyc_status'] }) {
  if (status === 'verified') {
    return (
      <View style={styles.badge}>
        <Icon name="shield" size={14} color={colors.lime} />
        <Text style={styles.verified}>ID verified</Text>
      </View>
    )
  }
  if (status === 'pending') return <Text style={styles.member}>ID in review</Text>
  return (
    <Pressable role="button" hitSlop={10} onPress={() => router.push('/kyc')} style={styles.badge}>
      <Text style={styles.verified}>Verify ID ›</Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  hero: { backgroundColor: colors.forest, borderRadius: radius.lg, padding: space.lg },
  person: { flexDirection: 'row', gap: space.lg, alignItems: 'center' },
  ring: {
    borderWidth: 3,
    borderRadius: 40,
    padding: 3,
    // The best band is as dark as the card.
    outlineWidth: 1,
    outlineStyle: 'solid',
    outlineColor: colors.white,
  },
  noName: { width: 64, height: 64, ...emoji(36), lineHeight: 64, textAlign: 'center' },
  names: { flex: 1 },
  name: { ...type.h1, color: colors.white },
  place: { ...type.bodyS, color: colors.softWhite },
  bio: { ...type.bodyS, color: colors.white, marginTop: space.xs },
  badges: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: space.sm,
    marginTop: space.md,
  },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    borderRadius: radius.pill,
    paddingHorizontal: 10,
    paddingVertical: space.xs,
    backgroundColor: colors.glass,
  },
  verified: { ...type.tag, color: colors.lime },
  member: { ...type.caption, color: colors.softWhite },
  stats: {
    flexDirection: 'row',
    marginTop: space.lg,
    paddingTop: space.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.glass,
  },
  rule: {
    width: StyleSheet.hairlineWidth,
    marginVertical: space.xs,
    backgroundColor: colors.glass,
  },
  buttons: { flexDirection: 'row', gap: space.sm, marginTop: space.lg },
  button: { flex: 1, minHeight: 44, paddingHorizontal: space.sm },
})
