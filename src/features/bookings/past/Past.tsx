import { router } from 'expo-router'
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Button } from '@/core/ui/Button'
import { Empty } from '@/core/ui/Empty'
import { PagedList } from '@/core/ui/PagedList'
import { SubChip } from '@/core/ui/SubChip'
import { colors, space } from '@/core/ui/theme'

import { BookingCard, MatchCard, TicketCard } from './PastCards'
import { FILTERS, type Entry, type Filter } from './pastEntries'
import { usePast } from './usePast'

/** Everything the person has done: where they stayed, played and went. */
export function Past() {
  const [filter, setFilter] = useState<Filter>('all')
  const { pages, entries, counts, refresh } = usePast(filter)

  return (
    <PagedList
      pages={pages}
      data={entries}
      empty={<NothingYet />}
      keyExtractor={keyOf}
      getItemType={typeOf}
      renderItem={renderItem}
      ItemSeparatorComponent={Gap}
      onRefresh={refresh}
      style={styles.list}
      contentContainerStyle={styles.content}
      ListHeaderComponent={
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          style={styles.top}
          contentContainerStyle={styles.filters}
        >
          {(Object.keys(FILTERS) as Filter[]).map((one) => (
            <SubChip
              key={one}
              label={counts ? `${FILTERS[one]} ${counts[one]}` : FILTERS[one]}
              selected={one === filter}
              onPress={() => setFilter(one)}
            />
          ))}
        </ScrollView>
      }
    />
  )
}

const keyOf = ({ key }: Entry) => key
const typeOf = ({ booking }: Entry) => booking?.kind ?? 'ticket'
const renderItem = ({ item: { booking, ticket } }: { item: Entry }) => {
  if (ticket) return <TicketCard ticket={ticket} />
  return booking.kind === 'match' ? (
    <MatchCard match={booking} />
  ) : (
    <BookingCard booking={booking} />
  )
}
const Gap = () => <View style={styles.gap} />

const NothingYet = () => (
  <View style={styles.nothing}>
    <Empty
      title="Nothing here yet"
      body="Stays, places, adventures, events and classes you’ve been to show up here — rate them and book again."
      action={<Button title="Explore" onPress={() => router.navigate('/(tabs)/(explore)')} />}
    />
  </View>
)

const styles = StyleSheet.create({
  list: { backgroundColor: colors.page },
  content: { paddingBottom: space.xxl },
  top: { paddingVertical: space.sm },
  filters: { gap: space.sm, paddingHorizontal: space.lg },
  gap: { height: space.md },
  nothing: { paddingHorizontal: space.lg },
})
