import { renterPrice } from './useRenterPrice'

const anyone = renterPrice()

test.each([
  ['a pitch', { category: 'sports_pitch', price_per_hour: 100_000 }, 'KES 1,150/hr'],
  ['a car with its own cover', { category: 'car', pricePerHour: 250_000 }, 'KES 2,900/hr'],
  [
    'both prices',
    { category: 'sports_pitch', price_per_hour: 100_000, price_per_day: 700_000 },
    'KES 1,150/hr · KES 7,850/day',
  ],
  ['a stay', { category: 'stays_house', price_per_day: 700_000 }, 'KES 7,850/night'],
  ['a service, free of fees', { category: 'services_hair', price_from: 150_000 }, 'from KES 1,500'],
  ['an aircraft', { category: 'aircraft_plane' }, 'Quote on request'],
  ['a gym that sells passes only', { category: 'sports_gym', price_per_hour: null }, ''],
] as const)('%s', (_, listing, label) => {
  expect(anyone.label(listing)).toBe(label)
})

test('loyal renters with a good score pay less', () => {
  const listing = { category: 'sports_pitch', price_per_hour: 100_000 } as const
  expect(renterPrice('elite', 'elite').label(listing)).toBe('KES 1,050/hr')
})
