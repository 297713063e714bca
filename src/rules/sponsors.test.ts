import { shareRefund, sponsorAmountError, sponsorHoldUntil, sponsorLink } from './sponsors'
import { HOUR_MS } from './time'

test('a slot is held for six hours, and not within two hours of the start', () => {
  const now = Date.UTC(2027, 2, 1, 12)
  const inHours = (hours: number) => now + hours * HOUR_MS

  expect(sponsorHoldUntil(now, inHours(48))).toBe(inHours(6))
  expect(sponsorHoldUntil(new Date(now), new Date(inHours(3)), null)).toBe(inHours(1))
  expect(sponsorHoldUntil(now, inHours(2), inHours(1))).toBeNull()
  expect(sponsorHoldUntil(now, inHours(3), inHours(2))).toBe(inHours(2))
})

test.each([
  [4_000, 4_000, null],
  [10_000, 80_000, null],
  [5_000, 80_000, 'BELOW_SPONSOR_MINIMUM'],
  [5_000, 4_000, 'MORE_THAN_LEFT'],
  [5_000, 0, 'ALREADY_PAID'],
  [150, 0, 'WHOLE_SHILLINGS_ONLY'],
  [0, 4_000, 'WHOLE_SHILLINGS_ONLY'],
  [NaN, 4_000, 'WHOLE_SHILLINGS_ONLY'],
])('paying %d cents of %d gives %s', (amount, left, problem) => {
  expect(sponsorAmountError(amount, left)).toBe(problem)
})

test('a sponsor link stands under the web origin', () => {
  expect(sponsorLink('https://zuvo.example/', 'ABCD2345')).toBe('https://zuvo.example/pay/ABCD2345')
})

describe('a refund', () => {
  test.each([
    [35_000, [30_000, 20_000, 10_000], [17_500, 11_700, 5_800]],
    [35_050, [30_000, 20_000, 10_000], [17_550, 11_700, 5_800]],
    [10_000, [5_000, 5_000, 5_000], [3_400, 3_300, 3_300]],
    [90_000, [30_000, 20_050], [30_000, 20_050]],
    [90_000, [30_000], [30_000]],
    [0, [30_000, 20_000], [0, 0]],
    [10_000, [], []],
    // Small payments leave no room for whole shillings.
    [150, [50, 50, 50], [50, 50, 50]],
    [240, [50, 150, 50], [50, 150, 40]],
  ])('of %d for payments of %j is shared as %j', (refund, paid, shares) => {
    expect(shareRefund(refund, paid)).toEqual(shares)
  })

  test('is given out whole, and gives nobody more than they paid', () => {
    for (let seed = 1; seed <= 300; seed++) {
      const paid = [7, 31, 113, 541].map((step) => (seed * step * 37) % 1_999)
      const total = paid.reduce((sum, cents) => sum + cents, 0)
      const refund = (seed * 7_919) % (total + 1)

      const shares = shareRefund(refund, paid)
      expect(shares.reduce((sum, cents) => sum + cents, 0)).toBe(refund)
      expect(shares.every((cents, payer) => cents >= 0 && cents <= (paid[payer] ?? 0))).toBe(true)
    }
  })
})
