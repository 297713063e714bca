import type { Listing, ListingSummary } from '@/core/api/records/listing'
import { approxPoint, areaOnly, distanceMetres, offerBadge } from '@/rules'

import { ownerShown } from '../people/scores'
import type { Person, World } from '../world'
import { offersOf } from './offers'
import { isVerifiedBusiness } from './papers'
import type { StoredListing } from './records'

export type Point = { lat: number; lng: number }

/** From where a call asks, if it says so. */
export const pointIn = ({ lat, lng }: { lat?: string; lng?: string }): Point | null =>
  lat && lng ? { lat: Number(lat), lng: Number(lng) } : null

/** Where everybody may know a place to be: a home only roughly, until its stay is paid. */
const publicPoint = ({ id, locationApprox, latitude, longitude }: StoredListing): Point =>
  locationApprox ? approxPoint(id, latitude, longitude) : { lat: latitude, lng: longitude }

export const publicAddress = ({ locationApprox, addressText = null }: StoredListing) =>
  locationApprox ? areaOnly(addressText) : addressText

/** What everybody may read of a place, with the offers that one of them can have. */
export function publicListing(world: World, stored: StoredListing, viewer?: Person): Listing {
  const { inside: _, ...listing } = stored
  const { lat, lng } = publicPoint(stored)
  return {
    ...listing,
    offers: offersOf(world, stored, viewer?.id),
    owner: ownerShown(world, stored.ownerId),
    verifiedBusiness: isVerifiedBusiness(world, stored),
    latitude: lat,
    longitude: lng,
    addressText: publicAddress(stored),
    w3w: listing.locationApprox ? null : listing.w3w,
  }
}

/** A place in a list, as somebody sees it from somewhere. */
export function summaryOf(
  world: World,
  listing: StoredListing,
  from: Point,
  viewer?: Person,
): ListingSummary {
  const offers = offersOf(world, listing, viewer?.id)
  const point = publicPoint(listing)
  const photo = (listing.images.find(({ isPrimary }) => isPrimary) ?? listing.images[0])
    ?.cloudinaryVersions
  const menu = listing.service?.items.map(({ priceCents }) => priceCents) ?? []
  return {
    id: listing.id,
    title: listing.title,
    category: listing.category,
    latitude: point.lat,
    longitude: point.lng,
    distance_m: Math.round(distanceMetres(from, point)),
    photo_card: photo?.card ?? null,
    photo_thumb: photo?.thumb ?? null,
    price_per_hour: listing.pricePerHour ?? null,
    price_per_day: listing.pricePerDay ?? null,
    price_from: menu.length > 0 ? Math.min(...menu) : null,
    rating: listing.avgRating ?? null,
    review_count: listing.reviewCount,
    offer_percent: Math.max(0, ...offers.map(({ percent }) => percent)) || null,
    offer_badge: offerBadge(offers),
    insurance_tier: listing.insuranceTier ?? null,
  }
}
