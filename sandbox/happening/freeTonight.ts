import type { FreeSlot } from '@/core/api/records/happening'
import {
  CATEGORY_LABEL,
  defaultNoticeMinutes,
  FREE_TONIGHT_CATEGORIES,
  FREE_TONIGHT_MAX,
  freeSlotStarts,
  freeTonightWindow,
  HOUR_MS,
} from '@/rules'

import { priceBooking } from '../bookings/kinds/hours'
import { offersOf } from '../listings/offers'
import type { StoredListing } from '../listings/records'
import { capacityOf, takenOf } from '../listings/taken'
import { summaryOf, type Point } from '../listings/view'
import type { Person, World } from '../world'

const LENGTH_MS = HOUR_MS

function slotOf(
  world: World,
  viewer: Person,
  listing: StoredListing,
  from: Point,
): FreeSlot | null {
  const capacity = capacityOf(listing)
  const notice = listing.noticeMinutes ?? defaultNoticeMinutes(listing.category)
  const starts = freeSlotStarts({
    hours: listing.openingHours ?? null,
    ...freeTonightWindow(world.now(), notice / 60),
    lengthMs: LENGTH_MS,
    capacity,
    busy: takenOf(world, listing).map(({ spots = capacity, ...time }) => ({ ...time, spots })),
  })
  const [first] = starts
  if (first === undefined) return null
  const [start, end] = [new Date(first), new Date(first + LENGTH_MS)]
  const { quote, inside } = priceBooking(world, viewer, { listing, start, end, spots: 1 })
  const { baseCents, offer, priceLines = [] } = quote
  const place = summaryOf(world, listing, from, viewer)
  return {
    listingId: listing.id,
    title: listing.title,
    category: listing.category,
    categoryLabel: CATEGORY_LABEL[listing.category],
    place: listing.addressText ?? null,
    photo: place.photo_card ?? null,
    distanceM: place.distance_m,
    lat: place.latitude,
    lng: place.longitude,
    startAt: start.toISOString(),
    endAt: end.toISOString(),
    moreTimes: starts.length - 1,
    priceCents: baseCents,
    usualCents: baseCents + (offer?.discountCents ?? inside.quietCents ?? 0),
    priceLabel:
      (offer
        ? offersOf(world, listing, viewer.id).find(({ kind }) => kind === offer.kind)
        : priceLines.find(({ adjustBps }) => adjustBps < 0)
      )?.label ?? null,
    insuranceTier: listing.insuranceTier ?? null,
  }
}

/** Pitches and courts that somebody can still play on today, the nearest first. */
export function freeTonight(
  world: World,
  viewer: Person,
  from: Point,
  radiusKm: number,
): FreeSlot[] {
  const found: FreeSlot[] = []
  const near = [...world.listings.values()]
    .filter(
      ({ status, category, pricePerHour }) =>
        status === 'active' && pricePerHour != null && FREE_TONIGHT_CATEGORIES.includes(category),
    )
    .map((listing) => ({ listing, away: summaryOf(world, listing, from, viewer).distance_m }))
    .filter(({ away }) => away <= radiusKm * 1000)
    .sort((a, b) => a.away - b.away)
  for (const { listing } of near) {
    const slot = slotOf(world, viewer, listing, from)
    if (slot) found.push(slot)
    if (found.length === FREE_TONIGHT_MAX) break
  }
  return found
}
