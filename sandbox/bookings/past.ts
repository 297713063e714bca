import type { PastBooking, PastBookingsPage } from '@/core/api/records/past'
import { CATEGORY_LABEL, eatDateOf, isStayCategory, nightsBetween, shortAddress } from '@/rules'

import { bookedAtWork } from '../companies/before/halfYear'
import { playedBy } from '../matches/played'
import type { Person, World } from '../world'
import type { StoredBooking } from './records'
import { hasTakenPlace, reviewsFor } from './reviews'

const PAGE = 20

/** Where somebody has been, the latest first: what they booked, and where their team played. */
export function pastBookings(
  world: World,
  person: Person,
  { group, before }: { group?: string; before?: string },
): PastBookingsPage {
  const took = ({ renterId, inside }: StoredBooking) =>
    renterId === person.id || Boolean(inside.arrivals[person.id])
  const past = [
    ...[...bookedAtWork(world, person), ...world.bookings.values()]
      .filter((booking) => hasTakenPlace(booking) && took(booking))
      .map((booking) => itemOf(world, booking, person)),
    ...playedBy(world, person).map(matchItem),
  ].sort((one, other) => Date.parse(other.endAt) - Date.parse(one.endAt))

  const wanted = past.filter((item) => !group || item.group === group)
  // The last one of the page before. Several may have ended at the same time.
  const from = wanted.findIndex((item) => idOfItem(item) === before) + 1
  const items = wanted.slice(from, from + PAGE)
  const last = items.at(-1)
  const countOf = (one: PastBooking['group']) => past.filter((item) => item.group === one).length
  return {
    items,
    nextBefore: last && from + PAGE < wanted.length ? idOfItem(last) : null,
    total: past.length,
    byGroup: { stays: countOf('stays'), places: countOf('places') },
  }
}

const idOfItem = ({ bookingId, matchId }: PastBooking) => bookingId ?? matchId ?? null

function itemOf(world: World, booking: StoredBooking, person: Person): PastBooking {
  const { id, renterId, listingId, listing, startDatetime, endDatetime, teamId, inside } = booking
  const place = world.listings.get(listingId)
  const photo = place?.images.find(({ isPrimary }) => isPrimary) ?? place?.images[0]
  const isStay = isStayCategory(listing?.category)
  const isTheirs = renterId === person.id
  return {
    kind: 'booking',
    bookingId: id,
    listingId,
    group: isStay ? 'stays' : 'places',
    title: listing?.title ?? '',
    categoryLabel: listing ? CATEGORY_LABEL[listing.category] : '',
    area: (place && shortAddress(place)?.split(', ')[0]) ?? null,
    cover: photo?.cloudinaryVersions.thumb ?? null,
    startAt: startDatetime,
    endAt: endDatetime,
    nights: isStay
      ? nightsBetween(eatDateOf(new Date(startDatetime)), eatDateOf(new Date(endDatetime)))
      : 0,
    guests: (isStay && booking.guestCount) || null,
    withTeam: Boolean(teamId && inside.arrivals[person.id]),
    myRating: (isTheirs && inside.reviews.renter?.rating) || null,
    canReview: isTheirs && reviewsFor(world, booking, person).canWrite,
    bookAgain: place?.status === 'active',
    score: null,
  }
}

function matchItem(match: ReturnType<typeof playedBy>[number]): PastBooking {
  const { id, title, score, area, startAt, endAt } = match
  return {
    kind: 'match',
    matchId: id,
    listingId: null,
    group: 'places',
    title,
    categoryLabel: 'Match',
    area,
    cover: null,
    startAt: new Date(startAt).toISOString(),
    endAt: new Date(endAt).toISOString(),
    nights: 0,
    guests: null,
    withTeam: true,
    myRating: null,
    canReview: false,
    bookAgain: false,
    score,
  }
}
