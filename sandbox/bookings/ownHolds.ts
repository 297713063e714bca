import type { StoredListing } from '../listings/records'
import type { Person, World } from '../world'
import type { StoredBooking } from './records'

/** Unpaid bookings of the person's own at a place. What was agreed on with the owner isn't one. */
export const ownOpenHolds = (
  world: World,
  renter: Person,
  { id }: StoredListing,
): StoredBooking[] =>
  [...world.bookings.values()].filter(
    ({ listingId, renterId, status, inside }) =>
      listingId === id &&
      renterId === renter.id &&
      status === 'pending_payment' &&
      inside.kind !== 'quoted' &&
      !inside.waitsForAnswer,
  )

type Time = { listing: StoredListing; start: Date; end: Date }

/**
 * Those in whose place another one at this time comes: whoever changes their mind about an evening
 * doesn't need the first booking of it. What others have paid into stays.
 */
export const replacedHolds = (world: World, renter: Person, { listing, start, end }: Time) =>
  ownOpenHolds(world, renter, listing).filter(
    ({ startDatetime, endDatetime, inside }) =>
      Date.parse(startDatetime) < end.getTime() &&
      Date.parse(endDatetime) > start.getTime() &&
      inside.payments.every(({ payerId }) => payerId === renter.id),
  )

/** The same, by their ids: they don't stand in the way of another try. */
export const replacedHoldIds = (...at: Parameters<typeof replacedHolds>) =>
  replacedHolds(...at).map(({ id }) => id)
