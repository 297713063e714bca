/**
 * Money is a whole number of Kenyan cents; rates are basis points (10,000 = 100 %).
 * Every fee, price and payout is rounded to whole shillings, and a renter's total is then
 * rounded up to KES 50.
 */

export const CENTS_PER_KES = 100
export const TOTAL_ROUNDING_KES = 50

export function kes(shillings: number): number {
  if (!Number.isInteger(shillings)) {
    throw new Error(`kes() expects whole shillings, got ${shillings}`)
  }
  return shillings * CENTS_PER_KES
}

export const toKes = (cents: number): number => cents / CENTS_PER_KES

export function assertCents(value: number, label = 'amount'): void {
  if (!Number.isSafeInteger(value) || value < 0) {
    throw new Error(`${label} must be a non-negative integer number of cents, got ${value}`)
  }
}

/**
 * numerator ÷ denominator cents, rounded to whole shillings, halves upward. Pass the product
 * and its divisor, so that only the result is rounded: 5 % of KES 1,010 is
 * `roundHalfUpToKes(101_000 * 500, 10_000)`, KES 51.
 */
export function roundHalfUpToKes(numerator: number, denominator: number): number {
  if (!(denominator > 0)) throw new Error('denominator must be positive')

  // Adding 0 turns the -0 of a small negative amount into 0.
  return Math.round(numerator / (denominator * CENTS_PER_KES)) * CENTS_PER_KES + 0
}

/** What lifts a total to the next multiple of KES 50. */
export function roundingExtra(totalCents: number): number {
  const step = TOTAL_ROUNDING_KES * CENTS_PER_KES
  return totalCents <= 0 ? 0 : (step - (totalCents % step)) % step
}

/**
 * What a card pays, so that the amount due is left after the card's fee: KES 1,030 for KES 1,000
 * at 2.9 %. Whole shillings, rounded up.
 */
export const cardCharged = (dueCents: number, feeBps: number): number =>
  // Multiplied before it is divided, so that a whole result stays whole.
  Math.ceil((dueCents * 10_000) / ((10_000 - feeBps) * CENTS_PER_KES)) * CENTS_PER_KES

/** "47,243". By hand, as `Intl` is slow on small phones and missing on some. */
export const withCommas = (whole: number): string =>
  // -0 is written "0".
  String(whole).replace(/\B(?=(\d{3})+$)/g, ',')

/** "KES 1,250" */
export const formatKes = (cents: number): string => `KES ${withCommas(Math.round(toKes(cents)))}`

const OVERTIME_FACTOR = 1.5

/**
 * What a minute past the paid end costs: one and a half times the listing's price per minute,
 * in whole shillings. KES 500 an hour gives KES 13 a minute (12.50 rounded up).
 */
export function overtimePerMinuteCents({
  pricePerHourCents,
  pricePerDayCents,
}: {
  pricePerHourCents?: number | null
  pricePerDayCents?: number | null
}): number {
  if (pricePerHourCents != null) {
    return roundHalfUpToKes(pricePerHourCents * OVERTIME_FACTOR, 60)
  }
  if (pricePerDayCents != null) {
    return roundHalfUpToKes(pricePerDayCents * OVERTIME_FACTOR, 24 * 60)
  }
  throw new Error('need pricePerHourCents or pricePerDayCents')
}
