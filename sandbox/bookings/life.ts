import { lacksReturnPhotos } from '../condition/records'
import type { Sandbox } from '../sandbox'
import { collectBalance } from './balance'
import { callOffForHost } from './cancel'
import { letInWhoCame } from './checkIn'
import { awaitsInvoice } from './companyInvoice'
import { kindOf } from './kinds/kinds'
import type { StoredBooking } from './records'
import { releaseFirstNights, releaseFunds, releaseUnpaid, returnDeposit } from './release'
import { remindInTime } from './reminders'
import { publishDueReviews } from './reviews'
import { closesAt, complete, endAsNoShow, endSession } from './session'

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
    collectBalance(sandbox, booking)
    letInWhoCame(sandbox, booking)
    const { closesAt: missedAt } = kindOf(booking).entry(booking)
    if (booking.status === 'confirmed' && now >= missedAt) nobodyCame(sandbox, booking, missedAt)
  }
  remindInTime(sandbox, booking)
  if (booking.status === 'active' && !awaitsInvoice(sandbox.world, booking)) {
    releaseFirstNights(sandbox, booking)
  }
  if (booking.status === 'active' && now >= Date.parse(booking.endDatetime)) {
    const closes = closesAt(sandbox.world, booking)
    if (now >= closes) endSession(sandbox, booking, closes)
  }
  if (booking.status === 'completed') {
    const releaseAt = Date.parse(booking.fundsReleaseAt ?? '')
    if (!booking.fundsReleasedAt && now >= releaseAt) {
      const isHeldBack =
        lacksReturnPhotos(sandbox.world, booking) || awaitsInvoice(sandbox.world, booking)
      if (isHeldBack) returnDeposit(sandbox, booking)
      else releaseFunds(sandbox, booking)
    }
  }
  publishDueReviews(sandbox, booking)
}

/** Whoever should have come bears it: mostly the renter, and the provider of a home visit. */
function nobodyCame(sandbox: Sandbox, booking: StoredBooking, at: number) {
  if (booking.serviceAtHome) callOffForHost(sandbox, booking)
  else if (kindOf(booking).byVisits) complete(sandbox, booking, at)
  else endAsNoShow(sandbox, booking, at)
}
