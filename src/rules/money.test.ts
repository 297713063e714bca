import {
  assertCents,
  cardCharged,
  formatKes,
  kes,
  overtimePerMinuteCents,
  roundHalfUpToKes,
  roundingExtra,
} from './money'

test.each([
  [249, 1, 200],
  [250, 1, 300],
  [-250, 1, -200],
  [-149, 1, -100],
  [-50, 1, 0],
  [101_000 * 500, 10_000, 5_100],
])('%d ÷ %d cents is rounded to %d', (numerator, denominator, cents) => {
  expect(roundHalfUpToKes(numerator, denominator)).toBe(cents)
})

test('rounding refuses a divisor of zero', () => {
  expect(() => roundHalfUpToKes(100, 0)).toThrow('denominator must be positive')
})

test.each([
  [5_000, 0],
  [5_001, 4_999],
  [1, 4_999],
  [0, 0],
  [-300, 0],
])('a total of %d cents takes %d more to the next KES 50', (total, extra) => {
  expect(roundingExtra(total)).toBe(extra)
})

test.each([
  [0, 'KES 0'],
  [99_900, 'KES 999'],
  [125_049, 'KES 1,250'],
  [125_050, 'KES 1,251'],
  [123_456_700, 'KES 1,234,567'],
  [-50, 'KES 0'],
  [-12_345_600, 'KES -123,456'],
])('%d cents are shown as %s', (cents, text) => {
  expect(formatKes(cents)).toBe(text)
})

test.each([
  [100_000, 290, 103_000],
  [97_000, 300, 100_000],
  [1, 290, 100],
  [0, 290, 0],
])('%d cents due and a fee of %d bps: the card pays %d', (due, feeBps, charged) => {
  expect(cardCharged(due, feeBps)).toBe(charged)
})

test.each([-1, 2.5, NaN, Infinity, 2 ** 53])('%d is no amount of money', (value) => {
  expect(() => assertCents(value, 'baseCents')).toThrow(
    `baseCents must be a non-negative integer number of cents, got ${value}`,
  )
})

test('a price typed with decimals is refused, not cut', () => {
  expect(() => kes(12.5)).toThrow('kes() expects whole shillings, got 12.5')
  expect(kes(-3)).toBe(-300)
})

test('overtime costs one and a half times the price, in whole shillings a minute', () => {
  expect(overtimePerMinuteCents({ pricePerHourCents: 50_000 })).toBe(1_300)
  expect(overtimePerMinuteCents({ pricePerDayCents: 288_000 })).toBe(300)
  expect(overtimePerMinuteCents({ pricePerHourCents: 100_000, pricePerDayCents: 1 })).toBe(2_500)
  expect(() => overtimePerMinuteCents({})).toThrow('need pricePerHourCents or pricePerDayCents')
})
