import { isDayPassCategory } from '@/rules'

import type { Takes } from '../listings/taken'
import { isOn } from './outcome'
import type { StoredBooking } from './records'

/** Passes for a gym or pool let people come and go, and hold no place for them. */
const comesAndGoes = ({ isDayPass, isMembership, listing }: StoredBooking) =>
  (isDayPass || isMembership) && isDayPassCategory(listing?.category)

/** The time that bookings keep from others. */
export const takenByBookings: Takes = (world, { id: listingId }) =>
  [...world.bookings.values()]
    .filter((booking) => booking.listingId === listingId && isOn(booking) && !comesAndGoes(booking))
    .map(({ id, startDatetime, endDatetime, spots = 1 }) => ({
      id,
      start: Date.parse(startDatetime),
      end: Date.parse(endDatetime),
      spots,
    }))
