import { cleanInterests, interestFor, interestTargets, INTEREST_KEYS, INTERESTS } from './interests'

test('keeps 12 known picks, in the catalogue’s order', () => {
  const typed = [...INTEREST_KEYS.slice(0, 14)].reverse()
  expect(cleanInterests(['knitting', 'gym', ...typed])).toEqual(INTEREST_KEYS.slice(0, 12))
})

test('looks for everything the picks stand for, once, adventures before classes before events', () => {
  expect(interestTargets(['cycling', 'gym', 'knitting'])).toEqual({
    listings: ['sports_gym', 'services_training'],
    activityTypes: ['fitness', 'boxing', 'spin', 'cycling'],
  })
  expect(interestTargets(['swimming', 'music']).activityTypes).toEqual([
    'water',
    'swimming',
    'music',
    'concert',
    'festival',
  ])
})

test('names the first picked interest that covers an item', () => {
  const covers = (keys: string[], item: Parameters<typeof interestFor>[1]) =>
    interestFor(keys, item)?.key
  expect(covers(['cycling', 'gym'], { activityType: 'spin' })).toBe('gym')
  expect(covers(['cycling'], { activityType: 'spin' })).toBe('cycling')
  expect(covers(['football', 'hosting'], { category: 'services_chef' })).toBe('hosting')
  expect(interestFor(['cycling'], { category: 'sports_gym' })).toBeNull()
  expect(interestFor(['cycling'], {})).toBeNull()
})

test('draws the pictures that need more than one code point', () => {
  const codePoints = (key: string) =>
    [...(INTERESTS.find((interest) => interest.key === key)?.icon ?? '')].map((character) =>
      character.codePointAt(0)?.toString(16),
    )
  expect(codePoints('gym')).toEqual(['1f3cb', 'fe0f'])
  expect(codePoints('family')).toEqual(['1f468', '200d', '1f469', '200d', '1f467'])
})
