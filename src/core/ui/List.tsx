import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list'
import { useState, type Ref } from 'react'
import { ActivityIndicator, RefreshControl, StyleSheet } from 'react-native'

import { colors, space } from './theme'

type ListProps<Item> = Omit<
  FlashListProps<Item>,
  'keyExtractor' | 'onRefresh' | 'refreshing' | 'refreshControl'
> & {
  ref?: Ref<FlashListRef<Item>>
  /** The item's own id. Never its index: rows are recycled by key. */
  keyExtractor: (item: Item) => string
  /** Pull to refresh. The spinner stays until the promise has settled. */
  onRefresh?: () => Promise<unknown>
  /** Shows a spinner at the end while the next page is on its way. */
  loadingMore?: boolean
}

/**
 * A list that can grow. Give it the height to fill, and a `renderItem` declared outside the
 * component. `getItemType` keeps rows of different make apart when they are recycled.
 */
export function List<Item>({
  onRefresh,
  loadingMore = false,
  ListFooterComponent,
  ...list
}: ListProps<Item>) {
  const [refreshing, setRefreshing] = useState(false)

  const refresh = async () => {
    setRefreshing(true)
    // A failure shows where the query's state is drawn.
    await onRefresh?.().catch(() => {})
    setRefreshing(false)
  }

  return (
    <FlashList
      onEndReachedThreshold={0.5}
      keyboardShouldPersistTaps="handled"
      {...list}
      refreshControl={
        onRefresh && (
          <RefreshControl refreshing={refreshing} onRefresh={refresh} colors={[colors.forest]} />
        )
      }
      ListFooterComponent={
        loadingMore ? (
          <ActivityIndicator aria-label="Loading more" color={colors.forest} style={styles.more} />
        ) : (
          ListFooterComponent
        )
      }
    />
  )
}

const styles = StyleSheet.create({ more: { paddingVertical: space.xl } })
