import {
  closedIntervals,
  isOpenAt,
  isOpenThrough,
  openIntervals,
  validateOpeningHours,
  type OpeningHours,
} from './openingHours'

const at = (nairobiTime: string) => Date.parse(`${nairobiTime}:00+03:00`)
const span = (start: string, end: string) => ({ start: at(start), end: at(end) })

const shut = { 0: null, 1: null, 2: null, 3: null, 4: null, 5: null, 6: null }
/** Monday evening into Tuesday morning, and Saturday. 2024-06-03 is a Monday. */
const club: OpeningHours = { ...shut, 0: [480, 1440], 1: [0, 600], 5: [600, 1200] }

test('hours that meet at midnight are one interval, cut to what was asked', () => {
  const week = [at('2024-06-03T00:00'), at('2024-06-10T00:00')] as const
  expect(openIntervals(club, ...week)).toEqual([
    span('2024-06-03T08:00', '2024-06-04T10:00'),
    span('2024-06-08T10:00', '2024-06-08T20:00'),
  ])
  expect(closedIntervals(club, ...week)).toEqual([
    span('2024-06-03T00:00', '2024-06-03T08:00'),
    span('2024-06-04T10:00', '2024-06-08T10:00'),
    span('2024-06-08T20:00', '2024-06-10T00:00'),
  ])
  expect(openIntervals(club, at('2024-06-03T23:00'), at('2024-06-04T01:00'))).toEqual([
    span('2024-06-03T23:00', '2024-06-04T01:00'),
  ])
  expect(openIntervals(club, at('2024-06-04T10:00'), at('2024-06-05T00:00'))).toEqual([])
})

test('a booking must end by closing time, a visitor may come at closing time', () => {
  const through = (start: string, end: string) =>
    isOpenThrough(club, new Date(at(start)), new Date(at(end)))
  expect(through('2024-06-03T21:00', '2024-06-04T10:00')).toBe(true)
  expect(through('2024-06-03T21:00', '2024-06-04T10:01')).toBe(false)
  expect(through('2024-06-04T09:00', '2024-06-08T11:00')).toBe(false)
  expect(through('2024-06-04T09:00', '2024-06-04T09:00')).toBe(false)

  expect(isOpenAt(club, at('2024-06-04T10:00') + 59_000)).toBe(true)
  expect(isOpenAt(club, at('2024-06-04T10:01'))).toBe(false)
  expect(isOpenAt(club, at('2024-06-05T09:00'))).toBe(false)
})

test('without opening hours a place is always open', () => {
  const { start, end } = span('2024-06-03T23:00', '2024-06-05T01:00')
  expect(openIntervals(null, start, end)).toEqual([{ start, end }])
  expect(closedIntervals(null, start, end)).toEqual([])
  expect(isOpenThrough(null, start, end) && isOpenAt(null, start)).toBe(true)
})

test.each<[string, unknown, boolean]>([
  [
    'all day, every day',
    Object.fromEntries(Object.keys(shut).map((day) => [day, [0, 1440]])),
    true,
  ],
  ['shut all week', shut, true],
  ['no record', null, false],
  ['a list of seven days', Array(7).fill([0, 1440]), false],
  ['a missing day', { ...shut, 6: undefined }, false],
  ['an eighth day', { ...shut, 7: null }, false],
  ['no time between opening and closing', { ...shut, 0: [600, 600] }, false],
  ['a quarter past', { ...shut, 0: [615, 900] }, false],
  ['past midnight', { ...shut, 0: [1200, 1470] }, false],
  ['three numbers', { ...shut, 0: [600, 900, 930] }, false],
  ['texts', { ...shut, 0: ['600', '900'] }, false],
])('opening hours: %s', (_, hours, valid) => {
  expect(validateOpeningHours(hours)).toBe(valid ? null : 'HOURS_INVALID')
})
