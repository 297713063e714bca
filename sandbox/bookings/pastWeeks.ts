import { addDays, bookingRef, eatDateAt, eatDateOf, HOUR_MS } from '@/rules'

import { countedId, idOf } from '../ids'
import { kept } from '../kept'
import { diceFor } from '../listings/dice'
import { listingId } from '../listings/place'
import type { StoredListing } from '../listings/records'
import { STANDING_BOOKINGS } from '../listings/seed'
import { freeOf, type Taken } from '../listings/taken'
import { regularId, REGULARS, type Regular } from '../people/hosts'
import { personId } from '../people/seed'
import type { World } from '../world'
import { isOpenFor, priceOfTime } from './kinds/hours'
import { priceRental } from './price'
import type { StoredBooking } from './records'
import { seededBooking } from './seedBooking'

const DAYS = 12 * 7
const DAY_MS = 24 * HOUR_MS

/** Brian's places, and how many teams have their hours there every week. */
const TEAMS_AT = {
  'mpaka-five': 9,
  'school-lane-seven': 6,
  'rhapta-turf': 7,
  'kindaruma-five': 5,
  'kirichwa-tennis': 6,
  'wood-avenue-basketball': 4,
  'lenana-badminton': 3,
}

/** When teams like to play: from so many hours after midnight, two hours long. */
const AFTER_WORK = [16, 17, 18, 20, 21]
const AT_WEEKENDS = [8, 10, 12, 15, 17]

type Visit = { renterId: string; start: number; end: number; spots: number }

/** What has been booked and looked at before the sandbox began. */
export type PastWeeks = {
  bookings: Map<string, StoredBooking>
  /** How many people looked at a place, by the day: "{listing} 2026-12-24". */
  views: Map<string, number>
}

/**
 * Twelve weeks of Brian's places, for all that is counted from bookings. They are over and paid
 * out, and nothing becomes of them any more, so they stay apart from the world's own.
 */
export const pastWeeksOf = kept((world): PastWeeks => {
  const past: PastWeeks = { bookings: new Map(), views: new Map() }
  for (const [key, teams] of Object.entries(TEAMS_AT)) {
    const listing = world.listings.get(listingId(key))
    if (listing) addPlace(world, past, listing, teams)
  }
  return past
})

/** The same of one host; the others begin with the sandbox. */
export const hostedBefore = (world: World, hostId: string): StoredBooking[] =>
  hostId === personId('owner') ? [...pastWeeksOf(world).bookings.values()] : []

function addPlace(world: World, past: PastWeeks, listing: StoredListing, teams: number) {
  const dice = diceFor(`past weeks at ${listing.id}`)
  const firstId = idOf(`past weeks at ${listing.id}`)
  const taken = takenSince(world, listing)
  const today = eatDateOf(world.now())
  const someone = () => regularId(dice.pick(Object.keys(REGULARS) as Regular[]))
  const capacity = listing.capacity ?? 1
  const places = () => dice.between(Math.ceil(capacity / 2), capacity)

  const everyWeek = Array.from({ length: teams }, (_, nth) => {
    const dow = (nth * 3 + dice.between(0, 1)) % 7
    const from = dice.pick(dow > 4 ? AT_WEEKENDS : AFTER_WORK)
    return { dow, from, to: from + 2, renterId: someone(), spots: places() }
  })
  const everyDay = STANDING_BOOKINGS.filter(
    (one) => one.listingId === listing.id && one.day === 0,
  ).map((one) => ({ ...one, from: one.from / 60, to: one.to / 60 }))

  for (let day = -DAYS; day <= 0; day++) {
    const date = addDays(today, day)
    const midnight = eatDateAt(date, 0)
    const dow = (new Date(midnight + DAY_MS / 2).getUTCDay() + 6) % 7
    const hour = dice.between(7, 15)
    const visits = [
      ...everyDay,
      ...everyWeek.filter((team) => team.dow === dow),
      ...(dice.chance(0.3) ? [{ from: hour, to: hour + 1, renterId: someone(), spots: 1 }] : []),
    ]
    let booked = 0
    for (const { from, to, ...visit } of visits) {
      const time = { ...visit, start: midnight + from * HOUR_MS, end: midnight + to * HOUR_MS }
      const id = countedId(firstId, past.bookings.size)
      const booking = dice.chance(0.92) && visitOf(world, listing, time, { id, taken })
      if (!booking) continue
      const order = past.bookings.size + 1
      booking.bookingRef = bookingRef(new Date(booking.createdAt).getUTCFullYear(), 40_000 + order)
      booking.invoiceNumber = booking.bookingRef.replace('ZV', 'RCT')
      past.bookings.set(id, booking)
      booked += 1
    }
    if (day < 0) past.views.set(`${listing.id} ${date}`, booked * 3 + dice.between(2, 9))
  }
}

/** What the world's own bookings have had of the place: nobody else was there then. */
const takenSince = (world: World, { id: listingId }: StoredListing): Taken[] =>
  [...world.bookings.values()]
    .filter((booking) => booking.listingId === listingId)
    .map(({ id, startDatetime, endDatetime }) => ({
      id,
      start: Date.parse(startDatetime),
      end: Date.parse(endDatetime),
    }))

/** Somebody who was there, if the place was free and the money has been paid out by now. */
function visitOf(
  world: World,
  listing: StoredListing,
  { renterId, spots, ...span }: Visit,
  { id, taken }: { id: string; taken: Taken[] },
): StoredBooking | null {
  const time = { listing, start: new Date(span.start), end: new Date(span.end), spots }
  const renter = world.people.get(renterId)
  if (!renter || !isOpenFor(listing, time.start, time.end)) return null
  if (freeOf(listing, taken, time) < spots) return null
  const dice = diceFor(id)
  const status = dice.chance(0.05) ? 'cancelled_renter' : 'completed'
  const rentalCents = priceOfTime(time).baseCents
  const deal = priceRental(world, renter, { ...time, kind: 'hours', rentalCents, offer: null })
  const booking = seededBooking(world, {
    id,
    renter,
    deal: { ...deal, record: { ...deal.record, spots } },
    createdAt: span.start - dice.between(4, 96) * HOUR_MS,
    status,
  })
  if (status !== 'completed') return booking
  if (Date.parse(booking.fundsReleaseAt ?? '') > world.now()) return null
  if (dice.chance(0.04)) booking.timer = { actualStart: null, status: 'no_show' }
  booking.fundsReleasedAt = booking.fundsReleaseAt
  booking.inside.paidOutCents = booking.ownerPayout
  taken.push({ id, ...span, spots })
  return booking
}
