import {
  autoEndAt,
  canStillExtend,
  overtimeMinutes,
  overtimeRateForBooking,
  quoteExtension,
  settleOvertime,
} from './overtime'
import { HOUR_MS, MINUTE_MS } from './time'

const rates = { platformFeeBps: 800, protectionFeeBps: 500, riskMultiplierHundredths: 100 }

test('the platform fee of an extension takes the rounding to KES 50', () => {
  const half = { ...rates, minutes: 30, pricing: 'hourly', pricePerHourCents: 100_000 } as const
  expect(quoteExtension(half)).toEqual({
    minutes: 30,
    baseCents: 50_000,
    platformFeeCents: 7_500,
    protectionFeeCents: 2_500,
    totalCents: 60_000,
  })
  expect(quoteExtension({ ...half, baseCents: 80_000 }).baseCents).toBe(80_000)
})

test('a day more costs the day price in whole shillings', () => {
  const day = { ...rates, minutes: 1440, pricing: 'daily', pricePerDayCents: 300_050 } as const
  expect(quoteExtension(day).baseCents).toBe(300_100)
})

test.each([
  [{ minutes: 45, pricing: 'hourly', pricePerHourCents: 1 }, 'extension of 45 min not offered'],
  [{ minutes: 60, pricing: 'daily', pricePerDayCents: 1 }, 'extension of 60 min not offered'],
  [{ minutes: 60, pricing: 'hourly', pricePerHourCents: 0 }, 'need pricePerHourCents'],
  [{ minutes: 1440, pricing: 'daily', pricePerHourCents: 1 }, 'need pricePerDayCents'],
] as const)('%o has no price', (input, message) => {
  expect(() => quoteExtension({ ...rates, ...input })).toThrow(message)
})

test('the overtime rate comes from the listing’s price, else from what was paid', () => {
  const paid = { baseCents: 150_000, durationMs: 90 * MINUTE_MS }
  const prices = { pricePerDayCents: 300_000, pricePerHourCents: 50_000 }
  expect(overtimeRateForBooking({ ...paid, ...prices, pricing: 'daily' })).toBe(300)
  expect(overtimeRateForBooking({ ...paid, ...prices, pricing: 'hourly' })).toBe(1_300)
  expect(overtimeRateForBooking({ ...paid, pricing: 'daily' })).toBe(2_500)
  expect(() => overtimeRateForBooking({ baseCents: 1, durationMs: 0, pricing: 'hourly' })).toThrow(
    'durationMs must be positive',
  )
})

test('what a late end costs and who pays it', () => {
  const end = Date.UTC(2027, 0, 4, 18)
  expect([-60, 59, 61].map((s) => overtimeMinutes(new Date(end), end + s * 1000))).toEqual([
    0, 0, 1,
  ])
  expect(settleOvertime(5_000, 3_000)).toEqual({ fromDepositCents: 3_000, owedCents: 2_000 })
  expect(settleOvertime(5_000, -100)).toEqual({ fromDepositCents: 0, owedCents: 5_000 })
})

test('a session can be extended for half an hour and ends by itself after two', () => {
  const end = Date.UTC(2027, 0, 4, 18)
  expect(canStillExtend(end, end + 30 * MINUTE_MS - 1)).toBe(true)
  expect(canStillExtend(end, end + 30 * MINUTE_MS)).toBe(false)

  const nextBookings = [undefined, end - HOUR_MS, end + HOUR_MS, end + 5 * HOUR_MS]
  expect(nextBookings.map((cutOff) => (autoEndAt(end, cutOff) - end) / HOUR_MS)).toEqual([
    2, 0, 1, 2,
  ])
})
