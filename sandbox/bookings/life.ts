import type { Sandbox } from '../sandbox'
import { kindOf } from './kinds/kinds'
import type { StoredBooking } from './records'
import { releaseFunds, releaseUnpaid } from './release'
import { publishDueReviews } from './reviews'
import { closesAt, endAsNoShow, endSession } from './session'

/** Brings every booking up to the world's clock. */
export function advanceBookings(sandbox: Sandbox) {
  for (const booking of sandbox.world.bookings.values()) advance(sandbox, booking)
}

/** One that wasn't looked at for long goes through several of these at once. */
function advance(sandbox: Sandbox, booking: StoredBooking) {
  const now = sandbox.world.now()

  if (booking.status === 'pending_payment' && now >= Date.parse(booking.holdExpiresAt ?? '')) {
    releaseUnpaid(sandbox, booking, 'payment_failed')
  }
  if (booking.status === 'confirmed') {
    const { closesAt: noShowAt } = kindOf(booking).entry(booking)
    if (now >= noShowAt) endAsNoShow(sandbox, booking, noShowAt)
  }
  if (booking.status === 'active' && now >= Date.parse(booking.endDatetime)) {
    const closes = closesAt(sandbox.world, booking)
    if (now >= closes) endSession(sandbox, booking, closes)
  }
  if (booking.status === 'completed') {
    const releaseAt = Date.parse(booking.fundsReleaseAt ?? '')
    if (!booking.fundsReleasedAt && now >= releaseAt) releaseFunds(sandbox, booking)
  }
  publishDueReviews(sandbox, booking)
}
