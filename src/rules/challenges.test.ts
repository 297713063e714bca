import { homeTeamFor, validateSlots } from './challenges'

const MINUTE = 60_000
const HOUR = 60 * MINUTE
const now = Date.parse('2027-03-05T09:00:00Z')
const slot = (leadMs: number, lengthMs: number) => ({
  start: new Date(now + leadMs),
  end: new Date(now + leadMs + lengthMs),
})
const inHours = (hours: number) => slot(hours * HOUR, HOUR)

test.each([
  ['three slots', [3, 4, 5].map(inHours), null],
  ['no slot', [], 'INVALID_SLOTS'],
  ['four slots', [3, 4, 5, 6].map(inHours), 'INVALID_SLOTS'],
  ['one start twice', [inHours(3), slot(3 * HOUR, 2 * HOUR)], 'INVALID_SLOTS'],
  ['30 minutes', [slot(3 * HOUR, 30 * MINUTE)], null],
  ['29 minutes', [slot(3 * HOUR, 29 * MINUTE)], 'INVALID_SLOTS'],
  ['4 hours', [slot(3 * HOUR, 4 * HOUR)], null],
  ['4 hours and a minute', [slot(3 * HOUR, 4 * HOUR + MINUTE)], 'INVALID_SLOTS'],
  ['a start in 2 hours', [slot(2 * HOUR, HOUR)], null],
  ['a start just before', [slot(2 * HOUR - 1, HOUR)], 'INVALID_SLOTS'],
  ['a start in 60 days', [slot(60 * 24 * HOUR, HOUR)], null],
  ['a start just after', [slot(60 * 24 * HOUR + 1, HOUR)], 'INVALID_SLOTS'],
  ['a date that is none', [{ ...inHours(3), end: new Date('soon') }], 'INVALID_SLOTS'],
])('%s', (_, slots, problem) => {
  expect(validateSlots(slots, now)).toBe(problem)
})

test('the challenged team is at home only where it was asked for', () => {
  expect(homeTeamFor('challenged_home', 'lions', 'bulls')).toEqual({ home: 'bulls', away: 'lions' })
  expect(homeTeamFor('neutral', 'lions', 'bulls')).toEqual({ home: 'lions', away: 'bulls' })
})
