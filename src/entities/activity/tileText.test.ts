import type { AdventureSummary } from '@/core/api/records/activity'

import { factsLine, priceLine, roomText } from './tileText'

const activity = (changes: Partial<AdventureSummary>) =>
  ({
    kind: 'adventure',
    ticketing: true,
    tiered: false,
    priceCents: 0,
    ...changes,
  }) as AdventureSummary

test.each([
  ['adventure', true, 1, '1 spot left'],
  ['class', true, 0, 'Full — waitlist open'],
  ['event', true, 20, '20 tickets left'],
  ['event', true, 21, ''],
  ['event', true, 0, 'Sold out'],
  ['event', false, 0, ''],
] as const)('the room of an %s (tickets: %s) with %s left', (kind, ticketing, spotsLeft, text) => {
  expect(roomText(activity({ kind, ticketing, next: { startAt: '', spotsLeft } }))).toBe(text)
})

test('prices and facts', () => {
  expect(priceLine(activity({ priceCents: 150_000 }), 'Any amount')).toBe('KES 1,500 / person')
  expect(priceLine(activity({ priceCents: 50_000, tiered: true }), 'Any amount')).toBe(
    'From KES 500',
  )
  expect(priceLine(activity({ tiered: true }), 'Any amount')).toBe('Free')
  expect(priceLine(activity({ ticketing: false }), 'Any amount')).toBe('Any amount')

  const trail = { distanceKm: 12, elevationM: 800, durationMins: 360, distance_m: 4200 }
  expect(factsLine(activity({ ...trail, typeLabel: 'Hike' }))).toBe(
    'Hike · 6h · 12 km · ↑800 m · 4.2 km away',
  )
  expect(factsLine(activity({ kind: 'event', meetingPoint: '', distance_m: 0 }))).toBe('0 m away')
})
