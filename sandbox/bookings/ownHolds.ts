import type { StoredListing } from '../listings/records'
import type { Person, World } from '../world'
import type { StoredBooking } from './records'

/**
 * Bookings of the person's own at a place that they may still change their mind about. What was
 * agreed on with the owner isn't one.
 */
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

/** The same, by their ids: they don't stand in the way of another try. */
export const ownOpenHoldIds = (world: World, renter: Person, listing: StoredListing) =>
  ownOpenHolds(world, renter, listing).map(({ id }) => id)
