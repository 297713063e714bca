import type { Listing } from '@/core/api/records/listing'
import { MAX_SPOTS_PER_BOOKING, placeNoun, type ListingCategory } from '@/rules'

export type PassCount = { of: string; max: number }

/**
 * How many passes one can choose: for people, or for each of the places that a pass `holds`, such as
 * desks. Undefined where there is a single one.
 */
export function passCount(
  holds: ListingCategory | undefined,
  { capacity }: Listing,
): PassCount | undefined {
  if (!holds) return { of: 'people', max: MAX_SPOTS_PER_BOOKING }
  const max = Math.min(capacity ?? 1, MAX_SPOTS_PER_BOOKING)
  return max > 1 ? { of: placeNoun(holds, 2), max } : undefined
}
