/** Places that several renters book at the same time: gyms, pools, courts, bays, desks. */
import type { ListingCategory } from './categories'
import { type Instant, msOf } from './internal/calendar'

export const SHARED_CATEGORIES = [
  'sports_gym',
  'sports_pool',
  'sports_pitch',
  'sports_court',
  'parking_bay',
  'parking_compound',
  'workspace_hot_desk',
  'workspace_dedicated_desk',
  'workspace_office',
  'workspace_meeting_room',
  'workspace_boardroom',
  'workspace_studio',
] as const satisfies ListingCategory[]
type SharedCategory = (typeof SHARED_CATEGORIES)[number]

/** The others may be a single place: one pitch, one office. */
export const ALWAYS_SHARED_CATEGORIES: readonly ListingCategory[] = [
  'sports_gym',
  'sports_pool',
  'parking_compound',
  'workspace_hot_desk',
]

/** Places or people, whatever the listing counts. */
export const MAX_SPOTS_PER_BOOKING = 20

export const isSharedCategory = (category: ListingCategory): category is SharedCategory =>
  (SHARED_CATEGORIES as readonly ListingCategory[]).includes(category)

export const isAlwaysShared = (category: ListingCategory): boolean =>
  ALWAYS_SHARED_CATEGORIES.includes(category)

/** Gyms and pools count heads, the rest counts pitches, bays, desks. */
export const countsPeople = (category: ListingCategory): boolean =>
  category === 'sports_gym' || category === 'sports_pool'

// Words

type Noun = readonly [one: string, many: string]

export const PLACE_NOUNS: Record<SharedCategory, Noun> = {
  sports_pitch: ['pitch', 'pitches'],
  sports_court: ['court', 'courts'],
  sports_pool: ['person', 'people'],
  sports_gym: ['person', 'people'],
  parking_bay: ['bay', 'bays'],
  parking_compound: ['bay', 'bays'],
  workspace_hot_desk: ['desk', 'desks'],
  workspace_dedicated_desk: ['desk', 'desks'],
  workspace_office: ['office', 'offices'],
  workspace_meeting_room: ['room', 'rooms'],
  workspace_boardroom: ['room', 'rooms'],
  workspace_studio: ['studio', 'studios'],
}

export function placeNoun(category: ListingCategory, n: number): string {
  const [one, many] = isSharedCategory(category) ? PLACE_NOUNS[category] : ['place', 'places']
  return n === 1 ? one : many
}

export const capacityLabel = (category: ListingCategory): string =>
  countsPeople(category) ? 'People at the same time' : `Number of ${placeNoun(category, 2)}`

// How full it gets

export type BookedWindow = { start: Instant; end: Instant; spots: number }

/**
 * The most spots booked at one time within [from, to), and the first moment (ms) it is so full.
 * A booking that ends as another starts leaves its spots to it.
 */
export function busiestMoment(
  windows: readonly BookedWindow[],
  from: Instant,
  to: Instant,
): { spots: number; at: number | null } {
  const changes: { at: number; spots: number }[] = []
  for (const window of windows) {
    const start = Math.max(msOf(window.start), msOf(from))
    const end = Math.min(msOf(window.end), msOf(to))
    if (start < end) {
      changes.push({ at: start, spots: window.spots }, { at: end, spots: -window.spots })
    }
  }
  // At one moment the spots given back come first.
  changes.sort((a, b) => a.at - b.at || a.spots - b.spots)

  let taken = 0
  let busiest: { spots: number; at: number | null } = { spots: 0, at: null }
  for (const change of changes) {
    taken += change.spots
    if (taken > busiest.spots) busiest = { spots: taken, at: change.at }
  }
  return busiest
}

export const peakSpots = (windows: readonly BookedWindow[], from: Instant, to: Instant): number =>
  busiestMoment(windows, from, to).spots

export const freeSpots = (
  capacity: number,
  windows: readonly BookedWindow[],
  from: Instant,
  to: Instant,
): number => Math.max(0, capacity - peakSpots(windows, from, to))
