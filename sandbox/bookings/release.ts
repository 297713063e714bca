import { refund as giveBack } from '../payments/refund'
import { moveMoney } from '../payments/wallet'
import type { Sandbox } from '../sandbox'
import { tellBothSides } from './news'
import type { StoredBooking } from './records'

/** Gives money back to all who paid for a booking, in proportion. */
export const refund = (
  sandbox: Sandbox,
  { inside }: StoredBooking,
  what: Parameters<typeof giveBack>[2],
) => giveBack(sandbox, inside.payments, what)

/** Gives up a time that was never paid for in full. What did arrive goes back. */
export function releaseUnpaid(
  sandbox: Sandbox,
  booking: StoredBooking,
  status: 'payment_failed' | 'cancelled_renter' | 'cancelled_owner',
) {
  const { inside } = booking
  refund(sandbox, booking, {
    cents: booking.totalCharged,
    type: 'renter_credit',
    notes: `${booking.bookingRef} wasn’t paid in full`,
  })
  Object.assign(booking, { status, walletCreditApplied: 0 })
  Object.assign(inside, { payments: [], creditCents: 0, waitsForAnswer: false })
  tellBothSides(sandbox, booking)
}

/** The time for complaints is over: the owner is paid, and the deposit goes back. */
export function releaseFunds(sandbox: Sandbox, booking: StoredBooking) {
  booking.fundsReleasedAt = new Date(sandbox.world.now()).toISOString()
  moveMoney(sandbox, booking.ownerId, {
    type: 'owner_earning',
    amountCents: booking.ownerPayout,
    notes: booking.bookingRef,
  })
  refund(sandbox, booking, {
    cents: booking.depositAmount - (booking.overtimeFromDeposit ?? 0),
    type: 'deposit_refund',
    notes: booking.bookingRef,
  })
  tellBothSides(sandbox, booking)
}
