import { earningsOf } from '../activities/life'
import { earnedWithPass } from '../activities/passes'
import { activitiesOf } from '../activities/store'
import { hostedBefore } from '../bookings/before/weeks'
import { isOver } from '../bookings/outcome'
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
const isUnderway = (booking: StoredBooking) =>
  (booking.status === 'active' || isOver(booking)) && !booking.fundsReleasedAt

/** What a booking has earned its owner so far: what the wallet was paid, or will be. */
const earnedBy = (booking: StoredBooking): number =>
  isUnderway(booking) ? booking.ownerPayout : booking.inside.paidOutCents

/** What was earned since then. A late cancellation counts before its time has come. */
export const earnedSince = (bookings: readonly StoredBooking[], from: number): number =>
  bookings
    .filter(({ startDatetime }) => Date.parse(startDatetime) >= from)
    .reduce((sum, booking) => sum + earnedBy(booking), 0)

/** The same of all dates that somebody hosts, and of the passes for them that are over. */
export function earnedFromActivities(world: World, hostId: string, from: number): number {
  const { activities, dates, passes } = activitiesOf(world)
  const isTheirs = ({ activityId }: { activityId: string }) =>
    activities.get(activityId)?.hostId === hostId
  const isSince = (at: number) => at >= from && at <= world.now()

  const earned = [
    ...[...dates.values()]
      .filter((date) => isTheirs(date) && date.status !== 'cancelled' && isSince(date.startAt))
      .map((date) => earningsOf(world, date).netCents),
    ...[...passes.values()]
      .filter((pass) => isTheirs(pass) && isSince(pass.endsAt))
      .map(earnedWithPass),
  ]
  return earned.reduce((sum, cents) => sum + cents, 0)
}
