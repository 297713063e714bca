import type { ListingAnalytics } from '@/core/api/records/figures'
import type { OwnListing } from '@/core/api/records/listing'
import {
  DAY_MS,
  eatDateAt,
  eatDateOf,
  eatSlot,
  monthStart,
  HOUR_MS,
  slotInsights,
  utilisation,
} from '@/rules'

import { pastWeeksOf } from '../bookings/before/weeks'
import { kindOf } from '../bookings/kinds/kinds'
import { isCompleted } from '../bookings/outcome'
import type { StoredBooking } from '../bookings/records'
import type { StoredListing } from '../listings/records'
import { capacityOf } from '../listings/taken'
import { viewsSince } from '../listings/visitors'
import type { World } from '../world'
import { bookingsAt, earnedSince } from './earnings'
import { heatmapOf, nextAt, todayAt } from './occupancy'

/** What a host sees of a place among their own. */
export function statsOf(world: World, listing: StoredListing): OwnListing['stats'] {
  const bookings = bookingsAt(world, listing)
  const running = bookings.find(({ status }) => status === 'active')
  const next = running ?? nextAt(world, listing.id)
  return {
    earnedThisMonthCents: earnedSince(bookings, monthStart(world.now())),
    upcomingBookings: bookings.filter(({ status }) => status === 'confirmed').length,
    completedBookings: bookings.filter(isCompleted).length,
    rating: listing.avgRating ?? null,
    reviewCount: listing.reviewCount,
    nextBooking: next
      ? {
          id: next.id,
          status: next.status,
          startDatetime: next.startDatetime,
          endDatetime: next.endDatetime,
        }
      : null,
  }
}

/** How a place has done over the last weeks. */
export function analyticsOf(world: World, listing: StoredListing, weeks: number): ListingAnalytics {
  const now = world.now()
  const from = now - weeks * 7 * DAY_MS
  const { id, title, ownerId } = listing
  const bookings = bookingsAt(world, listing)
  const heatmap = heatmapOf(world, listing, from, now)
  const monday = eatDateAt(eatDateOf(now), 0) - eatSlot(now).dow * DAY_MS
  return {
    listing: { id, title, ownerId, capacity: capacityOf(listing) },
    window: { weeks },
    utilisation: utilisation(heatmap),
    heatmap,
    insights: slotInsights(heatmap),
    today: todayAt(world, [listing]),
    revenue: {
      week: earnedSince(bookings, monday),
      month: earnedSince(bookings, monthStart(now)),
      allTime: earnedSince(bookings, 0),
    },
    metrics: { ...viewsAndBookings(world, listing, from), ...outcomes(bookings, from, now) },
  }
}

function viewsAndBookings(world: World, listing: StoredListing, from: number) {
  const before = [...pastWeeksOf(world, listing.ownerId).views].filter(
    ([key]) => key.startsWith(listing.id) && key.slice(-10) >= eatDateOf(from),
  )
  const views =
    viewsSince(world, listing, from) + before.reduce((sum, [, people]) => sum + people, 0)
  const booked = bookingsAt(world, listing).filter(
    ({ createdAt, inside }) => Date.parse(createdAt) >= from && inside.payments.length > 0,
  ).length
  return { views, booked, conversion: views > 0 ? Math.min(1, booked / views) : null }
}

/** What became of the bookings for a time. */
function outcomes(bookings: readonly StoredBooking[], from: number, to: number) {
  const paid = bookings.filter(({ startDatetime, inside }) => {
    const start = Date.parse(startDatetime)
    return start >= from && start <= to && inside.payments.length > 0
  })
  const cancelled = paid.filter(({ status }) => status.startsWith('cancelled')).length
  const tookPlace = paid.filter(({ status }) => !status.startsWith('cancelled'))
  const lengths = tookPlace
    .filter((booking) => !kindOf(booking).byVisits)
    .map(({ startDatetime, endDatetime }) => Date.parse(endDatetime) - Date.parse(startDatetime))
  const shareWhere = (passes: (booking: StoredBooking) => boolean) =>
    tookPlace.length > 0 ? tookPlace.filter(passes).length / tookPlace.length : 0
  return {
    bookings: paid.length,
    completed: paid.filter(isCompleted).length,
    cancelled,
    ...(lengths.length > 0 && {
      avgHours: lengths.reduce((sum, ms) => sum + ms, 0) / lengths.length / HOUR_MS,
    }),
    noShowRate: shareWhere(({ timer }) => timer?.status === 'no_show'),
    overtimeRate: shareWhere(({ timer }) => (timer?.overtimeMinutes ?? 0) > 0),
  }
}
