/** A session that runs past its paid end: extended while that is possible, else charged by minute. */
import { type Instant, msOf } from './internal/calendar'
import { overtimePerMinuteCents, roundHalfUpToKes, roundingExtra } from './money'
import { HOUR_MS, MINUTE_MS } from './time'

/** What a listing's price is for: an hour or a day. */
export type Pricing = 'hourly' | 'daily'

type Prices = { pricePerHourCents?: number | null; pricePerDayCents?: number | null }

/** After the paid end an extension can still be bought for this long. */
export const EXTEND_GRACE_MS = 30 * MINUTE_MS
/** This long after the paid end the session ends by itself ... */
export const OVERTIME_AUTO_END_MS = 2 * HOUR_MS
/** ... and operations are told. */
export const OVERTIME_OPS_ALERT_MS = 2 * HOUR_MS

// Extending

/** Minutes that can be added. */
export const extensionOptions = (pricing: Pricing): readonly number[] =>
  pricing === 'daily' ? [1440] : [30, 60, 120, 180]

function extensionBaseCents(minutes: number, pricing: Pricing, prices: Prices): number {
  const { pricePerHourCents, pricePerDayCents } = prices
  if (pricing === 'daily') {
    if (!pricePerDayCents) throw new Error('need pricePerDayCents')
    return roundHalfUpToKes(pricePerDayCents * minutes, 1440)
  }
  if (!pricePerHourCents) throw new Error('need pricePerHourCents')
  return roundHalfUpToKes(pricePerHourCents * minutes, 60)
}

/**
 * Half an hour at KES 1,000 an hour, with fees of 8 % and 5 %: KES 565, and the platform fee
 * takes what is missing to KES 600.
 */
export function quoteExtension({
  minutes,
  pricing,
  baseCents: givenBaseCents,
  platformFeeBps,
  protectionFeeBps,
  riskMultiplierHundredths,
  ...prices
}: Prices & {
  minutes: number
  pricing: Pricing
  /** When price rules have already priced the added time. */
  baseCents?: number | null
  /** The rates of the booking's own quote. */
  platformFeeBps: number
  protectionFeeBps: number
  riskMultiplierHundredths: number
}) {
  if (!extensionOptions(pricing).includes(minutes)) {
    throw new Error(`extension of ${minutes} min not offered`)
  }
  const baseCents = givenBaseCents ?? extensionBaseCents(minutes, pricing, prices)
  const protectionFeeCents = roundHalfUpToKes(
    baseCents * protectionFeeBps * riskMultiplierHundredths,
    1_000_000,
  )
  const plainFeeCents = roundHalfUpToKes(baseCents * platformFeeBps, 10_000)
  const platformFeeCents =
    plainFeeCents + roundingExtra(baseCents + plainFeeCents + protectionFeeCents)
  return {
    minutes,
    baseCents,
    platformFeeCents,
    protectionFeeCents,
    totalCents: baseCents + platformFeeCents + protectionFeeCents,
  }
}

export const canStillExtend = (paidEnd: Instant, now: Instant): boolean =>
  msOf(now) < msOf(paidEnd) + EXTEND_GRACE_MS

// Overtime

/**
 * Cents per minute. Where the listing has no price of its own, as after a quote, the price per
 * hour comes from what was paid: KES 1,500 for 90 minutes is KES 1,000 an hour.
 */
export function overtimeRateForBooking({
  pricing,
  pricePerDayCents,
  pricePerHourCents,
  baseCents,
  durationMs,
}: Prices & {
  pricing: Pricing
  baseCents: number
  durationMs: number
}): number {
  if (pricing === 'daily' && pricePerDayCents) return overtimePerMinuteCents({ pricePerDayCents })
  if (pricePerHourCents) return overtimePerMinuteCents({ pricePerHourCents })
  if (!(durationMs > 0)) throw new Error('durationMs must be positive')
  return overtimePerMinuteCents({
    pricePerHourCents: roundHalfUpToKes(baseCents * HOUR_MS, durationMs),
  })
}

/** Only full minutes are charged. */
export const overtimeMinutes = (paidEnd: Instant, now: Instant): number =>
  Math.max(0, Math.floor((msOf(now) - msOf(paidEnd)) / MINUTE_MS))

/** The deposit pays first; the renter owes the rest. */
export function settleOvertime(
  overtimeCents: number,
  depositCents: number,
): { fromDepositCents: number; owedCents: number } {
  const fromDepositCents = Math.min(overtimeCents, Math.max(0, depositCents))
  return { fromDepositCents, owedCents: overtimeCents - fromDepositCents }
}

/** What of it has come to the owner through ZUVO: not what is owed still, or was settled outside. */
export const overtimeEarned = ({
  overtimeCharge = 0,
  overtimeOwed = 0,
  overtimeSettledCents = 0,
}: {
  overtimeCharge?: number
  overtimeOwed?: number
  overtimeSettledCents?: number
}): number => overtimeCharge - overtimeOwed - overtimeSettledCents

/** In milliseconds. A cut-off, such as the next booking's start, ends the session sooner. */
export function autoEndAt(paidEnd: Instant, cutOff?: Instant | null): number {
  const latest = msOf(paidEnd) + OVERTIME_AUTO_END_MS
  return cutOff == null ? latest : Math.min(latest, Math.max(msOf(cutOff), msOf(paidEnd)))
}
