/*
 * Reports the tap if the result is a sponsored one, then pushes that place's listing page.
 */
import { router } from 'expo-router'

import type { PlaceItem } from '@/entities/listing/usePlaceCard'
import { sponsoredTap } from '@/entities/promotion/sponsored'

/** Opens a place from among results. */
export function openPlace(item: PlaceItem) {
  if (item.sponsored) sponsoredTap(item)
  router.push({ pathname: '/listing/[id]', params: { id: item.id } })
}
