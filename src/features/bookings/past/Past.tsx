import { router } from 'expo-router'
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import { Button } from '@/core/ui/Button'
import { Empty } from '@/core/ui/Empty'
import { ErrorText } from '@/core/ui/ErrorText'
import { List } from '@/core/ui/List'
import { LoadFailed, LoadState } from '@/core/ui/LoadState'
import { SubChip } from '@/core/ui/SubChip'
import { colors, space } from '@/core/ui/theme'

import { BookingCard, MatchCard, TicketCard } from './PastCards'
import { FILTERS, type Entry, type Filter } from './pastEntries'
import { usePast } from './usePast'

/** Everything the person has done: where they stayed, played and went. */
export function Past() {
  const [filter, setFilter] = useState<Filter>('all')
  const { entries, counts, isLoading, error, ...past } = usePast(filter)

  return (
    <List
      data={entries}
      keyExtractor={keyOf}
      getItemType={typeOf}
      renderItem={renderItem}
      ItemSeparatorComponent={Gap}
      onRefresh={past.refresh}
      onEndReached={past.loadMore}
      loadingMore={past.isLoadingMore}
      ListFooterComponent={
        past.moreError ? <LoadFailed error={past.moreError} onRetry={past.loadMore} /> : null
      }
      style={styles.list}
      contentContainerStyle={styles.content}
      ListHeaderComponent={
        <View style={styles.top}>
          <ScrollView
            horizontal
            showsHorizontalScrollIndicator={false}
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
          {error && entries.length > 0 ? (
            <View style={styles.error}>
              <ErrorText>{errorMessage(error)}</ErrorText>
            </View>
          ) : null}
        </View>
      }
      ListEmptyComponent={
        <LoadState
          query={{ data: isLoading || error ? undefined : entries, error, refetch: past.refresh }}
          empty={<NothingYet />}
        />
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
  error: { paddingHorizontal: space.lg },
  gap: { height: space.md },
  nothing: { paddingHorizontal: space.lg },
})
