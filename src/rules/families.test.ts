import type { AdventureKind } from './activityTypes'
import {
  activityFamilyGroup,
  ageOn,
  familyLimitProblem,
  familyMonthStart,
  isTeen,
} from './families'

const nairobiTime = (text: string) => new Date(`${text}+03:00`)

test.each([
  ['2010-06-15T00:30:00', '2023-06-14T23:59:00', 12],
  ['2010-06-15T00:30:00', '2023-06-15T00:00:00', 13],
  ['2010-06-15T00:30:00', '2023-07-01T00:00:00', 13],
  ['2012-02-29T12:00:00', '2025-02-28T12:00:00', 12],
  ['2012-02-29T12:00:00', '2025-03-01T00:00:00', 13],
])('born at %s, one is at %s aged %d', (birth, at, age) => {
  expect(ageOn(nairobiTime(birth), nairobiTime(at))).toBe(age)
})

test('a teen has a guardian and isn’t 18 yet', () => {
  const at = nairobiTime('2027-03-10T12:00:00')
  const dateOfBirth = nairobiTime('2009-03-10T00:00:00')
  const aDayYounger = nairobiTime('2009-03-11T00:00:00')

  expect(isTeen({ guardianId: 'u1', dateOfBirth }, at)).toBe(false)
  expect(isTeen({ guardianId: 'u1', dateOfBirth: aDayYounger }, at)).toBe(true)
  expect(isTeen({ guardianId: 'u1', dateOfBirth: null }, at)).toBe(true)
  expect(isTeen({ guardianId: null, dateOfBirth: aDayYounger }, at)).toBe(false)
})

test.each([
  [200_000, 300_000, null],
  [200_001, 300_000, 'over_booking'],
  [150_000, 400_000, 'over_month'],
])('a booking of %d after %d this month gives %s', (amount, spent, problem) => {
  const limits = { bookingLimitCents: 200_000, monthlyLimitCents: 500_000 }
  expect(familyLimitProblem(limits, amount, spent)).toBe(problem)
  expect(
    familyLimitProblem({ bookingLimitCents: null, monthlyLimitCents: null }, amount, spent),
  ).toBeNull()
})

test('a family’s month is Nairobi’s', () => {
  const april = Date.parse('2027-03-31T21:00:00Z')
  expect(familyMonthStart(nairobiTime('2027-04-01T01:00:00'))).toBe(april)
  expect(familyMonthStart(nairobiTime('2027-03-31T23:59:00'))).toBe(
    Date.parse('2027-02-28T21:00:00Z'),
  )
})

test('an activity of a kind that is new to the app counts as an adventure', () => {
  expect(activityFamilyGroup('class')).toBe('classes')
  expect(activityFamilyGroup('event')).toBe('events')
  expect(activityFamilyGroup('retreat' as AdventureKind)).toBe('adventures')
})
