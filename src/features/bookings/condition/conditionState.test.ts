import type { BookingStatus } from '@/core/api/records/booking'
import type { ConditionRecord } from '@/core/api/records/condition'

import { mayRelease, nextStep } from './conditionState'

type Ai = NonNullable<ConditionRecord['ai']>

const record = (signed: boolean, ai: Partial<Ai> | null = null) =>
  ({ signed, ai }) as ConditionRecord
const [taken, signed] = [record(false), record(true)]

test.each<
  [ConditionRecord | null, ConditionRecord | null, BookingStatus, ReturnType<typeof nextStep>]
>([
  [null, null, 'active', { type: 'checkout', taken: false }],
  [taken, null, 'active', { type: 'checkout', taken: true }],
  [taken, null, 'completed', { type: 'return', taken: false }],
  [signed, null, 'confirmed', null],
  [signed, null, 'active', { type: 'return', taken: false }],
  [signed, taken, 'completed', { type: 'return', taken: true }],
  [signed, signed, 'completed', null],
  [taken, null, 'disputed', { type: 'return', taken: false }],
])('after %j and %j of a booking that is %s comes %j', (checkout, returned, status, step) => {
  expect(nextStep({ checkout, return: returned }, status)).toEqual(step)
})

test('money is released early once the return is signed, unless it shows damage', () => {
  const over = { status: 'completed', fundsReleasedAt: null } as const
  const may = (
    returned: ConditionRecord | null,
    booking: Parameters<typeof mayRelease>[1] = over,
  ) => mayRelease({ checkout: signed, return: returned }, booking)
  expect(may(record(true, { status: 'pending', damageSuspected: false }))).toBe(true)
  expect(may(record(true, { status: 'done', damageSuspected: true }))).toBe(false)
  expect(may(taken)).toBe(false)
  expect(may(signed, { ...over, fundsReleasedAt: '2027-01-12T10:00:00Z' })).toBe(false)
  expect(may(signed, { ...over, status: 'active' })).toBe(false)
})
