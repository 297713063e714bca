import {
  companyAllows,
  companyCan,
  companyFeeDiscount,
  companyRateDiscount,
  companySpendProblem,
  effectiveLimit,
  invoicePeriodOf,
  projectedTopUpCents,
  projectMonthSpend,
  splitCompanyPayment,
} from './companies'

test('everyone books, finance handles money, admins do the rest', () => {
  const rights = (['admin', 'finance', 'booker'] as const).map((role) =>
    ['book', 'money', 'people'].filter((action) => companyCan(role, action)),
  )
  expect(rights).toEqual([['book', 'money', 'people'], ['book', 'money'], ['book']])
})

test('a limit of 0 is a limit, and one of their own comes before the company’s', () => {
  expect(effectiveLimit(0, 500_000)).toBe(0)
  expect(effectiveLimit(null, 500_000)).toBe(500_000)
  expect(effectiveLimit(null, null)).toBeNull()
})

test.each([
  [{ amountCents: 200_000 }, null],
  [{ amountCents: 200_001 }, 'OVER_BOOKING_LIMIT'],
  [{ amountCents: 100_000, spentThisMonthCents: 900_000 }, null],
  [{ amountCents: 100_001, spentThisMonthCents: 900_000 }, 'OVER_MONTHLY_LIMIT'],
  [{ amountCents: 100_000, walletCents: 99_999 }, 'COMPANY_WALLET_LOW'],
  [{ amountCents: 300_000, bookingLimitCents: null }, null],
  [{ amountCents: 900_000, bookingLimitCents: null, monthlyLimitCents: null }, null],
])('paying with the company: %j gives %s', (spend, problem) => {
  const limits = { bookingLimitCents: 200_000, monthlyLimitCents: 1_000_000 }
  const state = { spentThisMonthCents: 0, walletCents: 900_000 }
  expect(companySpendProblem({ ...limits, ...state, ...spend })).toBe(problem)
})

test('a company that chose no kinds allows them all', () => {
  expect(companyAllows([], 'stays')).toBe(true)
  expect(companyAllows(['car'], 'stays')).toBe(false)
})

test('discounts are rounded down to whole shillings and keep to their bounds', () => {
  expect(companyFeeDiscount(12_345)).toBe(600)
  expect(companyFeeDiscount(100_000, 9_000)).toBe(50_000)
  expect(companyFeeDiscount(100_000, -100)).toBe(0)
  expect(companyFeeDiscount(-100_000)).toBe(0)
  expect(companyRateDiscount(123_456, 1_000)).toBe(12_300)
  expect(companyRateDiscount(123_456, 1_000, 5_000)).toBe(7_300)
  expect(companyRateDiscount(123_456, 1_000, 15_000)).toBe(0)
})

test('the invoice takes what the wallet can’t pay', () => {
  expect(splitCompanyPayment(500_000, 200_000)).toEqual({
    walletCents: 200_000,
    invoiceCents: 300_000,
  })
  expect(splitCompanyPayment(500_000, -100)).toEqual({ walletCents: 0, invoiceCents: 500_000 })
  expect(splitCompanyPayment(500_000, 600_000)).toEqual({ walletCents: 500_000, invoiceCents: 0 })
})

test.each([
  ['2025-01-15T23:59:59+03:00', '2025-01-A', '2025-01-16T00:00:00+03:00'],
  ['2025-01-16T00:00:59+03:00', '2025-01-B', '2025-02-01T00:00:00+03:00'],
  ['2025-03-01T01:00:00+03:00', '2025-03-A', '2025-03-16T00:00:00+03:00'],
  ['2025-12-20T12:00:00+03:00', '2025-12-B', '2026-01-01T00:00:00+03:00'],
])('%s is invoiced in %s', (at, key, end) => {
  expect(invoicePeriodOf(new Date(at))).toEqual({ key, endsAt: Date.parse(end) })
})

describe('the projection of a month', () => {
  test('blends its pace with the last three months that had any spend', () => {
    const pastMonthsCents = [0, 200_000, 250_000, 400_000, 350_000]
    expect(
      projectMonthSpend({ day: 10, daysInMonth: 30, spentCents: 100_000, pastMonthsCents }),
    ).toEqual({
      paceCents: 300_000,
      averageCents: 333_333,
      projectedCents: 322_222,
      remainingCents: 222_222,
    })
  })

  test('works before the first day, without history, and after a costly start', () => {
    const month = { day: 0, daysInMonth: 31, spentCents: 0, pastMonthsCents: [300_000] }
    expect(projectMonthSpend(month).projectedCents).toBe(290_323)
    expect(
      projectMonthSpend({ ...month, day: 10, spentCents: 100_000, pastMonthsCents: [0] }),
    ).toMatchObject({ projectedCents: 310_000, averageCents: null })
    expect(
      projectMonthSpend({ ...month, day: 2, spentCents: 900_000, pastMonthsCents: [100] }),
    ).toMatchObject({ projectedCents: 900_094, remainingCents: 94 })
  })

  test('asks for the top-up that the wallet lacks', () => {
    expect(projectedTopUpCents(300_000, 100_000)).toBe(200_000)
    expect(projectedTopUpCents(300_000, -100_000)).toBe(300_000)
    expect(projectedTopUpCents(300_000, 400_000)).toBe(0)
  })
})
