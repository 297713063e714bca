import { isDayPassCategory } from '@/rules'

import type { Takes } from '../listings/taken'
import type { World } from '../world'
import { isOn, isPaidFor } from './outcome'
import type { StoredBooking } from './records'
import { overAt } from './release'

/** Passes for a gym or pool let people come and go, and hold no place for them. */
const comesAndGoes = ({ isDayPass, isMembership, listing }: StoredBooking) =>
  (isDayPass || isMembership) && isDayPassCategory(listing?.category)

/** Nobody else can have its time, though it may count as over. */
export const keepsTime = (world: World, booking: StoredBooking): boolean =>
  isOn(booking) || (isPaidFor(booking) && world.now() < (overAt(world, booking) ?? 0))

/** The time that bookings keep from others. */
export const takenByBookings: Takes = (world, { id: listingId }) =>
  [...world.bookings.values()]
    .filter(
      (booking) =>
        booking.listingId === listingId && keepsTime(world, booking) && !comesAndGoes(booking),
    )
    .map(({ id, startDatetime, endDatetime, spots = 1 }) => ({
      id,
      start: Date.parse(startDatetime),
      end: Date.parse(endDatetime),
      spots,
    }))
