import { askForMoney } from '../payments/attempts'
import type { Payment } from '../payments/records'
import { balanceOf, moveMoney } from '../payments/wallet'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person } from '../world'
import { notify, tellBothSides } from './news'
import type { StoredBooking } from './records'

export const paidCents = ({ inside }: StoredBooking) =>
  inside.payments.reduce((sum, { amountCents }) => sum + amountCents, 0)

/** What still has to arrive before the time is the renter's. */
export const dueCents = (booking: StoredBooking) =>
  booking.totalCharged - (booking.balanceDue ?? 0) - paidCents(booking)

export function refuseUnpayable({ status, inside }: StoredBooking) {
  if (status === 'payment_failed') refuse(409, 'HOLD_EXPIRED')
  if (status !== 'pending_payment') refuse(409, 'BOOKING_NOT_PAYABLE')
  if (inside.waitsForAnswer) refuse(409, 'APPROVAL_ALREADY_SENT')
}

/**
 * Books a payment. False when the booking has no use for it any more. What is more than was due,
 * as when the wallet paid a part after the prompt was sent, goes to the renter's wallet.
 */
export function receive(sandbox: Sandbox, booking: StoredBooking, payment: Payment): boolean {
  if (booking.status !== 'pending_payment') return false
  const amountCents = Math.min(payment.amountCents, dueCents(booking))
  booking.inside.payments.push({ ...payment, amountCents })
  moveMoney(sandbox, booking.renterId, {
    type: 'renter_credit',
    amountCents: payment.amountCents - amountCents,
    notes: `Paid too much for ${booking.bookingRef}`,
  })
  if (dueCents(booking) === 0) confirm(sandbox, booking)
  else tellBothSides(sandbox, booking)
  return true
}

function confirm(sandbox: Sandbox, booking: StoredBooking) {
  Object.assign(booking, {
    status: 'confirmed',
    holdExpiresAt: null,
    invoiceNumber: booking.bookingRef.replace('ZV', 'RCT'),
  })
  booking.inside.waitsForAnswer = false
  tellBothSides(sandbox, booking)
  const title = booking.listing?.title ?? 'Your booking'
  notify(sandbox, booking.renterId, booking, { title: 'Booking confirmed', body: title })
  notify(sandbox, booking.ownerId, booking, { title: 'New booking', body: title })
}

/** Sends the prompt for what is due. */
export function payByMpesa(sandbox: Sandbox, booking: StoredBooking, payer: Person, phone: string) {
  refuseUnpayable(booking)
  return ask(sandbox, booking, payer, { by: 'mpesa', phone })
}

export function payByCard(sandbox: Sandbox, booking: StoredBooking, payer: Person) {
  refuseUnpayable(booking)
  if (booking.teamId || booking.balanceDue) refuse(400, 'CARD_NOT_FOR_THIS_BOOKING')
  return ask(sandbox, booking, payer, { by: 'card', phone: '' })
}

const ask = (
  sandbox: Sandbox,
  booking: StoredBooking,
  payer: Person,
  how: { by: 'mpesa' | 'card'; phone: string },
) =>
  askForMoney(sandbox, {
    ...how,
    payerId: payer.id,
    bookingId: booking.id,
    purpose: 'booking',
    amountCents: dueCents(booking),
    text: `Booking ${booking.bookingRef}`,
    spend: (payment) => receive(sandbox, booking, payment),
  })

/** Takes what the wallet has, up to what is due. */
export function payFromWallet(sandbox: Sandbox, booking: StoredBooking, payer: Person) {
  refuseUnpayable(booking)
  if (booking.walletCreditApplied) refuse(409, 'WALLET_ALREADY_USED')
  const amountCents = Math.min(balanceOf(payer), dueCents(booking))
  if (amountCents <= 0) refuse(409, 'WALLET_EMPTY')
  moveMoney(sandbox, payer.id, {
    type: 'booking_payment',
    amountCents: -amountCents,
    notes: booking.bookingRef,
  })
  booking.walletCreditApplied = amountCents
  receive(sandbox, booking, {
    at: sandbox.world.now(),
    by: 'wallet',
    amountCents,
    reference: 'ZUVO wallet',
  })
}
