import type { OpeningHours } from './openingHours'
import {
  classPackRefund,
  dayPassHoldsPlace,
  dayPassProblem,
  dayPassWindow,
  isDayPassCategory,
  isMembershipCategory,
  isWholeOpenDay,
  membershipHoldsPlace,
  membershipProblem,
  membershipWindow,
  packLabel,
  packProblem,
  packSavingPercent,
  packSettingsProblem,
  packWindow,
  venueDayPassAllowed,
} from './passes'

const kes = (shillings: number) => shillings * 100
const at = (nairobiTime: string) => Date.parse(`${nairobiTime}:00+03:00`)

/** 06:00 to 22:00, closed on Sundays. 2024-06-03 is a Monday. */
const day = [360, 1320] as const
const gymHours: OpeningHours = { 0: day, 1: day, 2: day, 3: day, 4: day, 5: day, 6: null }

test('what each category sells', () => {
  const tests = {
    isDayPassCategory,
    isMembershipCategory,
    membershipHoldsPlace,
    dayPassHoldsPlace,
    venueDayPassAllowed,
  }
  const categories = ['sports_gym', 'workspace_office', 'parking_bay', 'venue_hall', 'car'] as const
  const sells = categories.map((category) => [
    category,
    ...Object.entries(tests).flatMap(([name, holds]) => (holds(category) ? [name] : [])),
  ])
  const holdsPlace = ['isMembershipCategory', 'membershipHoldsPlace', 'dayPassHoldsPlace']
  expect(sells).toEqual([
    ['sports_gym', 'isDayPassCategory', 'isMembershipCategory'],
    ['workspace_office', ...holdsPlace],
    ['parking_bay', ...holdsPlace],
    ['venue_hall', 'dayPassHoldsPlace', 'venueDayPassAllowed'],
    ['car'],
  ])
  expect(Object.values(tests).some((holds) => holds(undefined) || holds(null))).toBe(false)
})

describe('day passes', () => {
  const request = {
    date: '2024-06-03',
    hours: gymHours,
    now: at('2024-06-03T20:59'),
    sold: 995,
    spots: 5,
    limit: 1000,
  }

  test.each([
    ['an hour before closing', {}, null],
    ['less than an hour before', { now: at('2024-06-03T21:00') }, 'TOO_LATE_TODAY'],
    ['yesterday', { date: '2024-06-01' }, 'TOO_LATE_TODAY'],
    ['a day off', { date: '2024-06-09' }, 'CLOSED_THAT_DAY'],
    ['no such date', { date: '2024-06-31' }, 'INVALID_DATE'],
    ['in 30 days', { date: '2024-07-03' }, null],
    ['in 31 days', { date: '2024-07-04' }, 'TOO_FAR_AHEAD'],
    ['more than are left', { spots: 6 }, 'NOT_ENOUGH_DAY_PASSES'],
    ['none left', { sold: 1000, spots: 1 }, 'DAY_PASSES_SOLD_OUT'],
  ])('%s', (_, change, problem) => {
    expect(dayPassProblem({ ...request, ...change })).toBe(problem)
  })

  test('last from opening to closing', () => {
    const [opens, closes] = [at('2024-06-03T06:00'), at('2024-06-03T22:00')]
    const window = { start: new Date(opens), end: new Date(closes) }
    expect(dayPassWindow('2024-06-03', gymHours)).toEqual(window)
    expect(isWholeOpenDay(opens, closes, gymHours)).toBe(true)
    expect(isWholeOpenDay(opens, at('2024-06-03T21:00'), gymHours)).toBe(false)
    expect(isWholeOpenDay(at('2024-06-03T00:00'), at('2024-06-04T00:00'), null)).toBe(true)
  })
})

describe('memberships and packs', () => {
  const now = at('2024-06-03T23:59')

  test.each([
    ['today', '2024-06-03', null],
    ['yesterday', '2024-06-02', 'DATE_IN_PAST'],
    ['in 30 days', '2024-07-03', null],
    ['in 32 days', '2024-07-05', 'TOO_FAR_AHEAD'],
    ['no such date', '2024-06-31', 'INVALID_DATE'],
  ])('starting %s', (_, date, problem) => {
    expect(membershipProblem({ date, now, taken: 0, spots: 1, limit: 10 })).toBe(problem)
    expect(packProblem({ date, days: 30, now })).toBe(problem)
  })

  test('as many members as there is room for', () => {
    const request = { date: '2024-06-04', now, limit: 10 }
    expect(membershipProblem({ ...request, taken: 9, spots: 1 })).toBeNull()
    expect(membershipProblem({ ...request, taken: 9, spots: 2 })).toBe('MEMBERSHIPS_FULL')
  })

  test('last whole days from midnight', () => {
    const start = new Date(at('2024-06-03T00:00'))
    expect(membershipWindow('2024-06-03')).toEqual({ start, end: new Date(at('2024-07-03T00:00')) })
    expect(packWindow('2024-06-03', 7)).toEqual({ start, end: new Date(at('2024-06-10T00:00')) })
    expect(packWindow('2024-06-03', 0)).toBeNull()
    expect(packWindow('2024-06-03', 7.5)).toBeNull()
  })
})

test.each([
  ['no pack', { count: null }, null],
  ['only a price', { priceCents: 100 }, 'PACK_INCOMPLETE'],
  ['the smallest', { count: 2, validDays: 7, priceCents: 100 }, null],
  ['one visit', { count: 1, validDays: 7, priceCents: 100 }, 'PACK_COUNT_INVALID'],
  ['51 visits', { count: 51, validDays: 7, priceCents: 100 }, 'PACK_COUNT_INVALID'],
  ['6 days', { count: 2, validDays: 6, priceCents: 100 }, 'PACK_DAYS_INVALID'],
  ['99 cents', { count: 2, validDays: 7, priceCents: 99 }, 'PACK_PRICE_INVALID'],
])('pack settings: %s', (_, settings, problem) => {
  expect(packSettingsProblem(settings)).toBe(problem)
})

test('what a pack says, saves and gives back', () => {
  expect(packLabel(1, 30, 'visit')).toBe('1 visit · use within 30 days')
  expect(packLabel(8, 60, 'class')).toBe('8 classes · use within 60 days')

  expect(packSavingPercent(9000, 10, 1000)).toBe(10)
  // 29 %, less what floating point loses.
  expect(packSavingPercent(71, 1, 100)).toBe(28)
  expect(packSavingPercent(11_000, 10, 1000)).toBe(0)
  expect(packSavingPercent(9000, 10, null)).toBe(0)

  expect(classPackRefund(kes(1000), 10, 3)).toBe(kes(700))
  expect(classPackRefund(kes(1000), 3, 1)).toBe(kes(666))
  expect(classPackRefund(kes(1000), 10, 11)).toBe(0)
})
