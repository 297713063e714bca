import { isDayPassCategory } from '@/rules'

import type { Takes } from '../listings/taken'
import type { StoredBooking } from './records'

/** Held, paid for or running: what it has is nobody else's. */
export const keepsOthersOut = ({ status }: StoredBooking) =>
  status === 'pending_payment' || status === 'confirmed' || status === 'active'

/** Passes for a gym or pool let people come and go, and hold no place for them. */
const comesAndGoes = ({ isDayPass, isMembership, listing }: StoredBooking) =>
  (isDayPass || isMembership) && isDayPassCategory(listing?.category)

/** The time that bookings keep from others. */
export const takenByBookings: Takes = (world, { id: listingId }) =>
  [...world.bookings.values()]
    .filter(
      (booking) =>
        booking.listingId === listingId && keepsOthersOut(booking) && !comesAndGoes(booking),
    )
    .map(({ id, startDatetime, endDatetime, spots = 1 }) => ({
      id,
      start: Date.parse(startDatetime),
      end: Date.parse(endDatetime),
      spots,
    }))
