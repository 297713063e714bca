import type { Takes } from '../listings/taken'

/** The time that bookings keep from others. */
export const takenByBookings: Takes = (world, { id: listingId }) =>
  [...world.bookings.values()]
    .filter(
      (booking) =>
        booking.listingId === listingId &&
        (booking.status === 'pending_payment' ||
          booking.status === 'confirmed' ||
          booking.status === 'active'),
    )
    .map(({ id, startDatetime, endDatetime, spots = 1 }) => ({
      id,
      start: Date.parse(startDatetime),
      end: Date.parse(endDatetime),
      spots,
    }))
