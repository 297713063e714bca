import { useQuery } from '@tanstack/react-query'
import { router, Stack } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, useWindowDimensions, View, type ViewProps } from 'react-native'

import type { OwnListing } from '@/core/api/records/listing'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Button } from '@/core/ui/Button'
import { Empty } from '@/core/ui/Empty'
import { List } from '@/core/ui/List'
import { Loading } from '@/core/ui/Loading'
import { LoadState, RefreshFailed } from '@/core/ui/LoadState'
import { colors, space, type } from '@/core/ui/theme'

import { LiveNow, useLiveToCome } from '../occupancy/LiveNow'
import { hostStatsQuery, myListingsQuery } from '../queries'
import { ListingCard, type ListingCardProps } from './ListingCard'
import { MonthCard, StatusChips, type StatusFilter } from './ListingsTop'
import { usePausing } from './usePausing'

const add = () => router.push('/owner/new')

/** All that somebody rents out: what it brings in, who is there, and what each place still needs. */
export function MyListings() {
  const [filter, setFilter] = useState<StatusFilter>(null)

  const listings = useQuery(myListingsQuery)
  const stats = useQuery(hostStatsQuery)
  const isLiveToCome = useLiveToCome()
  useReloadOnFocus(listings, stats)

  const { toggle, isBusy, errorOf } = usePausing()
  const cardOf = (listing: OwnListing): ListingCardProps => ({
    listing,
    busy: isBusy(listing.id),
    error: errorOf(listing.id),
    onToggle: toggle,
  })

  const { width } = useWindowDimensions()
  const [isTight, setTight] = useState(false)
  const inHeader = () => (
    <HeaderButtons
      onLayout={({ nativeEvent: { layout } }) => setTight(layout.width > width * MOST_OF_HEADER)}
    />
  )

  return (
    <View style={styles.page}>
      <Stack.Screen options={{ headerRight: isTight ? undefined : inHeader }} />
      {isTight ? <HeaderButtons /> : null}
      <LoadState query={listings} empty={<NoListings />}>
        {(all) =>
          isLiveToCome ? (
            <Loading />
          ) : (
            <List
              data={all.filter(({ status }) => !filter || status === filter).map(cardOf)}
              keyExtractor={({ listing }) => listing.id}
              renderItem={renderCard}
              onRefresh={listings.refetch}
              contentContainerStyle={styles.list}
              ListHeaderComponent={
                <View style={styles.top}>
                  <RefreshFailed query={listings} />
                  <LiveNow />
                  <MonthCard listings={all} />
                  <StatusChips listings={all} selected={filter} onSelect={setFilter} />
                </View>
              }
              ListEmptyComponent={<Text style={styles.none}>No listings with this status.</Text>}
            />
          )
        }
      </LoadState>
    </View>
  )
}

const renderCard = ({ item }: { item: ListingCardProps }) => <ListingCard {...item} />

const NoListings = () => (
  <View style={styles.nothing}>
    <Empty
      title="Start earning"
      body="List a pitch, a car, a parking bay, a workspace or a venue. Most listings are reviewed within a day."
      action={<Button title="+ Add your first listing" onPress={add} />}
    />
  </View>
)

/** With large letters the buttons would cover the title, and get a line of their own below it. */
const MOST_OF_HEADER = 0.47

const HeaderButtons = ({ onLayout }: Pick<ViewProps, 'onLayout'>) => (
  <View onLayout={onLayout} style={styles.buttons}>
    <Button
      title="Promotions"
      variant="text"
      style={styles.button}
      onPress={() => router.push('/owner/promotions')}
    />
    <Button
      title="+ Add"
      aria-label="Add listing"
      variant="text"
      style={styles.button}
      onPress={add}
    />
  </View>
)

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  nothing: { paddingHorizontal: space.lg },
  list: { padding: space.lg },
  top: { gap: space.lg, paddingBottom: space.lg },
  none: { ...type.bodyS, textAlign: 'center', paddingVertical: space.xxl },
  buttons: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    paddingRight: space.sm,
    backgroundColor: colors.white,
  },
  button: { paddingHorizontal: space.sm },
})
