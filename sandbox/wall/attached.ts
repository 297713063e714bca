import type { PostAdventure, PostListing } from '@/core/api/records/post'
import { CATEGORY_LABEL, shortAddress } from '@/rules'

import { activitiesOf } from '../activities/store'
import { summaryOf as activitySummary } from '../activities/view'
import { summaryOf } from '../listings/view'
import type { World } from '../world'

const besides = (...facts: (string | null | undefined)[]) => facts.filter(Boolean).join(' · ')

/** An activity as it stands now; null once it is gone. */
export function attachedActivity(world: World, id: string): PostAdventure | null {
  const activity = activitiesOf(world).activities.get(id)
  if (!activity) return null
  const { kind, title, typeLabel, meetingPoint, cover, next, priceCents } = activitySummary(
    world,
    activity,
    null,
  )
  const isOver = activity.status !== 'active' || !next
  return {
    id,
    kind,
    title,
    priceCents,
    subtitle: besides(typeLabel, meetingPoint),
    photo: cover?.card ?? null,
    state: isOver ? 'ended' : next.spotsLeft === 0 ? 'sold_out' : 'open',
    nextAt: isOver ? null : next.startAt,
    spotsLeft: isOver ? null : (next.spotsLeft ?? null),
  }
}

/** A place as it stands now; null once it is gone. */
export function attachedPlace(world: World, id: string): PostListing | null {
  const listing = world.listings.get(id)
  if (!listing) return null
  const { title, category, photo_card, rating, review_count, ...place } = summaryOf(
    world,
    listing,
    { lat: listing.latitude, lng: listing.longitude },
  )
  return {
    id,
    title,
    category,
    rating,
    subtitle: besides(CATEGORY_LABEL[category], shortAddress(listing)),
    photo: photo_card,
    available: listing.status === 'active',
    reviewCount: review_count,
    price_per_hour: place.price_per_hour,
    price_per_day: place.price_per_day,
    price_from: place.price_from,
    insurance_tier: place.insurance_tier,
  }
}
