import { listingId } from '@sandbox/listings/place'
import { createSandbox } from '@sandbox/sandbox'

import type { Stay } from './nights'
import { rulesOf, stayFacts, termsOf } from './stayFacts'

const flat = createSandbox().world.listings.get(listingId('riverside-flat'))!.stay!
const stay = (differences: Partial<Stay>): Stay => ({ ...flat, ...differences })

test.each<[string, Partial<Stay>]>([
  ['2 bedrooms · 2 beds · 1 bath · up to 4 guests', {}],
  ['Studio · 1 bed · 1 bath · up to 2 guests', { bedrooms: 0, beds: 1, maxGuests: 2 }],
  [
    'Private room · host lives here · 1 bed · shared bathroom · up to 1 guest',
    { privateBathroom: false, beds: 1, maxGuests: 1 },
  ],
])('%s', (words, differences) => {
  expect(stayFacts(stay(differences))).toBe(words)
})

test('the terms name only what there is', () => {
  expect(termsOf(stay({ monthlyDiscountBps: 1250 }))).toEqual([
    'Check-in after 2 pm · check-out by 10 am · 2-night minimum',
    'Cleaning fee KES 1,000 per stay',
    'Price is for 2 guests; KES 500 per extra guest per night',
    '10% off 7+ nights · 12.5% off 28 nights',
  ])
  const plain = stay({
    minNights: 1,
    baseGuests: 4,
    cleaningFeeCents: null,
    weeklyDiscountBps: null,
    monthlyDiscountBps: 0,
  })
  expect(termsOf(plain)).toEqual(['Check-in after 2 pm · check-out by 10 am'])
})

test('a safety item that this app doesn’t know keeps its name', () => {
  const safety = ['first_aid', 'panic_button'] as Stay['safety']
  expect(rulesOf(stay({ safety })).at(-1)).toBe('Safety: First-aid kit · panic_button')
})
