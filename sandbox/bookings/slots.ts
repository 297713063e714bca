import type { BookedWindow, Listing } from '@/core/api/records/listing'
import { freeSpots, groupOf, isOpenAt, isOpenThrough, isSharedCategory } from '@/rules'

import type { World } from '../world'
import type { StoredBooking } from './records'

/** Bookings that keep their time from others. */
const keepsTime = ({ status }: StoredBooking) =>
  status === 'pending_payment' || status === 'confirmed' || status === 'active'

const capacityOf = ({ category, capacity }: Listing) =>
  isSharedCategory(category) ? (capacity ?? 1) : 1

/** What is booked of a place, as its renters may know it. `except` isn't counted. */
export function bookedWindows(
  world: World,
  listing: Listing,
  except: (booking: StoredBooking) => boolean = () => false,
): BookedWindow[] {
  return [...world.bookings.values()]
    .filter((booking) => booking.listingId === listing.id && keepsTime(booking) && !except(booking))
    .map(({ startDatetime, endDatetime, spots = 1 }) => ({
      start: startDatetime,
      end: endDatetime,
      spots,
    }))
}

export function isFree(
  world: World,
  listing: Listing,
  wanted: { start: Date; end: Date; spots: number },
  except?: (booking: StoredBooking) => boolean,
): boolean {
  const capacity = capacityOf(listing)
  const windows = bookedWindows(world, listing, except).map(({ start, end, spots, full }) => ({
    start: new Date(start),
    end: new Date(end),
    spots: full || capacity === 1 ? capacity : (spots ?? 1),
  }))
  return freeSpots(capacity, windows, wanted.start, wanted.end) >= wanted.spots
}

/** Until when a booking could go on: the start of whatever needs its place next, if anything does. */
export function freeUntil(world: World, listing: Listing, booking: StoredBooking): number | null {
  const end = Date.parse(booking.endDatetime)
  const isItself = ({ id }: StoredBooking) => id === booking.id
  const starts = bookedWindows(world, listing, isItself)
    .map(({ start }) => Math.max(Date.parse(start), end))
    .sort((a, b) => a - b)
  const next = starts.find((start) => {
    const moment = { start: new Date(start), end: new Date(start + 1), spots: booking.spots ?? 1 }
    return !isFree(world, listing, moment, isItself)
  })
  return next ?? null
}

/** A vehicle is picked up and brought back in opening hours; anything else is used in them. */
export function isOpenFor({ category, openingHours = null }: Listing, start: Date, end: Date) {
  return groupOf(category) === 'car'
    ? isOpenAt(openingHours, start) && isOpenAt(openingHours, end)
    : isOpenThrough(openingHours, start, end)
}
