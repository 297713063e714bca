import type { Booking, BookingListItem } from '@/core/api/records/booking'

import { refuse } from '../refusal'
import type { Person, World } from '../world'
import type { StoredBooking } from './records'

/** The booking, for either of its sides. Nobody else learns that it exists. */
export function bookingOf(world: World, person: Person, id: string): StoredBooking {
  const booking = world.bookings.get(id)
  const isTheirs = booking?.renterId === person.id || booking?.ownerId === person.id
  return booking && isTheirs ? booking : refuse(404, 'BOOKING_NOT_FOUND')
}

export function rentedBy(world: World, person: Person, id: string): StoredBooking {
  const booking = bookingOf(world, person, id)
  return booking.renterId === person.id ? booking : refuse(403, 'FORBIDDEN')
}

export function hostedBy(world: World, person: Person, id: string): StoredBooking {
  const booking = bookingOf(world, person, id)
  return booking.ownerId === person.id ? booking : refuse(403, 'OWNER_ONLY')
}

export function forApp({ inside: _, ...booking }: StoredBooking): Booking {
  return booking
}

export const listItem = (booking: StoredBooking): BookingListItem => ({
  id: booking.id,
  status: booking.status,
  renterId: booking.renterId,
  ownerId: booking.ownerId,
  listingId: booking.listingId,
  listing: booking.listing,
  startDatetime: booking.startDatetime,
  endDatetime: booking.endDatetime,
  createdAt: booking.createdAt,
  holdExpiresAt: booking.holdExpiresAt,
  totalCharged: booking.totalCharged,
  isMembership: booking.isMembership,
  isDayPass: booking.isDayPass,
  packVisits: booking.packVisits,
  visitsUsed: booking.visitsUsed,
  overtimeOwed: booking.overtimeOwed,
})
