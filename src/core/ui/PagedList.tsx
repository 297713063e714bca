import { useEffect, useEffectEvent, useRef } from 'react'
import { ActivityIndicator, StyleSheet } from 'react-native'

import { LoadFailed } from './LoadState'
import { QueryList, type QueryListProps } from './QueryList'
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
  QueryListProps<Item>,
  'query' | 'onEndReached' | 'onRefresh' | 'ListFooterComponent'
> & {
  /** What the rows are made of. With several, none shows before each has its first page. */
  pages: readonly Pages[]
  /** Loads the list from its top: `renewPages`. */
  onRefresh: () => Promise<unknown>
}

/**
 * A list whose later pages come as people get there. Where one fails to come, the end says why, and
 * only "Try again" goes on: the line may be down for long.
 */
export function PagedList<Item>({ pages, ...list }: PagedListProps<Item>) {
  const refetch = () => Promise.all(pages.map((page) => page.refetch({ cancelRefetch: false })))
  const loadMore = (wanted: (page: Pages) => boolean) => {
    for (const page of pages) {
      if (page.hasNextPage && !page.isFetching && wanted(page)) void page.fetchNextPage()
    }
  }
  const isFetching = pages.some((page) => page.isFetching)
  /** People have come to the end while the list was loaded again. Its next page comes after that. */
  const isAwaited = useRef(false)
  const reachEnd = () => {
    isAwaited.current = isFetching && !pages.some(({ isFetchingNextPage }) => isFetchingNextPage)
    loadMore(({ isFetchNextPageError }) => !isFetchNextPageError)
  }
  const goOn = useEffectEvent(() => {
    if (isAwaited.current) reachEnd()
  })
  useEffect(() => {
    if (!isFetching) goOn()
  }, [isFetching])

  const isKnown = pages.every((page) => page.data !== undefined)
  const atTheEnd = pages.find(({ isFetchNextPageError }) => isFetchNextPageError)
  const failed = pages.find(({ error, isFetchNextPageError }) => error && !isFetchNextPageError)

  return (
    <QueryList
      {...list}
      query={{ data: isKnown ? pages : undefined, error: failed?.error, refetch }}
      onEndReached={reachEnd}
      ListFooterComponent={
        pages.some((page) => page.hasNextPage && page.isFetching) ? (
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
  more: { paddingVertical: space.xl },
})
