import { kes } from './money'
import { raisesPrice } from './priceRises'

test.each([
  [true, 'a dearer hour', {}, { pricePerHour: kes(1600) }],
  [true, 'a dearer month of a paused place', { status: 'paused' }, { pricePerMonth: kes(9000) }],
  [false, 'a cheaper hour', {}, { pricePerHour: kes(1400) }],
  [false, 'a price that is new', {}, { pricePerDay: kes(9000) }],
  [false, 'a place nobody could book yet', { status: 'rejected' }, { pricePerHour: kes(1600) }],
  [false, 'a place without offers', { category: 'venue_hall' }, { pricePerHour: kes(1600) }],
] as const)('raises a price, %s: %s', (isRaise, _, change, after) => {
  const place = { category: 'workspace_office', status: 'active' } as const
  const prices = { pricePerHour: kes(1500), pricePerDay: null, pricePerMonth: kes(8000) }
  expect(raisesPrice({ ...place, ...prices, ...change }, { ...prices, ...after })).toBe(isRaise)
})
