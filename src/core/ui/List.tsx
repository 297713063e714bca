import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list'
import type { ReactElement, Ref } from 'react'

import { PullToRefresh } from './PullToRefresh'

export type ListProps<Item> = Omit<
  FlashListProps<Item>,
  'keyExtractor' | 'onRefresh' | 'refreshing' | 'refreshControl' | 'ListEmptyComponent'
> & {
  ref?: Ref<FlashListRef<Item>>
  /** The item's own id. Never its index: rows are recycled by key. */
  keyExtractor: (item: Item) => string
  /** Pull to refresh. The spinner stays until the promise has settled. */
  onRefresh?: () => Promise<unknown>
  /** Where the spinner of a pull stands, below what lies over the top of the list. */
  refreshOffset?: number
  ListEmptyComponent?: ReactElement | null
}

/**
 * A list of any length. `QueryList` also tells how the rows are loading, and `PagedList` is for those
 * that the server gives bit by bit. Give it the height to fill, and a `renderItem` declared outside
 * the component. `getItemType` keeps rows of different make apart when they are recycled.
 */
export function List<Item>({ onRefresh, refreshOffset, ...list }: ListProps<Item>) {
  return (
    <FlashList
      onEndReachedThreshold={0.5}
      keyboardShouldPersistTaps="handled"
      // Other rows begin at their top, not where one of the last ones has gone.
      maintainVisibleContentPosition={{ disabled: true }}
      {...list}
      refreshControl={
        onRefresh && <PullToRefresh onRefresh={onRefresh} progressViewOffset={refreshOffset} />
      }
    />
  )
}
