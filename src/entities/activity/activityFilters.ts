import type { AdventureSummary } from '@/core/api/records/activity'
import { serverNow } from '@/core/api/serverClock'
import { DAY_MS, nairobiDay, type Difficulty } from '@/rules'

/** Applied on the phone, to activities already loaded. */
export type ActivityFilters = {
  /** When the next date begins. */
  when: 'any' | 'today' | 'weekend' | 'week' | 'month'
  /** The most it may cost, in whole shillings: 0 for free only, null for any price. */
  maxKes: number | null
  minRating: 0 | 4 | 4.5
  maxKm: number | null
  format: 'any' | 'in_person' | 'online'
  difficulty: Difficulty | null
  /** Only with places left on the next date. */
  spotsLeft: boolean
  /** Only with a monthly pass or a pack of classes. */
  pass: boolean
}

export const NO_ACTIVITY_FILTERS: ActivityFilters = {
  when: 'any',
  maxKes: null,
  minRating: 0,
  maxKm: null,
  format: 'any',
  difficulty: null,
  spotsLeft: false,
  pass: false,
}

const NAMES = Object.keys(NO_ACTIVITY_FILTERS) as (keyof ActivityFilters)[]

export const activityFilterCount = (filters: ActivityFilters): number =>
  NAMES.filter((name) => filters[name] !== NO_ACTIVITY_FILTERS[name]).length

function isWhen(
  when: ActivityFilters['when'],
  startAt: string | undefined,
  inWeekend: (startAt: string) => boolean,
  now: number,
): boolean {
  if (when === 'any') return true
  if (startAt === undefined) return false
  switch (when) {
    case 'today':
      return nairobiDay(Date.parse(startAt)) === nairobiDay(now)
    case 'weekend':
      return inWeekend(startAt)
    case 'week':
      return Date.parse(startAt) <= now + 7 * DAY_MS
    case 'month':
      return Date.parse(startAt) <= now + 30 * DAY_MS
  }
}

export function matchesActivity(
  activity: AdventureSummary,
  filters: ActivityFilters,
  inWeekend: (startAt: string) => boolean,
  now = serverNow(),
): boolean {
  const { next, attendance, distance_m: distance } = activity
  const { when, maxKes, minRating, maxKm, format, difficulty, spotsLeft, pass } = filters
  // Who sells no tickets takes what people give.
  const price = activity.ticketing ? activity.priceCents : 0
  return (
    isWhen(when, next?.startAt, inWeekend, now) &&
    (maxKes === null || price <= maxKes * 100) &&
    (activity.rating ?? 0) >= minRating &&
    (format === 'any' || attendance === 'hybrid' || attendance === format) &&
    (maxKm === null || attendance === 'online' || (distance != null && distance <= maxKm * 1000)) &&
    (difficulty === null || activity.difficulty === difficulty) &&
    (!spotsLeft || (next?.spotsLeft ?? 0) > 0) &&
    (!pass || Boolean(activity.passPriceCents || activity.packPriceCents))
  )
}
