import {
  eatDateAt,
  eatDateOf,
  formatKes,
  isStayCategory,
  MEMBERSHIP_RENEW_REMINDER_MS,
  MINUTE_MS,
  SESSION_WARNINGS_MIN,
  STAY_CHECK_IN_REMINDER_HOUR,
} from '@/rules'

import type { Sandbox } from '../sandbox'
import { clockAt } from '../titled'
import { kindOf } from './kinds/kinds'
import { remindOnce } from './news'
import { isTheirs } from './outcome'
import type { StoredBooking } from './records'
import { latePerMinute } from './session'

/** Tells people in time of what costs them money when they forget it. */
export function remindInTime(sandbox: Sandbox, booking: StoredBooking) {
  if (booking.status === 'confirmed') {
    if (booking.serviceAtHome) remindProvider(sandbox, booking)
    if (isStayCategory(booking.listing?.category)) remindGuest(sandbox, booking)
  }
  if (booking.status === 'active') remindOfEnd(sandbox, booking)
  if (isMember(booking)) remindToRenew(sandbox, booking)
}

const closingTime = (booking: StoredBooking) => clockAt(kindOf(booking).entry(booking).closesAt)

function remindProvider(sandbox: Sandbox, booking: StoredBooking) {
  if (sandbox.world.now() < Date.parse(booking.startDatetime)) return
  remindOnce(sandbox, booking, 'arrival', {
    to: booking.ownerId,
    title: 'Press “I’ve arrived” at the door',
    body: `${booking.serviceName}: without it, the visit is called off at ${closingTime(booking)} and you aren’t paid.`,
  })
}

function remindGuest(sandbox: Sandbox, booking: StoredBooking) {
  const day = eatDateOf(new Date(booking.startDatetime))
  if (sandbox.world.now() < eatDateAt(day, STAY_CHECK_IN_REMINDER_HOUR * 60)) return
  remindOnce(sandbox, booking, 'check-in', {
    title: 'Have you arrived?',
    body: `${booking.listing?.title}: press “I’m here” on your booking. Without it, your stay counts as a no-show at ${closingTime(booking)}.`,
  })
}

/** Whoever sleeps somewhere, or has rented a car, pays for each minute past the end. */
function remindOfEnd(sandbox: Sandbox, booking: StoredBooking) {
  const { listing, listingId, endDatetime } = booking
  const leftMs = Date.parse(endDatetime) - sandbox.world.now()
  const warning = SESSION_WARNINGS_MIN.findLast((minutes) => leftMs <= minutes * MINUTE_MS)
  if (!warning || leftMs <= 0) return
  const place = sandbox.world.listings.get(listingId)
  const lateCents = place && latePerMinute(place, booking)
  if (!lateCents) return

  const end = clockAt(endDatetime)
  const [title, button] = isStayCategory(listing?.category)
    ? [`Check out by ${end}`, '“Check out” when you leave']
    : [`Bring the car back by ${end}`, '“End session” when it’s there']
  // Whoever buys more time is told again before its end.
  remindOnce(sandbox, booking, `${warning} minutes before ${endDatetime}`, {
    title,
    body: `${listing?.title}: press ${button}. Each minute after ${end} costs ${formatKes(lateCents)}.`,
  })
}

const isMember = (booking: StoredBooking) =>
  booking.inside.kind === 'membership' && isTheirs(booking)

function remindToRenew(sandbox: Sandbox, booking: StoredBooking) {
  const { world } = sandbox
  const { renterId, listing, listingId, endDatetime } = booking
  if (Date.parse(endDatetime) - world.now() > MEMBERSHIP_RENEW_REMINDER_MS) return
  const isRenewed = [...world.bookings.values()].some(
    (other) =>
      isMember(other) &&
      other.renterId === renterId &&
      other.listingId === listingId &&
      other.endDatetime > endDatetime,
  )
  if (isRenewed) return
  remindOnce(sandbox, booking, 'renewal', {
    title: 'Renew your membership?',
    body: listing?.title,
    route: `/book/membership/${listingId}`,
  })
}
