import type { HourShare, Leaving, LiveListing, LiveOccupancy } from '@/core/api/records/figures'
import {
  closedIntervals,
  DAY_MS,
  eatDateAt,
  eatDateOf,
  HOUR_MS,
  MINUTE_MS,
  occupancyHeatmap,
  type OccupancyCell,
} from '@/rules'

import { kindOf } from '../bookings/kinds/kinds'
import { hasTakenTime } from '../bookings/outcome'
import type { StoredBooking } from '../bookings/records'
import type { StoredListing } from '../listings/records'
import { capacityOf, takenOf } from '../listings/taken'
import type { Person, World } from '../world'
import { bookingsAt } from './earnings'

const SOON_MS = 15 * MINUTE_MS

/** How a place was booked, by weekday and hour. Hours at which it is closed count for nothing. */
export function heatmapOf(
  world: World,
  listing: StoredListing,
  from: number,
  to: number,
): OccupancyCell[] {
  const booked = bookingsAt(world, listing).filter(hasTakenTime).flatMap(timesOf)
  const blocked = takenOf(world, listing).filter(({ isBlocked }) => isBlocked)
  const closed = closedIntervals(listing.openingHours ?? null, from, to)
  return occupancyHeatmap(booked, [...blocked, ...closed], capacityOf(listing), from, to)
}

/** When a booking's people are there. Of passes that is known from their visits only. */
function timesOf(booking: StoredBooking) {
  const { startDatetime, endDatetime, spots = 1, visits = [] } = booking
  return kindOf(booking).byVisits
    ? visits.map(({ checkedInAt }) => {
        const start = Date.parse(checkedInAt)
        return { start, end: start + HOUR_MS, spots }
      })
    : [{ start: Date.parse(startDatetime), end: Date.parse(endDatetime), spots }]
}

/** How full these places are today, hour by hour. */
export function todayAt(world: World, listings: readonly StoredListing[]): HourShare[] {
  const midnight = eatDateAt(eatDateOf(world.now()), 0)
  const cells = listings.flatMap((listing) =>
    heatmapOf(world, listing, midnight, midnight + DAY_MS).filter(({ available }) => available > 0),
  )
  return Array.from({ length: 24 }, (_, hour) => {
    const those = cells.filter((cell) => cell.hour === hour)
    const available = those.reduce((sum, cell) => sum + cell.available, 0)
    const booked = those.reduce((sum, cell) => sum + cell.booked, 0)
    return { hour, pct: available > 0 ? booked / available : 0 }
  })
}

/** Who is at a host's places now, and who comes next. */
export function liveAt(world: World, { id }: Person): LiveOccupancy {
  const now = world.now()
  const own = [...world.listings.values()].filter(({ ownerId }) => ownerId === id)
  const here = [...world.bookings.values()].filter(
    (booking) => booking.ownerId === id && isHere(booking, now),
  )
  const leaving = here.filter((booking) => !kindOf(booking).byVisits)
  return {
    listings: own.map((listing) => liveListing(world, listing, here)).reverse(),
    overtime: leaving
      .filter(({ endDatetime }) => Date.parse(endDatetime) <= now)
      .map((booking) => leavingOf(world, booking)),
    endingSoon: leaving
      .filter(({ endDatetime }) => {
        const leftMs = Date.parse(endDatetime) - now
        return leftMs > 0 && leftMs <= SOON_MS
      })
      .map((booking) => leavingOf(world, booking)),
    today: todayAt(
      world,
      own.filter(({ status }) => status === 'active'),
    ),
  }
}

/** A pass is good for weeks; its holder is there on the day of a visit. */
const isHere = (booking: StoredBooking, now: number) =>
  booking.status === 'active' &&
  (!kindOf(booking).byVisits || booking.visits?.[0]?.day === eatDateOf(now))

function liveListing(
  world: World,
  listing: StoredListing,
  here: readonly StoredBooking[],
): LiveListing {
  const { id, title, status } = listing
  const now = world.now()
  const capacity = capacityOf(listing)
  const sessions = here.filter(({ listingId }) => listingId === id)
  const occupied = Math.min(
    capacity,
    sessions.reduce((sum, { spots = 1 }) => sum + spots, 0),
  )
  const next = nextAt(world, id)
  return {
    id,
    title,
    status,
    occupied,
    capacity,
    pct: occupied / capacity,
    sessions: sessions.map((booking) => ({
      renter: nameOf(world, booking),
      spots: booking.spots ?? 1,
      overtime: Date.parse(booking.endDatetime) <= now,
      endsAt: leavesAt(booking, now),
    })),
    next: next ? { renter: nameOf(world, next), startsAt: next.startDatetime } : null,
  }
}

/** The holder of a pass may stay for as long as it is today. */
const leavesAt = (booking: StoredBooking, now: number) =>
  kindOf(booking).byVisits
    ? new Date(
        Math.min(Date.parse(booking.endDatetime), eatDateAt(eatDateOf(now), 0) + DAY_MS),
      ).toISOString()
    : booking.endDatetime

/** Whoever is expected next at a place. */
export const nextAt = (world: World, listingId: string): StoredBooking | undefined =>
  [...world.bookings.values()]
    .filter((booking) => booking.listingId === listingId && booking.status === 'confirmed')
    .sort((a, b) => Date.parse(a.startDatetime) - Date.parse(b.startDatetime))[0]

const nameOf = (world: World, { renterId }: StoredBooking) =>
  world.people.get(renterId)?.record.full_name ?? ''

const leavingOf = (world: World, booking: StoredBooking): Leaving => ({
  bookingId: booking.id,
  listing: booking.listing?.title ?? '',
  renter: nameOf(world, booking),
  endsAt: booking.endDatetime,
})
