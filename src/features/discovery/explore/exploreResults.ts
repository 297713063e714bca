import type { ListingSummary } from '@/core/api/records/listing'
import { category as looks, type CategoryKey } from '@/core/ui/theme'
import type { SortMode } from '@/entities/listing/SortBar'
import type { PlaceItem } from '@/entities/listing/usePlaceCard'
import { CATEGORY_LABEL, distanceMetres, subcategoriesOf, type ListingCategory } from '@/rules'

import { pricesFor } from './listingFilters'

type Rank = (place: PlaceItem) => number[]

/**
 * By the price the tab speaks of: cars by the day, pitches by the hour. Places with only the other
 * price follow, since an hour can't be weighed against a day; those without any come last.
 */
const byPrice =
  (tab: CategoryKey): Rank =>
  (place) => {
    const prices = pricesFor(tab, place)
    const first = prices.findIndex(Boolean)
    return [first < 0 ? prices.length : first, prices[first] ?? 0, place.distance_m]
  }

const byRating: Rank = ({ rating, review_count, distance_m }) => [
  -(rating ?? -1),
  -review_count,
  distance_m,
]

/** The places with their distance from there, nearest first. */
export const measuredFrom = <Place extends ListingSummary>(
  there: { lat: number; lng: number },
  places: readonly Place[],
): Place[] =>
  places
    .map((place) => {
      const at = { lat: place.latitude, lng: place.longitude }
      return { ...place, distance_m: Math.round(distanceMetres(there, at)) }
    })
    .sort((a, b) => a.distance_m - b.distance_m)

/** The server's order is by distance, so "near" leaves it as it is. */
export function sortPlaces(
  places: readonly PlaceItem[],
  mode: SortMode,
  tab: CategoryKey,
): readonly PlaceItem[] {
  if (mode === 'near') return places
  const rank = mode === 'price' ? byPrice(tab) : byRating
  return places
    .map((place) => ({ place, rank: rank(place) }))
    .sort((a, b) => {
      const differences = a.rank.map((value, index) => value - (b.rank[index] ?? value))
      return differences.find(Boolean) ?? 0
    })
    .map(({ place }) => place)
}

/** One kind of a tab's places, or all that this build doesn't know: a newer server may have more. */
export type ShownKind = ListingCategory | 'new'

export const isOfNewKind = ({ category }: ListingSummary, tab: CategoryKey) =>
  !subcategoriesOf(tab).includes(category)

/** "Pitch", or "Sports" for what has no name of its own. */
export const kindName = ({ group, sub }: { group: CategoryKey; sub: ShownKind | null }) =>
  sub && sub !== 'new' ? CATEGORY_LABEL[sub] : looks[group].label

export type ExploreSection = {
  /** A kind shows more of itself when asked for all. */
  key: 'featured' | 'offers' | ShownKind
  title: string
  places: readonly PlaceItem[]
}

/**
 * A tab's places by kind: sponsored ones first, then those with an offer, last those of kinds that
 * this build doesn't know. Nothing is empty.
 */
export function exploreSections(
  sorted: readonly PlaceItem[],
  sponsored: readonly PlaceItem[],
  tab: CategoryKey,
): ExploreSection[] {
  const offers = sorted
    .filter((place) => place.offer_percent)
    .sort((a, b) => (b.offer_percent ?? 0) - (a.offer_percent ?? 0))
  const sections: ExploreSection[] = [
    { key: 'featured', title: 'Featured near you', places: sponsored },
    { key: 'offers', title: '🏷️ Offers near you', places: offers },
    ...subcategoriesOf(tab).map((category) => ({
      key: category,
      title: CATEGORY_LABEL[category],
      places: sorted.filter((place) => place.category === category),
    })),
    {
      key: 'new',
      title: kindName({ group: tab, sub: 'new' }),
      places: sorted.filter((place) => isOfNewKind(place, tab)),
    },
  ]
  return sections.filter(({ places }) => places.length > 0)
}
