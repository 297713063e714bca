import type { BookingListItem, BookingStatus, TeamBooking } from '@/core/api/records/booking'
import type { AdventureTicket } from '@/core/api/records/ticket'
import { isHeld, isNoShow, isOfNewStatus } from '@/entities/booking/status'
import { eatDateOf, nightsBetween, type DateText } from '@/rules'

import { ticketRows } from './activityRows'
import { bookingRow, teamRow, type BookingsRow } from './bookingsRows'

/** Somebody else’s, at a place of this person. */
export const isFromGuest = ({ renterId, ownerId }: BookingListItem, meId: string) =>
  ownerId === meId && renterId !== meId

/** Still ahead, or running. */
const isCurrent = (booking: BookingListItem, now: number) =>
  booking.status === 'confirmed' ||
  booking.status === 'active' ||
  isHeld(booking, now) ||
  (isOfNewStatus(booking) && Date.parse(booking.endDatetime) > now)

const earliestFirst = (one: BookingsRow, other: BookingsRow) =>
  Date.parse(one.at) - Date.parse(other.at)

export function upcomingRows(
  own: readonly BookingListItem[],
  tickets: readonly AdventureTicket[],
  ofTeams: readonly TeamBooking[],
  now: number,
): BookingsRow[] {
  const ownIds = new Set(own.map(({ id }) => id))
  return [
    ...own.filter((booking) => isCurrent(booking, now)).map((booking) => bookingRow(booking)),
    ...ticketRows(tickets),
    ...ofTeams
      .filter(({ id, status }) => ['confirmed', 'active'].includes(status) && !ownIds.has(id))
      .map(teamRow),
  ].sort((one, other) => Number(other.live) - Number(one.live) || earliestFirst(one, other))
}

const DAY_GROUPS = ['Live now', 'Today', 'Tomorrow', 'This week', 'Later'] as const
type DayGroup = (typeof DAY_GROUPS)[number]

function dayGroupOf({ live, at }: BookingsRow, today: DateText): DayGroup {
  if (live) return 'Live now'
  const daysAhead = nightsBetween(today, eatDateOf(Date.parse(at)))
  // A booking that began on an earlier day and isn't over is today's business too.
  if (daysAhead <= 0) return 'Today'
  if (daysAhead === 1) return 'Tomorrow'
  return daysAhead < 7 ? 'This week' : 'Later'
}

/** The rows under the headings of their days, without empty ones. */
export const byDay = (rows: readonly BookingsRow[], today: DateText) =>
  DAY_GROUPS.map((group) => ({
    group,
    rows: rows.filter((row) => dayGroupOf(row, today) === group),
  })).filter((day) => day.rows.length > 0)

export const guestRows = (bookings: readonly BookingListItem[], meId: string, now: number) =>
  bookings
    .filter((booking) => isFromGuest(booking, meId) && isCurrent(booking, now))
    .map((booking) => bookingRow(booking, { isGuest: true }))
    .sort(earliestFirst)

const HISTORY_FILTERS = {
  Completed: ['completed'],
  // Their status is that of completed ones.
  'No-show': [],
  Cancelled: ['cancelled_renter', 'cancelled_owner', 'payment_failed', 'refunded'],
  Disputed: ['disputed'],
} as const satisfies Record<string, readonly BookingStatus[]>

export type HistoryFilter = keyof typeof HISTORY_FILTERS

const FILTERS = Object.keys(HISTORY_FILTERS) as HistoryFilter[]

const passes = (booking: BookingListItem, filter: HistoryFilter) =>
  isNoShow(booking)
    ? filter === 'No-show'
    : (HISTORY_FILTERS[filter] as readonly BookingStatus[]).includes(booking.status)

/** The filters that have something to show. */
export const usefulFilters = (bookings: readonly BookingListItem[]) =>
  FILTERS.filter((filter) => bookings.some((booking) => passes(booking, filter)))

/** What is over, latest first; everything without a filter. */
export const historyRows = (
  bookings: readonly BookingListItem[],
  meId: string,
  only: HistoryFilter | null,
  now: number,
) =>
  bookings
    .filter((booking) =>
      only
        ? passes(booking, only)
        : FILTERS.some((filter) => passes(booking, filter)) ||
          (isOfNewStatus(booking) && !isCurrent(booking, now)),
    )
    .map((booking) => bookingRow(booking, { isGuest: isFromGuest(booking, meId) }))
    .sort((one, other) => earliestFirst(other, one))
