import { isWholeRental } from '@/rules'

import type { StoredBooking } from './records'

/** Held, paid for or running: what it has is nobody else's. */
export const isOn = ({ status }: StoredBooking) =>
  status === 'pending_payment' || status === 'confirmed' || status === 'active'

/**
 * Cancelled, or as good as that: all of its rental went back. Where only a part did, people have been
 * there all the same.
 */
export const isCalledOff = (booking: StoredBooking): boolean => {
  const { status, inside } = booking
  if (status !== 'refunded') return status.startsWith('cancelled')
  return isWholeRental(inside.rentalBackCents ?? Infinity, booking)
}

const PAID: readonly StoredBooking['status'][] = [
  'confirmed',
  'active',
  'completed',
  'disputed',
  'refunded',
]

/**
 * Paid for, and not called off since: people go there, or have been there. Only such a booking uses up
 * what is for the first ones.
 */
export const isPaidFor = (booking: StoredBooking): boolean =>
  PAID.includes(booking.status) && !isCalledOff(booking)

/** Whoever has paid for a time and didn't come has completed nothing. */
export const isCompleted = ({ status, timer }: StoredBooking): boolean =>
  status === 'completed' && timer?.status !== 'no_show'

/** How it went, for whoever has paid for somebody else. After a small refund it took place all the same. */
export const outcomeOf = (booking: StoredBooking): string =>
  booking.status === 'refunded' && !isCalledOff(booking) ? 'completed' : booking.status
