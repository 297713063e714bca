/** What a booking costs its renter, and what it pays its owner. */
import { INSURANCE_TIERS, type InsuranceTier } from './internal/insurance'
import { assertCents, kes, roundHalfUpToKes, roundingExtra } from './money'
import { RISK_MULTIPLIER_HUNDREDTHS, type ScoreBand } from './trust'

export { INSURANCE_TIERS, type InsuranceTier }

const WHOLE_BPS = 10_000

// Loyalty

export const LOYALTY_TIERS = ['new', 'bronze', 'silver', 'gold', 'elite'] as const
export type LoyaltyTier = (typeof LOYALTY_TIERS)[number]

const BOOKINGS_NEEDED: Record<LoyaltyTier, number> = {
  new: 0,
  bronze: 3,
  silver: 10,
  gold: 25,
  elite: 50,
}

/** The next tier up and the bookings still missing, or null at the top. */
export function bookingsToNextTier(
  bookings: number,
): { next: LoyaltyTier; remaining: number } | null {
  const next = LOYALTY_TIERS.find((tier) => BOOKINGS_NEEDED[tier] > bookings)
  return next ? { next, remaining: BOOKINGS_NEEDED[next] - bookings } : null
}

export function loyaltyTierFor(bookings: number): LoyaltyTier {
  const reached = LOYALTY_TIERS.filter((tier) => BOOKINGS_NEEDED[tier] <= bookings)
  return reached[reached.length - 1] ?? 'new'
}

// Rates

/** The whole fee of the platform, of which the owner pays the same part whoever books. */
export const PLATFORM_FEE_BPS: Record<LoyaltyTier, number> = {
  new: 1200,
  bronze: 1000,
  silver: 900,
  gold: 800,
  elite: 600,
}
export const OWNER_PLATFORM_FEE_BPS = 500

export const RENTER_PLATFORM_FEE_BPS: Record<LoyaltyTier, number> = {
  new: PLATFORM_FEE_BPS.new - OWNER_PLATFORM_FEE_BPS,
  bronze: PLATFORM_FEE_BPS.bronze - OWNER_PLATFORM_FEE_BPS,
  silver: PLATFORM_FEE_BPS.silver - OWNER_PLATFORM_FEE_BPS,
  gold: PLATFORM_FEE_BPS.gold - OWNER_PLATFORM_FEE_BPS,
  elite: PLATFORM_FEE_BPS.elite - OWNER_PLATFORM_FEE_BPS,
}

export const PROTECTION_FEE_BPS: Record<InsuranceTier, number> = {
  basic: 400,
  standard: 600,
  premium: 800,
}

export const EARLY_PARTNER_PROMO_MONTHS = 3

// The quote

export type FeeInput = {
  baseCents: number
  surchargeCents?: number
  loyaltyTier: LoyaltyTier
  insuranceTier: InsuranceTier
  band: ScoreBand
  /** What a campaign takes off the renter's platform fee: 2,500 is a quarter off. */
  platformFeeCutBps?: number
  ownerFeeWaived?: boolean
}

export const ownerFeeFor = (cents: number): number =>
  roundHalfUpToKes(cents * OWNER_PLATFORM_FEE_BPS, WHOLE_BPS)

/** KES 2,000 for a new renter with basic cover and a neutral score: KES 2,236 in all. */
export function quoteFees({
  baseCents,
  surchargeCents = 0,
  loyaltyTier,
  insuranceTier,
  band,
  platformFeeCutBps = 0,
  ownerFeeWaived = false,
}: FeeInput) {
  assertCents(baseCents, 'baseCents')
  assertCents(surchargeCents, 'surchargeCents')
  const rentalCents = baseCents + surchargeCents

  const cutBps = Math.min(WHOLE_BPS, Math.max(0, platformFeeCutBps))
  const platformFeeBps = Math.round(
    (RENTER_PLATFORM_FEE_BPS[loyaltyTier] * (WHOLE_BPS - cutBps)) / WHOLE_BPS,
  )
  const platformFeeCents = roundHalfUpToKes(rentalCents * platformFeeBps, WHOLE_BPS)

  const protectionFeeBps = PROTECTION_FEE_BPS[insuranceTier]
  const riskMultiplierHundredths = RISK_MULTIPLIER_HUNDREDTHS[band]
  const protectionFeeCents = roundHalfUpToKes(
    rentalCents * protectionFeeBps * riskMultiplierHundredths,
    WHOLE_BPS * 100,
  )

  const ownerFeeCents = ownerFeeWaived ? 0 : ownerFeeFor(rentalCents)

  return {
    baseCents,
    surchargeCents,
    platformFeeCents,
    platformFeeBps,
    protectionFeeCents,
    protectionFeeBps,
    riskMultiplierHundredths,
    /** Before it is rounded up to KES 50. */
    totalCents: rentalCents + platformFeeCents + protectionFeeCents,
    ownerFeeCents,
    ownerPayoutCents: rentalCents - ownerFeeCents,
  }
}

/** The all-in price on a listing's tile, rounded up to KES 50. */
export function renterTotalCents(input: FeeInput): number {
  const { totalCents } = quoteFees(input)
  return totalCents + roundingExtra(totalCents)
}

// Payouts

/** For owners who want their money at once. */
export const ADVANCE_PAYOUT_FEE_BPS = 150

export const MIN_RENTER_WITHDRAWAL = kes(500)
export const WITHDRAWALS_PER_DAY = 3
/** Operations look at payouts above this first. */
export const PAYOUT_REVIEW_ABOVE_CENTS = kes(100_000)

export function advancePayout(cents: number): { feeCents: number; netCents: number } {
  assertCents(cents)
  const feeCents = roundHalfUpToKes(cents * ADVANCE_PAYOUT_FEE_BPS, WHOLE_BPS)
  return { feeCents, netCents: cents - feeCents }
}
