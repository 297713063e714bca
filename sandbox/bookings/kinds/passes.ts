import type { DayPassQuote, MembershipQuote, PackQuote } from '@/core/api/records/quote'
import {
  dayPassHoldsPlace,
  dayPassProblem,
  dayPassWindow,
  eatDateOf,
  isDayPassCategory,
  isMembershipCategory,
  MAX_SPOTS_PER_BOOKING,
  membershipHoldsPlace,
  membershipProblem,
  membershipWindow,
  packProblem,
  packWindow,
  SLOT_HOLD_MS,
  venueDayPassAllowed,
  type DateText,
  type TimeWindow,
} from '@/rules'

import { countIn, textIn, type Body } from '../../http'
import type { StoredListing } from '../../listings/records'
import { capacityOf, freeOf, isClosedFor, takenOf } from '../../listings/taken'
import { refuse } from '../../refusal'
import type { Person, World } from '../../world'
import { placeToBook } from '../mayBook'
import { isOn } from '../outcome'
import { replacedHoldIds } from '../ownHolds'
import { priceRental } from '../price'
import type { StoredBooking } from '../records'
import type { Deal, Kind } from './kind'

/** What the app asks for. */
function wantedIn(world: World, renter: Person, body: Body) {
  const listing = placeToBook(world, renter, textIn(body, 'listing_id'))
  const date = textIn(body, 'date')
  const people = countIn(body, 'people', [1, MAX_SPOTS_PER_BOOKING])
  return { listing, date, people }
}

/** How many may come on a date already. Gyms and pools count heads, and hold no place for anybody. */
export function admittedOn(
  world: World,
  { id }: StoredListing,
  date: DateText,
  except: readonly string[] = [],
): number {
  const isThen = ({ inside, startDatetime, endDatetime }: StoredBooking) => {
    const first = eatDateOf(new Date(startDatetime))
    if (inside.kind === 'dayPass') return first === date
    return inside.kind === 'membership' && first <= date && date < eatDateOf(new Date(endDatetime))
  }
  return [...world.bookings.values()]
    .filter((booking) => booking.listingId === id && isOn(booking) && isThen(booking))
    .reduce((sum, booking) => (except.includes(booking.id) ? sum : sum + (booking.spots ?? 1)), 0)
}

/** What is left of a time that may have begun. */
const restOf = ({ start, end }: TimeWindow, now: number): TimeWindow => ({
  start: new Date(Math.max(start.getTime(), now)),
  end,
})

/** Places that nobody has from now until the end. */
function placesLeft(
  world: World,
  listing: StoredListing,
  window: TimeWindow,
  except: readonly string[],
): number {
  const rest = restOf(window, world.now())
  return rest.start < rest.end ? freeOf(listing, takenOf(world, listing, except), rest) : 0
}

/** As many as fit in at a time, unless the host has set a number for the day. */
export const admittedADay = (listing: StoredListing) =>
  listing.inside.dayPassLimit ?? capacityOf(listing)

function dayPassDeal(world: World, renter: Person, body: Body): Deal<DayPassQuote> {
  const { listing, date, people } = wantedIn(world, renter, body)
  const { category, openingHours: hours = null } = listing
  const holdsPlace = dayPassHoldsPlace(category)
  if (!holdsPlace && !isDayPassCategory(category)) refuse(400, 'NO_DAY_PASS_FOR_CATEGORY')
  const eachCents = (holdsPlace ? listing.pricePerDay : listing.dayPassPrice) ?? 0
  if (!eachCents) refuse(409, 'NO_DAY_PASS')

  const now = world.now()
  const window = dayPassWindow(date, hours) ?? refuse(409, 'CLOSED_THAT_DAY')
  const except = replacedHoldIds(world, renter, { listing, ...window })
  const limit = holdsPlace ? capacityOf(listing) : admittedADay(listing)
  const left = holdsPlace
    ? placesLeft(world, listing, window, except)
    : Math.max(0, limit - admittedOn(world, listing, date, except))
  const problem = dayPassProblem({ date, hours, now, sold: limit - left, spots: people, limit })
  if (problem) refuse(409, problem)
  if (isClosedFor(world, listing, restOf(window, now))) refuse(409, 'SLOT_BLOCKED')
  if (venueDayPassAllowed(category) && window.start.getTime() <= now)
    refuse(409, 'VENUE_DAY_STARTED')

  const { start, end } = window
  const rentalCents = eachCents * people
  const deal = priceRental(world, renter, { kind: 'dayPass', listing, start, end, rentalCents })
  return {
    ...deal,
    quote: { ...deal.quote, start: start.toISOString(), end: end.toISOString(), passesLeft: left },
    record: { ...deal.record, isDayPass: true, spots: people },
  }
}

function membershipDeal(world: World, renter: Person, body: Body): Deal<MembershipQuote> {
  const { listing, date, people } = wantedIn(world, renter, body)
  const { category, pricePerMonth } = listing
  if (!isMembershipCategory(category) || !pricePerMonth) return refuse(409, 'NO_MEMBERSHIP')

  const window = membershipWindow(date) ?? refuse(409, 'INVALID_DATE')
  const except = replacedHoldIds(world, renter, { listing, ...window })
  const holdsPlace = membershipHoldsPlace(category)
  const problem = membershipProblem({
    date,
    now: world.now(),
    taken: holdsPlace ? 0 : admittedOn(world, listing, date, except),
    spots: people,
    limit: holdsPlace ? capacityOf(listing) : admittedADay(listing),
  })
  if (problem) refuse(409, problem)
  if (holdsPlace && placesLeft(world, listing, window, except) < people) {
    refuse(409, 'MEMBERSHIP_DATES_TAKEN')
  }

  const { start, end } = window
  const rentalCents = pricePerMonth * people
  const deal = priceRental(world, renter, { kind: 'membership', listing, start, end, rentalCents })
  return {
    ...deal,
    quote: { ...deal.quote, start: start.toISOString(), end: end.toISOString() },
    record: { ...deal.record, isMembership: true, spots: people, visits: [] },
  }
}

function packDeal(world: World, renter: Person, body: Body): Deal<PackQuote> {
  const { listing, date, people } = wantedIn(world, renter, body)
  if (!isDayPassCategory(listing.category)) refuse(400, 'NO_PACK_FOR_CATEGORY')
  const { packVisits: visits, packPrice, packValidDays: validDays } = listing
  if (!visits || !packPrice || !validDays) return refuse(409, 'NO_PACK')
  if (people !== 1) refuse(400, 'PACK_ONE_PERSON')
  const problem = packProblem({ date, days: validDays, now: world.now() })
  const window = packWindow(date, validDays)
  if (problem || !window) return refuse(409, problem ?? 'INVALID_DATE')

  const { start, end } = window
  const deal = priceRental(world, renter, {
    kind: 'pack',
    listing,
    start,
    end,
    rentalCents: packPrice,
  })
  return {
    ...deal,
    quote: { ...deal.quote, visits, validDays, end: end.toISOString() },
    record: { ...deal.record, isMembership: true, packVisits: visits, visitsUsed: 0, visits: [] },
  }
}

/** Whoever has one comes and goes from its first moment to its last. */
const wholeTime: Kind['entry'] = ({ startDatetime, endDatetime }) => ({
  opensAt: Date.parse(startDatetime),
  closesAt: Date.parse(endDatetime),
})

/** One day, from opening to closing. */
export const dayPasses: Kind = {
  path: '/bookings/day-pass',
  deal: dayPassDeal,
  holdMs: SLOT_HOLD_MS,
  entry: wholeTime,
}

/** Thirty days. */
export const memberships: Kind = {
  path: '/bookings/membership',
  deal: membershipDeal,
  holdMs: SLOT_HOLD_MS,
  entry: wholeTime,
  byVisits: true,
}

/** Some visits, each on a day of its own. */
export const packs: Kind = {
  path: '/bookings/pack',
  deal: packDeal,
  holdMs: SLOT_HOLD_MS,
  entry: wholeTime,
  byVisits: true,
}
