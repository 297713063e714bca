import { useInfiniteQuery } from '@tanstack/react-query'

import { countsOf, entriesOf, readsOf, type Filter } from './pastEntries'
import { pastBookingsQuery, pastTicketsQuery } from './queries'

/** What somebody has behind them, as far as a filter shows it. */
export function usePast(filter: Filter) {
  const { group, kind } = readsOf(filter)
  const allBookings = useInfiniteQuery(pastBookingsQuery())
  const allTickets = useInfiniteQuery(pastTicketsQuery())
  const bookings = useInfiniteQuery({
    ...pastBookingsQuery(group ?? 'all'),
    enabled: group !== null,
  })
  const tickets = useInfiniteQuery({ ...pastTicketsQuery(kind ?? 'all'), enabled: kind !== null })

  const shown = [...(group ? [bookings] : []), ...(kind ? [tickets] : [])]
  const isLoading = shown.some((list) => list.isLoading)
  const [firstBookings, firstTickets] = [allBookings.data?.pages[0], allTickets.data?.pages[0]]
  return {
    // The second list would push itself in between the first one's.
    entries: isLoading
      ? []
      : entriesOf(group ? bookings.data?.pages : undefined, kind ? tickets.data?.pages : undefined),
    /** Unknown until both lists have told. */
    counts: firstBookings && firstTickets && countsOf(firstBookings, firstTickets),
    isLoading,
    error: shown.find(({ error, isFetchNextPageError: isMore }) => error && !isMore)?.error ?? null,
    /** Why what was earlier couldn't be loaded. */
    moreError: shown.find(({ isFetchNextPageError }) => isFetchNextPageError)?.error ?? null,
    isLoadingMore: shown.some(({ isFetchingNextPage }) => isFetchingNextPage),
    loadMore: () => {
      for (const { hasNextPage, isFetching, fetchNextPage } of shown) {
        if (hasNextPage && !isFetching) void fetchNextPage()
      }
    },
    refresh: () =>
      Promise.all(
        [...new Set([...shown, allBookings, allTickets])].map(({ refetch }) =>
          refetch({ cancelRefetch: false }),
        ),
      ),
  }
}
