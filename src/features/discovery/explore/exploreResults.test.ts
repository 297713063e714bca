import type { PlaceItem } from '@/entities/listing/usePlaceCard'
import { renterPrice } from '@/entities/listing/useRenterPrice'
import type { ListingCategory } from '@/rules'

import { exploreSections, sortPlaces } from './exploreResults'
import { matchesFilters, NO_FILTERS, type ListingFilters } from './listingFilters'

const place = (id: string, about: Partial<PlaceItem> = {}): PlaceItem => ({
  id,
  title: id,
  category: 'sports_pitch',
  latitude: -1.28,
  longitude: 36.8,
  distance_m: 500,
  review_count: 0,
  ...about,
})
const ids = (places: readonly PlaceItem[]) => places.map(({ id }) => id).join(' ')
const shillings = (amount: number) => amount * 100

describe('sorted by price', () => {
  const car = (id: string, hour: number, day: number, distance_m = 500) =>
    place(id, {
      category: 'car',
      price_per_hour: shillings(hour),
      price_per_day: shillings(day),
      distance_m,
    })

  test('cars go by the day, and an hour’s price is no bargain', () => {
    const cars = [car('hourly', 400, 0), car('dear', 500, 8000), car('cheap', 900, 3000)]
    expect(ids(sortPlaces(cars, 'price', 'car'))).toBe('cheap dear hourly')
  })

  test('services go by their menu, unpriced ones last, the nearer of two equals first', () => {
    const from = (id: string, price_from: number, distance_m = 500) =>
      place(id, { category: 'services_hair', price_from, distance_m })
    const services = [from('open', 0), from('far', 900, 800), from('near', 900), from('low', 700)]
    expect(ids(sortPlaces(services, 'price', 'services'))).toBe('low near far open')
  })
})

test('sorted by rating, more reviews count, and the unrated come last', () => {
  const places = [
    place('new'),
    place('few', { rating: 4.8, review_count: 2 }),
    place('good', { rating: 4.5, review_count: 90 }),
    place('many', { rating: 4.8, review_count: 40 }),
  ]
  expect(ids(sortPlaces(places, 'rating', 'sports'))).toBe('many few good new')
})

test('sections leave out empty kinds and put the best offer first', () => {
  const places = [
    place('pitch', { offer_percent: 10 }),
    place('pool', { category: 'sports_pool', offer_percent: 25 }),
    place('second pitch'),
  ]
  const sections = exploreSections(places, [], 'sports')
  expect(sections.map(({ title, places: shown }) => `${title}: ${ids(shown)}`)).toEqual([
    '🏷️ Offers near you: pool pitch',
    'Pitch: pitch second pitch',
    'Pool: pool',
  ])
})

describe('filters', () => {
  const passes = (
    listing: PlaceItem,
    filters: Partial<ListingFilters>,
    tab: 'sports' | 'car' | 'services',
  ) => matchesFilters(listing, { ...NO_FILTERS, ...filters }, renterPrice().allIn, tab)
  const priced = (category: ListingCategory, prices: Partial<PlaceItem>) =>
    place('x', { category, ...prices })

  test.each([
    // With fees and rounding, KES 890 comes to KES 1,000.
    [
      'at the cap',
      'sports',
      priced('sports_pitch', { price_per_hour: shillings(890) }),
      1000,
      true,
    ],
    [
      'above it with fees',
      'sports',
      priced('sports_pitch', { price_per_hour: shillings(950) }),
      1000,
      false,
    ],
    [
      'a car by the day',
      'car',
      priced('car', { price_per_hour: shillings(500), price_per_day: shillings(4000) }),
      3000,
      false,
    ],
    [
      'a car by the hour only',
      'car',
      priced('car', { price_per_hour: shillings(500) }),
      3000,
      true,
    ],
    [
      'a menu price, free of fees',
      'services',
      priced('services_hair', { price_from: shillings(1000) }),
      1000,
      true,
    ],
    ['without a price', 'sports', place('passes only'), 1000, true],
  ] as const)('%s', (_, tab, listing, maxKes, expected) => {
    expect(passes(listing, { maxKes }, tab)).toBe(expected)
  })

  test('an unrated place has no 4 stars, and 0 % is no offer', () => {
    expect(passes(place('new'), { minRating: 4 }, 'sports')).toBe(false)
    expect(passes(place('none', { offer_percent: 0 }), { offers: true }, 'sports')).toBe(false)
  })
})
