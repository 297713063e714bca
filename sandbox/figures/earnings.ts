import { earningsOf } from '../activities/life'
import { activitiesOf } from '../activities/store'
import { hostedBefore } from '../bookings/pastWeeks'
import type { StoredBooking } from '../bookings/records'
import type { StoredListing } from '../listings/records'
import type { World } from '../world'

/** All bookings at somebody's places, the latest last. */
export const bookingsOfHost = (world: World, hostId: string): StoredBooking[] => [
  ...hostedBefore(world, hostId),
  ...[...world.bookings.values()].filter(({ ownerId }) => ownerId === hostId),
]

export const bookingsAt = (world: World, { id, ownerId }: StoredListing): StoredBooking[] =>
  bookingsOfHost(world, ownerId).filter(({ listingId }) => listingId === id)

/** Somebody has come, or should have: the money is the owner's, and the wallet announces it. */
const isUnderway = ({ status, fundsReleasedAt }: StoredBooking) =>
  ['active', 'completed', 'disputed'].includes(status) && !fundsReleasedAt

/** What a booking has earned its owner so far: what the wallet was paid, or will be. */
export const earnedBy = (booking: StoredBooking): number =>
  isUnderway(booking) ? booking.ownerPayout : booking.inside.paidOutCents

/** What was earned since then. A late cancellation counts before its time has come. */
export const earnedSince = (bookings: readonly StoredBooking[], from: number): number =>
  bookings
    .filter(({ startDatetime }) => Date.parse(startDatetime) >= from)
    .reduce((sum, booking) => sum + earnedBy(booking), 0)

/** The same of all dates that somebody hosts. */
export function earnedFromActivities(world: World, hostId: string, from: number): number {
  const { activities, dates } = activitiesOf(world)
  return [...dates.values()]
    .filter(
      ({ activityId, startAt, status }) =>
        activities.get(activityId)?.hostId === hostId &&
        status !== 'cancelled' &&
        startAt >= from &&
        startAt <= world.now(),
    )
    .reduce((sum, date) => sum + earningsOf(world, date).netCents, 0)
}
