import { useInfiniteQuery, useQueryClient } from '@tanstack/react-query'

import { renewPages } from '@/core/cache/renewPages'

import { countsOf, entriesOf, readsOf, type Filter } from './pastEntries'
import { pastBookingsQuery, pastTicketsQuery } from './queries'

/** What somebody has behind them, as far as a filter shows it. */
export function usePast(filter: Filter) {
  const client = useQueryClient()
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
      Promise.all([
        renewPages(client, pastBookingsQuery()),
        renewPages(client, pastTicketsQuery()),
        group && group !== 'all' && renewPages(client, pastBookingsQuery(group)),
        kind && kind !== 'all' && renewPages(client, pastTicketsQuery(kind)),
      ]),
  }
}
