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

  const pages = [...(group ? [bookings] : []), ...(kind ? [tickets] : [])]
  const [firstBookings, firstTickets] = [allBookings.data?.pages[0], allTickets.data?.pages[0]]
  return {
    pages,
    entries: entriesOf(
      group ? bookings.data?.pages : undefined,
      kind ? tickets.data?.pages : undefined,
    ),
    /** Unknown until both lists have told. */
    counts: firstBookings && firstTickets && countsOf(firstBookings, firstTickets),
    refresh: () =>
      Promise.all(
        [...new Set([...pages, allBookings, allTickets])].map(({ refetch }) =>
          refetch({ cancelRefetch: false }),
        ),
      ),
  }
}
