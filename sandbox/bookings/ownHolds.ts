import type { StoredListing } from '../listings/records'
import type { Person, World } from '../world'
import type { StoredBooking } from './records'

/** Unpaid bookings of the person's own. What was agreed on with the owner isn't one. */
const ownHolds = (world: World, renter: Person): StoredBooking[] =>
  [...world.bookings.values()].filter(
    ({ renterId, status, inside }) =>
      renterId === renter.id &&
      status === 'pending_payment' &&
      inside.kind !== 'quoted' &&
      !inside.waitsForAnswer,
  )

/** Those at a place. */
export const ownOpenHolds = (world: World, renter: Person, { id }: StoredListing) =>
  ownHolds(world, renter).filter(({ listingId }) => listingId === id)

type Time = { listing: StoredListing; start: Date; end: Date; challengeId?: string }

/**
 * The unpaid bookings that end when the renter holds this time: whoever changes their mind about an
 * evening needs only the last one, and a match only one pitch. The price of a first visit is for one time,
 * the last, unless they have begun to pay for another. What others have paid into stays.
 */
export const replacedHolds = (
  world: World,
  renter: Person,
  { listing, start, end, challengeId }: Time,
) =>
  ownHolds(world, renter).filter((held) => {
    const { startDatetime, endDatetime, inside } = held
    const isThen =
      Date.parse(startDatetime) < end.getTime() && Date.parse(endDatetime) > start.getTime()
    const isFirstVisit = held.offerKind === 'first_visit' && !held.paymentStarted
    const isForSame = challengeId !== undefined && inside.challengeId === challengeId
    return (
      ((held.listingId === listing.id && (isThen || isFirstVisit)) || isForSame) &&
      inside.payments.every(({ payerId }) => payerId === renter.id)
    )
  })

/** The same, by their ids: they don't stand in the way of another try. */
export const replacedHoldIds = (...at: Parameters<typeof replacedHolds>) =>
  replacedHolds(...at).map(({ id }) => id)
