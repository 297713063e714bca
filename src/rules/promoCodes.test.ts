/*
 * Checks how a typed code is cleaned up, which single reason a refused code gets, and from which
 * grants credit is drawn. The moments are days of March 2027 at midnight UTC, so limits can fall
 * exactly on the moment they are compared with. The current time is passed in, so results don't
 * depend on the clock.
 */
import { creditLeft, creditSummary, normalizePromoCode, promoProblem } from './promoCodes'

const march = (day: number) => new Date(Date.UTC(2027, 2, day))

test.each([
  ['save-20 now', 'SAVE20NOW'],
  ['ab1', null],
  ['a'.repeat(20), 'A'.repeat(20)],
  ['a'.repeat(21), null],
  [null, null],
])('the promo code %j is read as %j', (typed, code) => {
  expect(normalizePromoCode(typed)).toBe(code)
})

test.each([
  [{}, null],
  [{ found: false }, 'PROMO_CODE_INVALID'],
  [{ active: false, alreadyRedeemed: true }, 'PROMO_CODE_INVALID'],
  [{ redeemBy: march(5) }, 'PROMO_ENDED'],
  [{ redeemBy: march(6) }, null],
  [{ alreadyRedeemed: true, redemptions: 100 }, 'PROMO_ALREADY_USED'],
  [{ redemptions: 100 }, 'PROMO_USED_UP'],
  [{ redemptions: 100, maxRedemptions: null }, null],
  [{ paidBookings: 1 }, null],
  [{ paidBookings: 1, newCustomersOnly: true }, 'PROMO_NEW_CUSTOMERS_ONLY'],
])('a promo code with %j gives %s', (facts, problem) => {
  // A code that passes with one redemption left, 99 of 100. A row replaces only the facts it
  // names, so a row with two faults shows which is reported first. With `now` on the 5th,
  // `redeemBy` the 5th has already ended.
  const promo = {
    found: true,
    active: true,
    redeemBy: null,
    now: march(5),
    alreadyRedeemed: false,
    maxRedemptions: 100,
    redemptions: 99,
    newCustomersOnly: false,
    paidBookings: 0,
  }
  expect(promoProblem({ ...promo, ...facts })).toBe(problem)
})

describe('credit', () => {
  const lasting = { amountCents: 50_000, createdAt: march(1), expiresAt: null }
  const expiring = { amountCents: 50_000, createdAt: march(2), expiresAt: march(10) }

  test('is spent soonest-expiring first', () => {
    const uses = [{ at: march(5), cents: 70_000 }]
    expect(creditLeft([lasting, expiring], uses, march(6))).toEqual([
      { grant: expiring, leftCents: 0 },
      { grant: lasting, leftCents: 30_000 },
    ])
    // By the 11th the expiring grant is gone, but the use on the 5th was charged to it first, so
    // `lasting` still has 30,000.
    expect(creditSummary([lasting, expiring], uses, march(11))).toEqual({
      availableCents: 30_000,
      nextExpiry: null,
      expiringCents: 0,
    })
  })

  test('names what expires next, and nothing of what has expired', () => {
    const alsoExpiring = { ...expiring, amountCents: 10_000 }
    const grants = [lasting, expiring, alsoExpiring]
    expect(creditSummary(grants, [], march(9))).toEqual({
      availableCents: 110_000,
      nextExpiry: march(10).getTime(),
      expiringCents: 60_000,
    })
    expect(creditSummary(grants, [], march(10)).availableCents).toBe(50_000)
  })

  test('draws on what was live at the moment of a use, then on the rest', () => {
    // Expires sooner, so it comes first in the result, yet it didn't exist at the use on the 3rd:
    // `lasting` pays first, and of 60,000 only 10,000 falls to this one.
    const later = { amountCents: 50_000, createdAt: march(4), expiresAt: march(9) }
    const left = (cents: number) =>
      creditLeft([lasting, later], [{ at: march(3), cents }], march(5)).map(
        ({ leftCents }) => leftCents,
      )
    expect(left(40_000)).toEqual([50_000, 10_000])
    expect(left(60_000)).toEqual([40_000, 0])
    expect(left(999_000)).toEqual([0, 0])
  })
})
