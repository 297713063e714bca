import type { ReactElement } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'

import { ErrorText } from './ErrorText'
import { List, type ListProps } from './List'
import { LoadFailed, LoadState } from './LoadState'
import { colors, space } from './theme'

/** What `useInfiniteQuery` gives. */
type Pages = {
  data?: unknown
  error: unknown
  isFetching: boolean
  hasNextPage: boolean
  isFetchingNextPage: boolean
  isFetchNextPageError: boolean
  fetchNextPage: () => unknown
  refetch: (options: { cancelRefetch: boolean }) => Promise<unknown>
}

type PagedListProps<Item> = Omit<
  ListProps<Item>,
  'onRefresh' | 'onEndReached' | 'ListFooterComponent' | 'ListEmptyComponent'
> & {
  /** What the rows are made of. With several, none shows before each has its first page. */
  pages: readonly Pages[]
  /** Stands where there are certainly no rows. */
  empty: ReactElement
  /** In place of loading the pages again. */
  onRefresh?: () => Promise<unknown>
}

/**
 * A list whose later pages come as people get there. Where one fails to come, the end says why, and
 * only "Try again" goes on: the line may be down for long.
 */
export function PagedList<Item>({
  pages,
  data,
  empty,
  onRefresh,
  ListHeaderComponent,
  ...list
}: PagedListProps<Item>) {
  const refresh = () => Promise.all(pages.map(({ refetch }) => refetch({ cancelRefetch: false })))
  const loadMore = (wanted: (page: Pages) => boolean) => {
    for (const page of pages) {
      if (page.hasNextPage && !page.isFetching && wanted(page)) void page.fetchNextPage()
    }
  }
  const isKnown = pages.every((page) => page.data !== undefined)
  const rows = isKnown ? (data ?? []) : []
  const atTheEnd = pages.find(({ isFetchNextPageError }) => isFetchNextPageError)
  const failed = pages.find(({ error, isFetchNextPageError }) => error && !isFetchNextPageError)

  return (
    <List
      {...list}
      data={rows}
      onRefresh={onRefresh ?? refresh}
      onEndReached={() => loadMore(({ isFetchNextPageError }) => !isFetchNextPageError)}
      ListHeaderComponent={
        <>
          {ListHeaderComponent}
          {failed && rows.length > 0 ? (
            <View style={styles.failed}>
              <ErrorText>{errorMessage(failed.error)}</ErrorText>
            </View>
          ) : null}
        </>
      }
      ListEmptyComponent={
        <LoadState
          query={{ data: isKnown ? rows : undefined, error: failed?.error, refetch: refresh }}
          empty={empty}
        />
      }
      ListFooterComponent={
        pages.some(({ isFetchingNextPage }) => isFetchingNextPage) ? (
          <ActivityIndicator aria-label="Loading more" color={colors.forest} style={styles.more} />
        ) : atTheEnd ? (
          <LoadFailed
            error={atTheEnd.error}
            onRetry={() => loadMore(({ isFetchNextPageError }) => isFetchNextPageError)}
          />
        ) : null
      }
    />
  )
}

const styles = StyleSheet.create({
  failed: { padding: space.lg },
  more: { paddingVertical: space.xl },
})
