import { disputeAbout } from '../disputes/disputes'
import { reviewsOf } from '../listings/reviews'
import { DELETED_NAME, lostWith, type Obstacle } from '../people/deletion'
import type { Sandbox } from '../sandbox'
import { collects, guestMoneyOf, isDue, sharesOf } from '../teams/shares'
import type { Person, World } from '../world'
import { kindOf } from './kinds/kinds'
import { isTheirs } from './outcome'
import type { StoredBooking } from './records'
import { depositOwedTo } from './release'
import { keepsTime } from './slots'

/**
 * A membership or pack of visits that has begun can't be cancelled any more, and may run for a year: it
 * keeps nobody, but goes with its renter's account.
 */
const isLostBy = (world: World, booking: StoredBooking, { id }: Person) =>
  booking.renterId === id &&
  kindOf(booking).byVisits &&
  isTheirs(booking) &&
  Date.parse(booking.startDatetime) <= world.now()

/** If the game is called off, that money has to come back from somebody. */
const PLAYERS_PAID = {
  code: 'PLAYERS_PAID',
  text: 'Players have paid you for a game, and have that back from you if it’s called off. Try again the day after it.',
}

/** What one booking still wants of somebody, or has for them. */
function obstaclesIn(world: World, booking: StoredBooking, person: Person): Obstacle[] {
  const { id } = person
  const { renterId, ownerId, status, overtimeOwed = 0, fundsReleasedAt, inside } = booking
  const isParty = renterId === id || ownerId === id
  const shares = sharesOf(world, booking).filter(
    (share) => isDue(share) && collects(world, booking),
  )
  const owes =
    (renterId === id && overtimeOwed > 0) || shares.some(({ personId }) => personId === id)
  const isCompleted = status === 'completed'
  const awaits =
    (isCompleted && ownerId === id && fundsReleasedAt === null) ||
    (isCompleted &&
      inside.depositReturnedAt === null &&
      depositOwedTo(world, booking, person) > 0) ||
    (ownerId === id && overtimeOwed > 0) ||
    shares.some(({ payeeId }) => payeeId === id)
  return [
    ...((isParty && keepsTime(world, booking) && !isLostBy(world, booking, person)) || owes
      ? (['BOOKINGS_ACTIVE'] as const)
      : []),
    ...(awaits ? (['EARNINGS_PENDING'] as const) : []),
    ...(isParty && status === 'disputed' && disputeAbout(world, booking)
      ? (['DISPUTE_OPEN'] as const)
      : []),
    ...(fundsReleasedAt === null && guestMoneyOf(world, booking).has(id) ? [PLAYERS_PAID] : []),
  ]
}

export const bookingObstacles = (world: World, person: Person): Obstacle[] =>
  [...world.bookings.values()].flatMap((booking) => obstaclesIn(world, booking, person))

export const visitsLost = (world: World, person: Person): string[] =>
  [...world.bookings.values()]
    .filter((booking) => isLostBy(world, booking, person))
    .filter(({ packVisits, visitsUsed = 0 }) => !packVisits || visitsUsed < packVisits)
    .map(({ packVisits, listing, endDatetime }) =>
      lostWith(
        packVisits ? 'visit pack' : 'membership',
        listing?.title ?? '',
        Date.parse(endDatetime),
      ),
    )

/** What somebody wrote about places and renters stays, without their name. */
export function forgetReviewer({ world }: Sandbox, { id }: Person) {
  for (const { renterId, ownerId, listingId, inside } of world.bookings.values()) {
    const { renter, owner } = inside.reviews
    if (renterId === id && renter) renter.reviewer = DELETED_NAME
    if (ownerId === id && owner) owner.reviewer = DELETED_NAME
    const listing = renterId === id && world.listings.get(listingId)
    for (const { reviewerId, review } of listing ? reviewsOf(world, listing) : []) {
      if (reviewerId === id) review.reviewer = DELETED_NAME
    }
  }
}
