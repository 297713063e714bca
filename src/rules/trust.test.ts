import {
  applyScoreChange,
  bandForScore,
  ownerScoreVisibility,
  RENTER_DIMENSIONS,
  requiresManualApproval,
  returnPunctualityEvent,
  teamScore,
} from './trust'

test('a band begins at its lowest score', () => {
  expect([1000, 900, 899, 500, 499, 300, 299, 0].map(bandForScore)).toEqual([
    'elite',
    'elite',
    'trusted',
    'neutral',
    'caution',
    'warning',
    'restricted',
    'restricted',
  ])
})

test.each([1001, -1, 500.5, NaN])('%d is no score', (score) => {
  expect(() => bandForScore(score)).toThrow(`score must be an integer 0–1000, got ${score}`)
})

test.each([
  ['caution', 'stays', false],
  ['caution', 'aircraft', true],
  ['warning', 'sports', true],
  ['restricted', 'car', false],
  ['neutral', 'car', false],
] as const)('%s renters of %s wait for approval: %s', (band, group, expected) => {
  expect(requiresManualApproval(band, group)).toBe(expected)
})

test('a score stays within its bounds', () => {
  expect(applyScoreChange(995, 10)).toBe(1000)
  expect(applyScoreChange(5, -20)).toBe(0)
})

test('lateness counts from a quarter of an hour, and more from an hour', () => {
  expect([-5, 14, 15, 59, 60].map(returnPunctualityEvent)).toEqual([
    'onTimeReturn',
    'onTimeReturn',
    'lateReturn15to59',
    'lateReturn15to59',
    'lateReturn60plus',
  ])
})

test('an owner’s score is shown bit by bit as bookings are completed', () => {
  expect([2, 3, 9, 10].map(ownerScoreVisibility)).toEqual(['hidden', 'band', 'band', 'number'])
})

test('a team has the rounded mean of its members’ scores', () => {
  expect(teamScore([501, 502])).toBe(502)
  expect(teamScore([])).toBeNull()
})

test('the dimensions make up the whole score', () => {
  expect(RENTER_DIMENSIONS.reduce((sum, { weight }) => sum + weight, 0)).toBe(100)
})
