import type { Href } from 'expo-router'

import type { BookingListItem, BookingStatus } from '@/core/api/records/booking'
import type { AdventureTicket } from '@/core/api/records/ticket'
import type { BookingDraft } from '@/entities/booking/drafts'
import { isHeld, isTheirs, wasNotApproved } from '@/entities/booking/status'
import { groupOf, HOUR_MS, MINUTE_MS } from '@/rules'

/** After this nobody is reminded of a booking that they didn’t pay for. */
const REMEMBERED_MS = 48 * HOUR_MS
const MAX_FAILED = 3

/** These say that the person has seen to that time at that place. */
const TAKEN_UP: readonly BookingStatus[] = ['pending_payment', 'confirmed', 'active']

/** Places on dates that wait for their money: held, or come free for somebody who waited. */
export const heldTickets = (tickets: readonly AdventureTicket[], now: number) =>
  tickets.filter(
    ({ status, holdExpiresAt, waitsForApproval }) =>
      !waitsForApproval &&
      (status === 'pending_payment' || status === 'offered') &&
      holdExpiresAt !== null &&
      Date.parse(holdExpiresAt) > now,
  )

const ranOut = (booking: BookingListItem, now: number) =>
  booking.status === 'payment_failed' ||
  (booking.status === 'pending_payment' && !isHeld(booking, now))

const overlap = (one: BookingListItem, other: BookingListItem) =>
  Date.parse(one.startDatetime) < Date.parse(other.endDatetime) &&
  Date.parse(one.endDatetime) > Date.parse(other.startDatetime)

/** What a person began to book and didn’t finish, from their own bookings and drafts. */
export function unfinished(
  own: readonly BookingListItem[],
  drafts: readonly BookingDraft[],
  now: number,
) {
  const bookedSince = ({ listingId, savedAt }: BookingDraft) =>
    own.some((one) => one.listingId === listingId && Date.parse(one.createdAt) >= savedAt)
  const takenUpOtherwise = (failed: BookingListItem) =>
    own.some(
      (one) =>
        one.id !== failed.id &&
        one.listingId === failed.listingId &&
        TAKEN_UP.includes(one.status) &&
        overlap(one, failed),
    )
  // A request that came late has held it once more. Whoever wants both finds it in the list.
  const isPaidAlready = ({ listingId, startDatetime, endDatetime }: BookingListItem) =>
    own.some(
      (one) =>
        isTheirs(one) &&
        one.listingId === listingId &&
        one.startDatetime === startDatetime &&
        one.endDatetime === endDatetime,
    )
  return {
    // What waits for somebody's approval is finished, as far as the person can.
    held: own.filter(
      (booking) => isHeld(booking, now) && !booking.waitsForApproval && !isPaidAlready(booking),
    ),
    drafts: drafts.filter((draft) => !bookedSince(draft)),
    failed: own
      .filter(
        (booking) =>
          ranOut(booking, now) &&
          !wasNotApproved(booking) &&
          Date.parse(booking.startDatetime) > now &&
          now - Date.parse(booking.createdAt) < REMEMBERED_MS &&
          !takenUpOtherwise(booking),
      )
      .slice(0, MAX_FAILED),
  }
}

/** "1 h 5 min", "12 min" */
export function timeLeft(until: string, now: number): string {
  const minutes = Math.max(0, Math.ceil((Date.parse(until) - now) / MINUTE_MS))
  return minutes < 60 ? `${minutes} min` : `${Math.floor(minutes / 60)} h ${minutes % 60} min`
}

const REVIEW = {
  hourly: '/book/[listingId]',
  daypass: '/book/day-pass/[listingId]',
  stay: '/book/stay/[listingId]',
} as const satisfies Record<BookingDraft['kind'], Href>

/** The review screen as the person left it. */
export const continueDraft = ({ kind, listingId, params }: BookingDraft): Href => ({
  pathname: REVIEW[kind],
  params: { ...params, listingId },
})

const BY_THE_HOUR: readonly string[] = ['sports', 'parking', 'workspace', 'car']

/** The review of the same time again, or the place where another kind of booking begins. */
export function bookAgain(booking: BookingListItem): Href {
  const { listingId, listing, isDayPass, isMembership, startDatetime, endDatetime } = booking
  const category = listing?.category
  if (!category || isDayPass || isMembership || !BY_THE_HOUR.includes(groupOf(category))) {
    return { pathname: '/listing/[id]', params: { id: listingId } }
  }
  return {
    pathname: '/book/[listingId]',
    params: { listingId, start: startDatetime, end: endDatetime },
  }
}
