import { queryOptions, useQuery } from '@tanstack/react-query'
import { router, Stack, useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import { api, at } from '@/core/api/client'
import type { Campaign } from '@/core/api/records/campaign'
import type { ListingSummary } from '@/core/api/records/listing'
import type { Position } from '@/core/device/location'
import { useKnownPlace } from '@/core/device/useKnownPlace'
import { categoryKey } from '@/core/format/prices'
import { useWaitBehind } from '@/core/nav/useWaitBehind'
import { Empty } from '@/core/ui/Empty'
import { Loading } from '@/core/ui/Loading'
import { QueryList } from '@/core/ui/QueryList'
import { SubChip } from '@/core/ui/SubChip'
import { category, colors, font, space, type } from '@/core/ui/theme'
import { campaignWhen } from '@/entities/campaign/campaignWhen'
import { liveCampaignsQuery } from '@/entities/campaign/queries'
import { ListingTile } from '@/entities/listing/ListingTile'
import { MINUTE_MS } from '@/rules'

import { eyebrowOf } from './CampaignBanner'

type Offered = { campaign: Campaign; listings: ListingSummary[] }
type Group = Campaign['groups'][number]
type Wanted = { slug: string; group: Group | null; here: Position | null }

const dealsQuery = ({ slug, group, here }: Wanted) =>
  queryOptions({
    queryKey: ['campaign', slug, group, here?.lat.toFixed(2) ?? '', here?.lng.toFixed(2) ?? ''],
    queryFn: () => {
      const wanted = { group, lat: here?.lat, lng: here?.lng }
      return api<Offered>('GET', at`/campaigns/${slug}/listings${wanted}`)
    },
    // The last answer stays while the next one loads, but no pitches under "Cars".
    placeholderData: (last) =>
      last && {
        ...last,
        listings: last.listings.filter((one) => !group || categoryKey(one.category) === group),
      },
  })

const BROWSED = [['campaign']] as const

const openListing = ({ id }: ListingSummary) =>
  router.push({ pathname: '/listing/[id]', params: { id } })

const renderTile = ({ item }: { item: ListingSummary }) => (
  <View style={styles.tile}>
    <ListingTile item={item} onPress={openListing} />
  </View>
)

/** All places that take part in a campaign. */
export function Deals() {
  const { slug } = useLocalSearchParams<{ slug: string }>()
  const [group, setGroup] = useState<Group | null>(null)
  const here = useKnownPlace(30 * MINUTE_MS)
  const deals = useQuery(dealsQuery({ slug, group, here }))
  useWaitBehind(BROWSED)
  // Its banner has told of it already, and its groups are needed to choose another one.
  const { data: live } = useQuery(liveCampaignsQuery)
  const campaign = deals.data?.campaign ?? live?.find((one) => one.slug === slug)
  return (
    <>
      {campaign ? (
        <Stack.Screen
          options={{
            title: campaign.name,
            headerStyle: { backgroundColor: campaign.colors.bg },
            headerTintColor: campaign.colors.fg,
            headerTitleStyle: { fontFamily: font.heading, color: campaign.colors.fg },
          }}
        />
      ) : null}
      <QueryList
        query={deals}
        data={deals.data?.listings}
        keyExtractor={({ id }) => id}
        renderItem={renderTile}
        ListHeaderComponent={
          campaign ? <Hero campaign={campaign} group={group} onGroup={setGroup} /> : null
        }
        empty={!campaign || deals.isPlaceholderData ? <Loading /> : <NoDeals campaign={campaign} />}
        contentContainerStyle={styles.list}
      />
    </>
  )
}

/** "⚽ Sports". A newer server may run a campaign for groups that this build doesn't know. */
const groupName = (group: Group) =>
  group in category ? `${category[group].icon} ${category[group].label}` : group

type HeroProps = { campaign: Campaign; group: Group | null; onGroup: (group: Group | null) => void }

function Hero({ campaign, group, onGroup }: HeroProps) {
  const { name, tagline, minPercent, maxPercent, groups, colors: paint } = campaign
  const ink = { color: paint.fg }
  return (
    <View>
      <View style={[styles.hero, { backgroundColor: paint.bg }]}>
        <Text style={[type.tag, { color: paint.accent }]}>{eyebrowOf(campaign)}</Text>
        <Text style={[type.displayXL, ink]}>{name}</Text>
        <Text style={[type.body, ink]}>
          {tagline ?? `${minPercent}–${maxPercent}% off on ZUVO`}
        </Text>
        <Text style={[type.caption, ink]}>
          Deal prices show at checkout. One discount per booking — always the best one.
        </Text>
      </View>
      {groups.length > 1 ? (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.chips}
        >
          <SubChip label="All deals" selected={group === null} onPress={() => onGroup(null)} />
          {groups.map((one) => (
            <SubChip
              key={one}
              label={groupName(one)}
              selected={one === group}
              onPress={() => onGroup(one)}
            />
          ))}
        </ScrollView>
      ) : null}
    </View>
  )
}

const NoDeals = ({ campaign }: { campaign: Campaign }) =>
  campaign.phase === 'live' ? (
    <Empty
      title="No deals here yet"
      body="More places join as the campaign goes on — check another category."
    />
  ) : (
    <Empty
      title={`${campaign.name} hasn’t started`}
      body={`Deals open ${campaignWhen(campaign).replace('Starts ', '')}. Save places you like and we’ll tell you when they’re on.`}
    />
  )

const styles = StyleSheet.create({
  list: { paddingBottom: space.xxxl, backgroundColor: colors.white },
  hero: { gap: space.sm, padding: space.xl },
  chips: { gap: space.sm, paddingHorizontal: space.lg, paddingVertical: space.sm },
  tile: { paddingHorizontal: space.lg, paddingTop: space.lg },
})
