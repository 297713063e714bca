import type { Listing } from '@/core/api/records/listing'
import {
  DEFAULT_PROMOTION_PRICES,
  groupOf,
  PROMOTION_MIN_PHOTOS,
  type ListingCategory,
} from '@/rules'

import { idOf } from '../ids'
import { diceFor } from './dice'

/** A place that its owner pays to have among the sponsored cards. */
export type Promotion = { id: string; listingId: string; views: number; taps: number }

const PROMOTED_SHARE = 0.12

/** Owners who have booked a promotion by the start. */
export function inventPromotions(listings: readonly Listing[]): Promotion[] {
  return listings
    .filter(({ id, category, images }) => {
      const promotable = groupOf(category) !== 'aircraft' && images.length >= PROMOTION_MIN_PHOTOS
      return promotable && diceFor(`promoted ${id}`).chance(PROMOTED_SHARE)
    })
    .map(({ id }) => ({ id: idOf(`promotion:${id}`), listingId: id, views: 0, taps: 0 }))
}

/** How many sponsored cards a search of this kind shows. */
export function slotsFor(category: ListingCategory): number {
  const group = groupOf(category)
  return group === 'aircraft' ? 0 : DEFAULT_PROMOTION_PRICES[group].slots
}
