import type { Booking, BookingStatus } from '@/core/api/records/booking'
import { HOUR_MS } from '@/rules'

import type { Person, World } from '../world'
import type { Deal } from './kinds/kind'
import { newBooking } from './newBooking'
import { hasEnded, isUnpaid } from './outcome'
import type { StoredBooking } from './records'

export type SeedBooking = {
  id: string
  renter: Person
  deal: Omit<Deal, 'quote'>
  createdAt: number
  status: BookingStatus
  /** What else has become of it. */
  more?: Partial<Booking>
}

/** A booking that has been through some things by the start. */
export function seededBooking(
  world: World,
  { id, renter, deal, createdAt, status, more }: SeedBooking,
): StoredBooking {
  const booking = newBooking(world, renter, deal, { id })
  Object.assign(booking, { status, createdAt: new Date(createdAt).toISOString() })
  if (!isUnpaid(booking)) {
    booking.holdExpiresAt = null
    booking.invoiceNumber = booking.bookingRef.replace('ZV', 'RCT')
    booking.inside.payments = [
      {
        at: createdAt,
        by: 'mpesa',
        payerId: renter.id,
        amountCents: booking.totalCharged - (booking.balanceDue ?? 0),
        reference: 'TA9K2MX71Q',
      },
    ]
  }
  if (status === 'active') {
    booking.timer = { actualStart: booking.startDatetime, status: 'running' }
  }
  if (hasEnded(booking)) {
    booking.timer = { actualStart: booking.startDatetime, status: 'ended', overtimeMinutes: 0 }
    booking.inside.endedAt = deal.end.getTime()
    booking.fundsReleaseAt = new Date(deal.end.getTime() + 2 * HOUR_MS).toISOString()
  }
  if (status.startsWith('cancelled') || status === 'refunded') giveBack(booking)
  Object.assign(booking, more)
  booking.inside.depositReturnedAt = booking.fundsReleasedAt
  if (status === 'completed' && booking.fundsReleasedAt) payOut(booking)
  return booking
}

/** What its renter called off in time costs them ZUVO's fees; of the others they have it all back. */
function giveBack(booking: StoredBooking) {
  const { status, platformFee, protectionFee, inside } = booking
  const keptCents = status === 'cancelled_renter' ? platformFee + protectionFee : 0
  booking.ownerPayout = 0
  for (const payment of inside.payments) payment.refundedCents = payment.amountCents - keptCents
}

/** Its owner has been paid, and the deposit is back with its renter. */
export function payOut(booking: StoredBooking) {
  booking.fundsReleasedAt ??= booking.fundsReleaseAt
  booking.inside.depositReturnedAt = booking.fundsReleasedAt
  booking.inside.paidOutCents = booking.ownerPayout
  for (const payment of booking.inside.payments) payment.refundedCents = booking.depositAmount
}

export const addSeed = (world: World, seed: SeedBooking) =>
  void world.bookings.set(seed.id, seededBooking(world, seed))
