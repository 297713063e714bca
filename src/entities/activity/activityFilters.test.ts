import type { AdventureSummary } from '@/core/api/records/activity'
import { HOUR_MS } from '@/rules'

import { matchesActivity, NO_ACTIVITY_FILTERS, type ActivityFilters } from './activityFilters'

/** 23:30 on a Tuesday in Nairobi. */
const NOW = Date.parse('2026-03-03T20:30:00Z')
const starting = (startAt: string, spotsLeft = 5) => ({ next: { startAt, spotsLeft } })

const passes = (about: Partial<AdventureSummary>, filters: Partial<ActivityFilters>) => {
  const activity = {
    ticketing: true,
    priceCents: 100_000,
    attendance: 'in_person',
    distance_m: null,
    next: null,
    ...about,
  } as AdventureSummary
  const inWeekend = (startAt: string) => Date.parse(startAt) - NOW > 48 * HOUR_MS
  return matchesActivity(activity, { ...NO_ACTIVITY_FILTERS, ...filters }, inWeekend, NOW)
}

test.each<[string, Partial<AdventureSummary>, Partial<ActivityFilters>, boolean]>([
  ['began this morning', starting('2026-03-03T05:00:00Z'), { when: 'today' }, true],
  ['begins after midnight', starting('2026-03-03T21:30:00Z'), { when: 'today' }, false],
  ['in six days', starting('2026-03-09T20:30:00Z'), { when: 'week' }, true],
  ['in eight days', starting('2026-03-11T20:30:00Z'), { when: 'week' }, false],
  ['in eight days', starting('2026-03-11T20:30:00Z'), { when: 'month' }, true],
  ['without a date', {}, { when: 'month' }, false],

  ['at the cap', {}, { maxKes: 1000 }, true],
  ['above the cap', {}, { maxKes: 500 }, false],
  ['for a fee', {}, { maxKes: 0 }, false],
  ['that takes what people give', { ticketing: false }, { maxKes: 0 }, true],

  ['online, wherever that is', { attendance: 'online' }, { maxKm: 5 }, true],
  ['at an unknown distance', {}, { maxKm: 5 }, false],
  ['5 km away', { distance_m: 5000 }, { maxKm: 5 }, true],
  ['both online and in person', { attendance: 'hybrid' }, { format: 'online' }, true],
  ['in person', {}, { format: 'online' }, false],

  ['sold out', starting('2026-03-09T20:30:00Z', 0), { spotsLeft: true }, false],
  ['with a pack only', { packPriceCents: 1 }, { pass: true }, true],
  ['that nobody has rated', {}, { minRating: 4 }, false],
])('an activity %s', (_, about, filters, expected) => {
  expect(passes(about, filters)).toBe(expected)
})
