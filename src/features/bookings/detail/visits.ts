import type { Booking } from '@/core/api/records/booking'
import { eatDateOf } from '@/rules'

/** Members are let in once a Nairobi day. */
export const visitedToday = ({ visits }: Pick<Booking, 'visits'>, now: number): boolean =>
  visits?.some(({ day }) => day === eatDateOf(now)) ?? false

/** A membership, or a visit pack with something left on it, that opens the door today. */
function isUsable(booking: Booking, now: number): boolean {
  const { isMembership, status, endDatetime, packVisits, visits = [] } = booking
  const used = booking.visitsUsed ?? visits.length
  const usedUp = Boolean(packVisits) && used >= Number(packVisits)
  return Boolean(isMembership) && status === 'active' && Date.parse(endDatetime) > now && !usedUp
}

/** The renter has yet to be let in: for the booking, or on its next day. */
export const awaitsCheckIn = (booking: Booking, now: number): boolean =>
  booking.status === 'confirmed' || (isUsable(booking, now) && !visitedToday(booking, now))
