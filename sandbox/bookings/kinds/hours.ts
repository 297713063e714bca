import type { BookingQuote } from '@/core/api/records/quote'
import {
  BOOKING_QR_GRACE_MS,
  defaultNoticeMinutes,
  EXTEND_GRACE_MS,
  groupOf,
  HOUR_MS,
  isEnquiryCategory,
  isOpenAt,
  isOpenThrough,
  MAX_SPOTS_PER_BOOKING,
  MINUTE_MS,
  overtimeRateForBooking,
  priceStay,
  SLOT_HOLD_MS,
} from '@/rules'

import { challengeIn } from '../../challenges/pitch'
import { countIn, instantIn, textIn, type Body } from '../../http'
import { sellsTime, withoutQuietHours } from '../../listings/offers'
import type { StoredListing } from '../../listings/records'
import { refuseTaken, whyTaken } from '../../listings/taken'
import { refuse } from '../../refusal'
import { teamFor } from '../../teams/rights'
import { teammatesIn } from '../../teams/splits'
import type { Person, World } from '../../world'
import { placeToBook } from '../mayBook'
import { replacedHoldIds } from '../ownHolds'
import { priceRental } from '../price'
import { LATE_START_MS, OPENS_BEFORE_START_MS, type Deal, type Kind } from './kind'

export type TimeRequest = { listingId: string; start: Date; end: Date; spots: number }
export type Wanted = { listing: StoredListing; start: Date; end: Date; spots: number }

export const timeIn = (body: Body): TimeRequest => ({
  listingId: textIn(body, 'listing_id'),
  start: instantIn(body, 'start'),
  end: instantIn(body, 'end'),
  spots: body.spots === undefined ? 1 : countIn(body, 'spots', [1, MAX_SPOTS_PER_BOOKING]),
})

/** The time and place somebody asks for, once it is sure that it can be had. */
export function wantedFrom(world: World, renter: Person, request: TimeRequest): Wanted {
  const { start, end, spots } = request
  const listing = placeToBook(world, renter, request.listingId)
  if (isEnquiryCategory(listing.category)) refuse(400, 'ENQUIRY_ONLY')
  if (!sellsTime(listing)) refuse(400, 'HOURLY_NOT_OFFERED')
  const wanted = { listing, start, end, spots }
  const why = whyNotThen(world, wanted)
  if (why) refuse(why === 'INVALID_TIME_RANGE' ? 400 : 409, why)
  refuseTaken(world, listing, wanted, replacedHoldIds(world, renter, wanted))
  return wanted
}

/** Why a place doesn't let at such a time, whoever else is there. Null when it does. */
function whyNotThen(world: World, { listing, start, end }: Wanted) {
  const shortestMs = (listing.minimumHours ?? 1) * HOUR_MS
  if (end.getTime() - start.getTime() < shortestMs) return 'INVALID_TIME_RANGE'
  const noticeMs = (listing.noticeMinutes ?? defaultNoticeMinutes(listing.category)) * MINUTE_MS
  if (start.getTime() < world.now() + noticeMs - LATE_START_MS) return 'TOO_SOON'
  return isOpenFor(listing, start, end) ? null : 'CLOSED_THAT_DAY'
}

/** Whether anybody could book that now. */
export const canBeHad = (world: World, wanted: Wanted): boolean =>
  sellsTime(wanted.listing) &&
  !whyNotThen(world, wanted) &&
  !whyTaken(world, wanted.listing, wanted)

/** A vehicle is picked up and brought back in opening hours; anything else is used in them. */
export const isOpenFor = (
  { category, openingHours = null }: StoredListing,
  start: Date,
  end: Date,
) =>
  groupOf(category) === 'car'
    ? isOpenAt(openingHours, start) && isOpenAt(openingHours, end)
    : isOpenThrough(openingHours, start, end)

/** The price of a time at a place, before offers and fees: what the slot picker shows. */
export const priceOfTime = ({ listing, start, end, spots }: Wanted) =>
  priceStay({
    pricePerHourCents: listing.pricePerHour,
    pricePerDayCents: listing.pricePerDay,
    rules: listing.priceRules ?? [],
    start,
    end,
    places: spots,
    blocks: groupOf(listing.category) === 'car' ? 'rolling' : 'calendar',
  })

/** What a time costs this renter. */
export function priceBooking(world: World, renter: Person, wanted: Wanted): Deal<BookingQuote> {
  const { listing, start, end } = wanted
  const price = priceOfTime(wanted)
  const usual = priceOfTime({ ...wanted, listing: withoutQuietHours(listing) })
  const deal = priceRental(world, renter, {
    kind: 'hours',
    listing,
    start,
    end,
    rentalCents: price.baseCents,
    usualCents: usual.baseCents,
  })
  const { lines, baseCents } = deal.quote.offer ? usual : price
  const units = unitsOf(listing, (end.getTime() - start.getTime()) / HOUR_MS)
  return {
    ...deal,
    quote: { ...deal.quote, units, priceLines: lines },
    record: { ...deal.record, spots: wanted.spots },
    inside: {
      ...deal.inside,
      byTheDay: units.kind === 'days',
      quietCents: usual.baseCents - baseCents,
    },
  }
}

/** Cars rented by the day, and places without a price per hour, count in days. */
function unitsOf({ category, pricePerHour }: StoredListing, hours: number): BookingQuote['units'] {
  const byTheDay = pricePerHour == null || (groupOf(category) === 'car' && hours % 24 === 0)
  return byTheDay
    ? { kind: 'days', count: Math.max(1, Math.ceil(hours / 24)) }
    : { kind: 'hours', count: hours }
}

/** The team that it is for, if any. Who manages it books for it. */
function teamIn(world: World, renter: Person, { category }: StoredListing, body: Body) {
  if (body.team_id === undefined) return null
  const { id } = teamFor(world, renter, textIn(body, 'team_id'), 'manage')
  return groupOf(category) === 'sports' ? id : refuse(400, 'TEAM_BOOKING_SPORTS_ONLY')
}

/** Pitches, cars, bays, desks and whatever else is rented by the hour or day. */
export const hours: Kind = {
  path: '/bookings',
  deal: (world, renter, body) => {
    const wanted = wantedFrom(world, renter, timeIn(body))
    const deal = priceBooking(world, renter, wanted)
    const teamId = teamIn(world, renter, wanted.listing, body)
    const { split_member_ids: ids } = body
    const splitMemberIds =
      ids === undefined ? undefined : teammatesIn(world, renter, teamId, ids).map(({ id }) => id)
    return {
      ...deal,
      record: { ...deal.record, teamId },
      inside: {
        ...deal.inside,
        splitMemberIds,
        challengeId: challengeIn(world, renter, { ...wanted, teamId }, body),
      },
    }
  },
  holdMs: SLOT_HOLD_MS,
  entry: ({ startDatetime }) => {
    const start = Date.parse(startDatetime)
    return { opensAt: start - OPENS_BEFORE_START_MS, closesAt: start + BOOKING_QR_GRACE_MS }
  },
  closesAfterMs: EXTEND_GRACE_MS,
  // A car may come back late, and its renter pays for every minute. Everything else closes when its
  // time is up: whoever plays on has to buy that time.
  latePerMinute: (listing, { inside, baseAmount, startDatetime, endDatetime }) =>
    groupOf(listing.category) === 'car'
      ? overtimeRateForBooking({
          pricing: inside.byTheDay ? 'daily' : 'hourly',
          pricePerDayCents: listing.pricePerDay,
          pricePerHourCents: listing.pricePerHour,
          baseCents: baseAmount,
          durationMs: Date.parse(endDatetime) - Date.parse(startDatetime),
        })
      : null,
  moreTime: {
    pricing: ({ inside }) => (inside.byTheDay ? 'daily' : 'hourly'),
    baseCents: (listing, { spots = 1 }, { start, end }) =>
      isOpenFor(listing, start, end) ? priceOfTime({ listing, start, end, spots }).baseCents : null,
  },
}
