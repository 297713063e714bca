import { shareRefund } from '@/rules'

import { payIntoCompany } from '../companies/wallet'
import type { WalletMove } from '../payments/records'
import { moveMoney } from '../payments/wallet'
import type { Sandbox } from '../sandbox'
import { tellBothSides } from './news'
import type { StoredBooking } from './records'

/** Gives money back: to a company what it paid, and all the rest to the renter's wallet. */
export function refund(
  sandbox: Sandbox,
  booking: StoredBooking,
  { cents, type, notes }: { cents: number; type: WalletMove['type']; notes: string },
) {
  const { payments } = booking.inside
  const shares = shareRefund(
    cents,
    payments.map(({ amountCents, discountCents = 0 }) => amountCents - discountCents),
  )
  let toRenterCents = 0
  payments.forEach(({ companyId }, index) => {
    const share = shares[index] ?? 0
    if (companyId) payIntoCompany(sandbox.world, companyId, { amountCents: share, notes })
    else toRenterCents += share
  })
  moveMoney(sandbox, booking.renterId, { type, amountCents: toRenterCents, notes })
}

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
