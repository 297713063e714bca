import {
  validWellnessAllowances,
  verifiedBusinessRule,
  verifiedBusinessStatus,
  wellnessKindOf,
  wellnessPilotEnd,
  wellnessVenueStatus,
} from './wellness'

test('a plan covers places by their category, and activities by their kind', () => {
  expect(wellnessKindOf({ category: 'sports_gym', adventureKind: 'adventure' })).toBe('fitness')
  expect(wellnessKindOf({ adventureKind: 'adventure' })).toBe('outdoors')
  expect(wellnessKindOf({ adventureKind: 'event' })).toBeNull()
  expect(wellnessKindOf({ category: 'services_hair' })).toBeNull()
  expect(wellnessKindOf({})).toBeNull()
})

test.each([
  [{ fitness: 150_000, outdoors: 10_000_000 }, true],
  [{ fitness: 150_050 }, false],
  [{ fitness: 0 }, false],
  [{ fitness: '150000' }, false],
  [{ fitness: 10_000_100 }, false],
  [{ fitness: 150_000, cinema: 150_000 }, false],
  [{}, false],
  [[150_000], false],
  [null, false],
])('allowances of %j are valid: %s', (value, valid) => {
  expect(validWellnessAllowances(value)).toBe(valid)
})

test.each([
  ['2027-03-20T12:00:00+03:00', 3, '2027-06-01T00:00:00+03:00'],
  // Still December in UTC.
  ['2027-01-01T00:30:00+03:00', 3, '2027-04-01T00:00:00+03:00'],
  ['2027-11-30T12:00:00+03:00', 3, '2028-02-01T00:00:00+03:00'],
  ['2027-03-20T12:00:00+03:00', 0, '2027-03-01T00:00:00+03:00'],
  ['2027-03-20T12:00:00+03:00', -1, '2027-03-01T00:00:00+03:00'],
])('a first plan at %s with %d months free is billed from %s', (first, months, end) => {
  expect(wellnessPilotEnd(new Date(first), months)).toBe(Date.parse(end))
})

test('plans pay a place without its papers until the day that asks for them', () => {
  const from = new Date('2027-03-10T00:00:00+03:00')
  const gym = (now: number, papers: string[] = []) =>
    wellnessVenueStatus('sports_gym', papers, from, now)

  expect(gym(from.getTime() - 1)).toEqual({
    needed: ['business_permit'],
    missing: ['business_permit'],
    verified: false,
    plansPay: true,
    requiredFrom: '2027-03-09T21:00:00.000Z',
  })
  expect(gym(from.getTime())?.plansPay).toBe(false)
  expect(gym(from.getTime(), ['business_permit'])?.plansPay).toBe(true)
  expect(wellnessVenueStatus('sports_gym', [])).toMatchObject({
    plansPay: true,
    requiredFrom: null,
  })
  expect(wellnessVenueStatus('services_massage', ['business_permit'])?.missing).toEqual([
    'therapist_cert',
  ])
  expect(wellnessVenueStatus('venue_hall', [])).toBeNull()
})

test.each([
  ['services_training', { kind: 'docs', docs: ['trainer_cert'] }],
  ['services_chef', { kind: 'docs', docs: ['food_handler_cert'] }],
  ['services_hair', { kind: 'docs', docs: ['business_permit'] }],
  ['venue_hall', { kind: 'docs', docs: ['business_permit'] }],
  ['stays_room', { kind: 'live' }],
  ['aircraft_plane', { kind: 'live' }],
  ['truck', { kind: 'owner_id' }],
] as const)('%s is verified by %j', (subcategory, rule) => {
  expect(verifiedBusinessRule(subcategory)).toEqual(rule)
})

test('a place is verified by its papers, its owner, or being live', () => {
  const verified = (...place: Parameters<typeof verifiedBusinessStatus>) =>
    verifiedBusinessStatus(...place).verified

  expect(verified('stays_room', [], false)).toBe(true)
  expect(verified('car', ['business_permit'], false)).toBe(false)
  expect(verified('car', [], true)).toBe(true)
  expect(verified('venue_hall', ['business_permit'], false)).toBe(true)
  expect(verifiedBusinessStatus('services_massage', ['business_permit'], true)).toEqual({
    verified: false,
    missing: ['therapist_cert'],
    rule: 'docs',
  })
})
