/*
 * Checks the short price on a pin, the full price line of a listing, and the tab a category
 * belongs to.
 */
import { compactKes, priceLabel, categoryKey } from './prices'

test.each([
  [0, ''],
  [null, ''],
  [45_000, '450'],
  [99_950, '1K'],
  [150_000, '1.5K'],
  [995_000, '10K'],
  [1_234_500, '12K'],
  [150_000_000, '1500K'],
  [-150_000, '-1500'],
])('%p cents fit on a pin as "%s"', (cents, text) => expect(compactKes(cents)).toBe(text))

// The snake case price wins where both are given, and a price of 0 is left out like a missing one.
test.each([
  [{ category: 'services_hair', price_per_hour: 100_00 }, 'Menu prices'],
  [{ category: 'aircraft_helicopter', pricePerHour: 450_000_00 }, 'from KES 450,000/flight hr'],
  [{ category: 'aircraft_plane', pricePerDay: 450_000_00 }, 'Quote on request'],
  [
    { category: 'stays_apartment', pricePerHour: 2500_00, pricePerDay: 15_000_00 },
    'KES 2,500/hr · KES 15,000/night',
  ],
  [{ category: 'car', price_per_day: 8000_00, pricePerDay: 1_00 }, 'KES 8,000/day'],
  [{ category: 'parking_bay', price_per_hour: 100_00, price_per_day: 0 }, 'KES 100/hr'],
  [{ category: 'sports_pitch' }, ''],
] as const)('%p is priced "%s"', (listing, text) => expect(priceLabel(listing)).toBe(text))

test('aircraft are found under the cars', () => {
  expect(categoryKey('aircraft_helicopter')).toBe('car')
  expect(categoryKey('motorbike')).toBe('car')
  expect(categoryKey('sports_pitch')).toBe('sports')
})
