import { MAX_SPOTS_PER_BOOKING, placeNoun, type ListingCategory } from '@/rules'

export type PassCount = { of: string; max: number }

/**
 * How many passes one can choose: for people, or for each place that it holds, of which there are as
 * many as `capacity` says in digits. Undefined where there is a single one.
 */
export function passCount(place?: ListingCategory, capacity = '1'): PassCount | undefined {
  if (!place) return { of: 'people', max: MAX_SPOTS_PER_BOOKING }
  const max = Math.min(Number(capacity), MAX_SPOTS_PER_BOOKING)
  return max > 1 ? { of: placeNoun(place, 2), max } : undefined
}
