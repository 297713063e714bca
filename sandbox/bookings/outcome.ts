import { isWholeRental } from '@/rules'

import type { StoredBooking } from './records'

type Stage = Pick<StoredBooking, 'status'>

export const isUnpaid = ({ status }: Stage) =>
  status === 'pending_payment' || status === 'payment_failed'

/** Paid for, and not over: people come, or are there. */
export const isTheirs = ({ status }: Stage) => status === 'confirmed' || status === 'active'

/** Held, paid for or running: what it has is nobody else's. */
export const isOn = (booking: Stage) => booking.status === 'pending_payment' || isTheirs(booking)

/** Over, whether or not its two sides still argue about it. */
export const isOver = ({ status }: Stage) => status === 'completed' || status === 'disputed'

/** The same, also where ZUVO has given something back since. */
export const hasEnded = (booking: Stage) => isOver(booking) || booking.status === 'refunded'

/**
 * Cancelled, or as good as that: all of its rental went back. Where only a part did, people have been
 * there all the same.
 */
export const isCalledOff = (booking: StoredBooking): boolean => {
  const { status, inside } = booking
  if (status !== 'refunded') return status.startsWith('cancelled')
  return isWholeRental(inside.rentalBackCents ?? Infinity, booking)
}

/** It has taken time from others, whatever ZUVO has given back since. */
export const hasTakenTime = (booking: Stage) => isTheirs(booking) || hasEnded(booking)

/**
 * Paid for, and not called off since: people go there, or have been there. Only such a booking uses up
 * what is for the first ones.
 */
export const isPaidFor = (booking: StoredBooking): boolean =>
  hasTakenTime(booking) && !isCalledOff(booking)

/** Whoever has paid for a time and didn't come has completed nothing. */
export const isCompleted = ({ status, timer }: StoredBooking): boolean =>
  status === 'completed' && timer?.status !== 'no_show'

/** How it went, for whoever has paid for somebody else. After a small refund it took place all the same. */
export const outcomeOf = (booking: StoredBooking): string =>
  booking.status === 'refunded' && !isCalledOff(booking) ? 'completed' : booking.status
