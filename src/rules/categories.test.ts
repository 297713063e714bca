import {
  groupOf,
  isEnquiryCategory,
  type ListingCategory,
  renterKycRequired,
  subcategoriesOf,
} from './categories'

test.each([
  ['truck', 'car'],
  ['venue_church_hall', 'venue'],
  ['stays_studio', 'stays'],
  // Keys that a newer server may send.
  ['boat', 'car'],
  ['sports', 'car'],
  ['sports_track', 'sports'],
])('%s belongs to %s', (category, group) => {
  expect(groupOf(category as ListingCategory)).toBe(group)
})

test('the car tab shows aircraft after the vehicles', () => {
  expect(subcategoriesOf('car')).toEqual([
    'car',
    'motorbike',
    'van',
    'truck',
    'aircraft_plane',
    'aircraft_helicopter',
  ])
  expect(subcategoriesOf('aircraft')).toEqual(['aircraft_plane', 'aircraft_helicopter'])
  expect(subcategoriesOf('stays')).toHaveLength(5)
})

test('a category follows the rules of its group', () => {
  expect(isEnquiryCategory('venue_garden')).toBe(true)
  expect(isEnquiryCategory('stays_house')).toBe(false)
  expect(renterKycRequired('motorbike')).toBe(true)
  expect(renterKycRequired('sports_gym')).toBe(false)
})
