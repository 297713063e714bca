import { isDayPassCategory } from '@/rules'

import { lacksReturnPhotos } from '../condition/records'
import type { Takes } from '../listings/taken'
import type { World } from '../world'
import { isOn, isPaidFor } from './outcome'
import type { StoredBooking } from './records'

/** Passes for a gym or pool let people come and go, and hold no place for them. */
const comesAndGoes = ({ isDayPass, isMembership, listing }: StoredBooking) =>
  (isDayPass || isMembership) && isDayPassCategory(listing?.category)

/**
 * Somebody who didn’t check in may be there all the same, and has paid for all of it. Nor does “End session”
 * bring a car back: its owner’s photos do, or whatever ZUVO has decided.
 */
const mayBeInUse = (world: World, booking: StoredBooking) =>
  isPaidFor(booking) &&
  (booking.timer?.status === 'no_show' ||
    (lacksReturnPhotos(world, booking) && !booking.fundsReleasedAt))

/** Nobody else can have its time, though it may count as over. */
export const keepsTime = (world: World, booking: StoredBooking): boolean =>
  isOn(booking) || (world.now() < Date.parse(booking.endDatetime) && mayBeInUse(world, booking))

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
