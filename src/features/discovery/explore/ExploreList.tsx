import type { FlashListRef } from '@shopify/flash-list'
import { useEffect, useRef } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useT } from '@/core/i18n/language'
import { Button } from '@/core/ui/Button'
import { cardText } from '@/core/ui/cardText'
import { Empty } from '@/core/ui/Empty'
import { List } from '@/core/ui/List'
import { LoadFailed } from '@/core/ui/LoadState'
import { type CategoryKey, space } from '@/core/ui/theme'
import { ListingTile } from '@/entities/listing/ListingTile'
import type { SortMode } from '@/entities/listing/SortBar'
import type { PlaceItem } from '@/entities/listing/usePlaceCard'
import { insertSponsored } from '@/rules'

import { kindName } from './exploreResults'
import { ListHead } from './ListHead'
import { GROUP_PRICE_CAPS, NO_FILTERS, filterCount } from './listingFilters'
import { ListingSkeleton } from './ListingSkeleton'
import { openPlace } from './openPlace'
import { WIDEST_KM, type ExploreState } from './useExplore'

const keyOf = ({ id, sponsored }: PlaceItem) => (sponsored ? `sp-${id}` : id)

const renderTile = ({ item, extraData }: { item: PlaceItem; extraData?: SortMode }) => (
  <ListingTile item={item} onPress={openPlace} emphasis={extraData} />
)

/** All places one below the other, with the sponsored ones among them. */
export function ExploreList({ explore }: { explore: ExploreState }) {
  const { places, sponsored, nearby, failed, sort, choice } = explore
  const list = useRef<FlashListRef<PlaceItem>>(null)

  useEffect(() => {
    list.current?.scrollToOffset({ offset: 0, animated: false })
  }, [choice])
  useEffect(() => {
    list.current?.scrollToOffset({ offset: 0, animated: true })
  }, [sort])

  return (
    <List
      ref={list}
      data={insertSponsored(places, sponsored)}
      extraData={sort}
      keyExtractor={keyOf}
      renderItem={renderTile}
      // Two tiles ahead of a quick finger.
      drawDistance={600}
      onRefresh={nearby.refetch}
      ItemSeparatorComponent={Gap}
      // Why there is nothing, and the way to try again, come before all else.
      ListHeaderComponent={
        failed && places.length === 0 ? null : (
          <>
            <ListHead explore={explore} />
            <Caption explore={explore} />
          </>
        )
      }
      ListEmptyComponent={
        failed ? (
          <LoadFailed error={nearby.error} onRetry={nearby.refetch} />
        ) : nearby.isLoading ? (
          <ListingSkeleton />
        ) : (
          <NothingHere explore={explore} />
        )
      }
      contentContainerStyle={styles.content}
    />
  )
}

const Gap = () => <View style={styles.gap} />

const LOWEST_FIRST: Record<(typeof GROUP_PRICE_CAPS)[CategoryKey]['per'], string> = {
  hour: 'Lowest hourly price first · peak times may cost more',
  day: 'Lowest day price first · peak times may cost more',
  night: 'Lowest price per night first · peak times may cost more',
  job: 'Lowest starting price first',
}

/** What the order means, where that isn't plain. */
function Caption({ explore: { sort, places, choice } }: { explore: ExploreState }) {
  const t = useT()
  if (places.length === 0 || sort === 'near') return null
  if (sort === 'rating' && places.some(({ rating }) => rating)) return null
  return (
    <Text style={styles.caption}>
      {sort === 'rating'
        ? t('No reviews here yet — showing nearest first.')
        : t(LOWEST_FIRST[GROUP_PRICE_CAPS[choice.group].per])}
    </Text>
  )
}

function NothingHere({
  explore: { choice, narrow, found, area, searchWider },
}: {
  explore: ExploreState
}) {
  const t = useT()
  const { filters } = choice
  if (filterCount(filters) > 0) {
    return (
      <Empty
        title={t('No places match your filters')}
        body={t('{n} places nearby don’t match. Try a higher price or any rating.', {
          n: found.length,
        })}
        action={
          <Button
            title={t('Clear filters')}
            variant="secondary"
            onPress={() => narrow({ filters: NO_FILTERS })}
          />
        }
      />
    )
  }
  const title = t('Nothing nearby yet in {what}', {
    what: t(kindName(choice)),
  })
  if (area.radiusKm >= WIDEST_KM) {
    return (
      <Empty
        title={title}
        body={t('Try another category, or list your own space from your profile.')}
      />
    )
  }
  return (
    <Empty
      title={title}
      body={t('Nothing within {km} km. Try a wider area or another category.', {
        km: area.radiusKm,
      })}
      action={
        <Button
          title={t('Search a wider area ({km} km)', { km: WIDEST_KM })}
          variant="secondary"
          onPress={searchWider}
        />
      }
    />
  )
}

const styles = StyleSheet.create({
  // Room below for the button that floats over the end.
  content: { paddingHorizontal: space.lg, paddingTop: space.lg, paddingBottom: 88 },
  gap: { height: space.xxl },
  caption: { ...cardText.meta, textAlign: 'center', paddingBottom: space.md },
})
