import type { SavedItem } from '@/core/api/records/wishlist'
import { CATEGORY_LABEL, GROUP_RULES, groupOf, renterTotalCents, shortAddress } from '@/rules'

import { activitiesOf } from '../activities/store'
import { summaryOf } from '../activities/view'
import type { StoredListing } from '../listings/records'
import type { Person, World } from '../world'
import type { SavedThing } from './wishlists'

/** What a price costs this person with all fees, as it stands on every other tile. */
function allIn(
  { record }: Person,
  { category, insuranceTier }: StoredListing,
  cents?: number | null,
) {
  if (cents == null) return null
  return renterTotalCents({
    baseCents: cents,
    loyaltyTier: record.loyalty_tier ?? 'new',
    band: record.score_band ?? 'neutral',
    insuranceTier: insuranceTier ?? GROUP_RULES[groupOf(category)].defaultInsuranceTier,
  })
}

const savedPlace = (person: Person, listing: StoredListing): SavedItem => ({
  kind: 'listing',
  id: listing.id,
  title: listing.title,
  subtitle: [CATEGORY_LABEL[listing.category], shortAddress(listing)].filter(Boolean).join(' · '),
  photo: listing.images[0]?.cloudinaryVersions.card ?? null,
  rating: listing.avgRating ?? null,
  available: listing.status === 'active',
  pricePerHour: allIn(person, listing, listing.pricePerHour),
  pricePerDay: allIn(person, listing, listing.pricePerDay),
  category: listing.category,
})

/** A saved place or activity as its list shows it; null once it is gone for good. */
export function savedItem(
  world: World,
  person: Person,
  { kind, id }: SavedThing,
): SavedItem | null {
  if (kind === 'listing') {
    const listing = world.listings.get(id)
    return listing ? savedPlace(person, listing) : null
  }
  const activity = activitiesOf(world).activities.get(id)
  if (!activity) return null
  const { title, typeLabel, meetingPoint, cover, rating, next, priceCents } = summaryOf(
    world,
    activity,
    null,
  )
  return {
    kind,
    id,
    title,
    rating,
    priceCents,
    subtitle: [typeLabel, meetingPoint].filter(Boolean).join(' · '),
    photo: cover?.card ?? null,
    available: activity.status === 'active' && next !== null,
    nextAt: next?.startAt ?? null,
  }
}
