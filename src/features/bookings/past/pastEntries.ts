import type {
  PastBooking,
  PastBookingsPage,
  PastTicket,
  PastTicketsPage,
} from '@/core/api/records/past'

export const FILTERS = {
  all: 'All',
  stays: '🏡 Stays',
  places: '⚽ Places',
  adventure: '🥾 Adventures',
  event: '🎉 Events',
  class: '🧘 Classes',
} as const
export type Filter = keyof typeof FILTERS

/** What a filter shows of each list; null where it shows nothing of it. */
export const readsOf = (filter: Filter) => ({
  group: filter === 'all' || filter === 'stays' || filter === 'places' ? filter : null,
  kind: filter === 'stays' || filter === 'places' ? null : filter,
})

/** How many there are behind each filter. */
export function countsOf(
  { total: bookings, byGroup }: PastBookingsPage,
  { total: tickets, byKind }: PastTicketsPage,
): Record<Filter, number> {
  const { adventure = 0, event = 0, class: classes = 0 } = byKind
  return { all: bookings + tickets, ...byGroup, adventure, event, class: classes }
}

export type Entry = { key: string; at: number } & (
  { booking: PastBooking; ticket?: undefined } | { ticket: PastTicket; booking?: undefined }
)

const bookingEntry = (booking: PastBooking): Entry => ({
  key: `b-${booking.bookingId ?? booking.matchId}`,
  at: Date.parse(booking.endAt),
  booking,
})

const ticketEntry = (ticket: PastTicket): Entry => ({
  key: `t-${ticket.ticketId}`,
  at: Date.parse(ticket.startAt),
  ticket,
})

type Pages<Item> = readonly { items: Item[]; nextBefore: string | null }[]

/**
 * Both lists as one, the latest first. What is older than all that one of them has loaded waits for
 * its next page, or that would push itself in above what people are reading.
 */
export function entriesOf(
  bookings: Pages<PastBooking> = [],
  tickets: Pages<PastTicket> = [],
): Entry[] {
  const lists = [
    { pages: bookings, entries: bookings.flatMap(({ items }) => items.map(bookingEntry)) },
    { pages: tickets, entries: tickets.flatMap(({ items }) => items.map(ticketEntry)) },
  ]
  const knownFrom = Math.max(
    ...lists.map(({ pages, entries }) =>
      pages.at(-1)?.nextBefore ? (entries.at(-1)?.at ?? -Infinity) : -Infinity,
    ),
  )
  return lists
    .flatMap(({ entries }) => entries)
    .filter(({ at }) => at >= knownFrom)
    .sort((one, other) => other.at - one.at)
}
