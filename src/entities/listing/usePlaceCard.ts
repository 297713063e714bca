import { useQueryClient } from '@tanstack/react-query'

import type { ListingSummary } from '@/core/api/records/listing'
import { formatDistance } from '@/core/format/figures'
import { useT } from '@/core/i18n/language'
import { category } from '@/core/ui/theme'
import { CATEGORY_LABEL } from '@/rules'

import { groupKeyOf } from './groupKeyOf'
import { listingQuery } from './queries'
import { useRenterPrice } from './useRenterPrice'

/** A place among results; `sponsored` when its owner pays for the spot. */
export type PlaceItem = ListingSummary & { sponsored?: boolean; promotion_id?: string }

/** What every card of a place says and does, whatever its size. */
export function usePlaceCard(item: PlaceItem) {
  const t = useT()
  const client = useQueryClient()
  const price = useRenterPrice().label(item)
  const distance = formatDistance(item.distance_m)
  const rating = item.rating ? item.rating.toFixed(1) : null

  // Some places sell only passes, whose prices stand on their own page.
  const spoken = [
    item.title,
    price && `${price} including fees`,
    `${distance} away`,
    rating && `rated ${rating}`,
  ]
  return {
    /** "KES 1,150/hr", fees included; empty when there is none to show. */
    price,
    distance,
    /** "4.6", or null before the first review. */
    rating,
    kind: t(CATEGORY_LABEL[item.category] ?? category[groupKeyOf(item.category)].label),
    spoken: spoken.filter(Boolean).join(', '),
    /** For the first touch: the page is usually there when the finger lifts. */
    prefetch: () => void client.prefetchQuery(listingQuery(item.id)),
  }
}

export type PlaceCard = ReturnType<typeof usePlaceCard>
