import { moveMoney } from '../payments/wallet'
import type { Sandbox } from '../sandbox'
import { tellBothSides } from './news'
import type { StoredBooking } from './records'

/** Gives up a time that was never paid for in full. What did arrive goes back. */
export function releaseUnpaid(
  sandbox: Sandbox,
  booking: StoredBooking,
  status: 'payment_failed' | 'cancelled_renter' | 'cancelled_owner',
) {
  const { inside } = booking
  Object.assign(booking, { status, walletCreditApplied: 0 })
  for (const { amountCents } of inside.payments.splice(0)) {
    moveMoney(sandbox, booking.renterId, {
      type: 'renter_credit',
      amountCents,
      notes: `${booking.bookingRef} wasn’t paid in full`,
    })
  }
  Object.assign(inside, { creditCents: 0, waitsForAnswer: false })
  tellBothSides(sandbox, booking)
}
