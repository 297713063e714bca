import {
  type CancellationPolicy,
  cancellationOutcome,
  freeCancellationUntil,
  refundSchedule,
} from './cancellation'
import { HOUR_MS } from './time'

const start = Date.UTC(2027, 2, 10, 15)
const hoursBefore = (hours: number) => start - hours * HOUR_MS

const paid = {
  start,
  baseCents: 100_000,
  feesCents: 12_000,
  depositCents: 50_000,
  cleaningCents: 8_000,
}
const cancelled = (policy: CancellationPolicy, hours: number) =>
  cancellationOutcome({ ...paid, by: 'renter', policy, now: hoursBefore(hours) })

test.each<[CancellationPolicy, number, number, boolean]>([
  ['flexible', 24, 100, false],
  ['standard', 30, 70, false],
  ['standard', 23 + 59 / 60, 0, true],
  ['strict', 48, 50, false],
  ['stay_moderate', -1, 50, true],
  ['service_flexible', 2, 100, true],
])('%s, %d hours before: %d %%, late: %s', (policy, hours, refundPercent, lateCancellation) => {
  const outcome = cancelled(policy, hours)
  expect(outcome).toEqual({
    refundPercent,
    renterRefundCents: refundPercent * 1_000 + paid.depositCents + paid.cleaningCents,
    ownerKeepsCents: 100_000 - refundPercent * 1_000,
    platformKeepsCents: paid.feesCents,
    lateCancellation,
  })
})

test('a partial refund is rounded down to whole shillings, and no cent is lost', () => {
  const outcome = cancellationOutcome({
    by: 'renter',
    policy: 'standard',
    start,
    now: new Date(hoursBefore(30)),
    baseCents: 12_345,
    feesCents: 0,
    depositCents: 0,
  })
  expect(outcome).toMatchObject({ renterRefundCents: 8_600, ownerKeepsCents: 3_745 })
})

test('when the owner cancels everything comes back', () => {
  const outcome = cancellationOutcome({ ...paid, by: 'owner', policy: 'strict', now: start })
  expect(outcome).toEqual({
    refundPercent: 100,
    renterRefundCents: 170_000,
    ownerKeepsCents: 0,
    platformKeepsCents: 0,
    lateCancellation: false,
  })
})

test('the schedule lays the steps out up to the start', () => {
  expect(refundSchedule('standard', new Date(start), hoursBefore(30))).toEqual([
    { from: null, until: hoursBefore(48), percent: 100, past: true, current: false },
    { from: hoursBefore(48), until: hoursBefore(24), percent: 70, past: false, current: true },
    { from: hoursBefore(24), until: start, percent: 0, past: false, current: false },
  ])
  expect(freeCancellationUntil('standard', start)).toBe(hoursBefore(48))
})

test.each([
  ['before all steps', 100, 0],
  ['at the moment of a step the next row counts', 24, 1],
  ['after the start none does', 0, -1],
])('%s', (_, hours, currentRow) => {
  const rows = refundSchedule('flexible', start, hoursBefore(hours))
  expect(rows.findIndex((row) => row.current)).toBe(currentRow)
  expect(rows.filter((row) => row.current).length).toBe(currentRow < 0 ? 0 : 1)
})
