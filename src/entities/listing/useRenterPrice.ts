import { joined } from '@/core/format/lines'
import { useAuth } from '@/core/session/AuthProvider'
import {
  formatKes,
  GROUP_RULES,
  groupOf,
  INSURANCE_TIERS,
  isAircraftCategory,
  isServiceCategory,
  isStayCategory,
  LOYALTY_TIERS,
  renterTotalCents,
  SCORE_BANDS,
  type InsuranceTier,
  type ListingCategory,
  type LoyaltyTier,
  type ScoreBand,
} from '@/rules'

/** Lists of listings come in snake case, a single listing in camel case; all in cents. */
type PricedListing = {
  category: ListingCategory
  insurance_tier?: InsuranceTier | null
  insuranceTier?: InsuranceTier | null
  price_per_hour?: number | null
  pricePerHour?: number | null
  price_per_day?: number | null
  pricePerDay?: number | null
  price_from?: number | null
  priceFrom?: number | null
}

/**
 * What a price of the owner's costs a renter in the end, fees included, in cents. `feeCutBps`: what
 * a campaign takes off ZUVO's own fee.
 */
export type AllIn = (baseCents: number, listing: PricedListing, feeCutBps?: number) => number

/** A newer server may know tiers and bands that this build doesn't: they count as if it sent none. */
const known = <Value>(values: readonly Value[], value: Value | null | undefined) =>
  values.find((one) => one === value)

/** The prices that a renter of this tier and band sees. */
export function renterPrice(tier?: LoyaltyTier | null, scoreBand?: ScoreBand | null) {
  const loyaltyTier = known(LOYALTY_TIERS, tier) ?? 'new'
  const band = known(SCORE_BANDS, scoreBand) ?? 'neutral'

  const allIn: AllIn = (baseCents, listing, platformFeeCutBps) =>
    renterTotalCents({
      baseCents,
      loyaltyTier,
      band,
      platformFeeCutBps,
      insuranceTier:
        known(INSURANCE_TIERS, listing.insurance_tier ?? listing.insuranceTier) ??
        GROUP_RULES[groupOf(listing.category)].defaultInsuranceTier,
    })

  /** "KES 1,150/hr · KES 7,850/day". Services have a menu: "from KES 1,500", without fees. */
  const label = (listing: PricedListing): string => {
    const { category } = listing
    const perHour = listing.price_per_hour ?? listing.pricePerHour
    const perDay = listing.price_per_day ?? listing.pricePerDay
    const from = listing.price_from ?? listing.priceFrom

    if (isServiceCategory(category)) return from ? `from ${formatKes(from)}` : ''
    const hour = perHour ? formatKes(allIn(perHour, listing)) : ''
    if (isAircraftCategory(category)) return hour ? `from ${hour}/flight hr` : 'Quote on request'
    const day = perDay ? formatKes(allIn(perDay, listing)) : ''
    return joined(
      hour && `${hour}/hr`,
      day && `${day}/${isStayCategory(category) ? 'night' : 'day'}`,
    )
  }

  return { allIn, label }
}

/** Every price before the quote, as the signed-in person will pay it. */
export function useRenterPrice() {
  const { me } = useAuth()
  return renterPrice(me?.loyalty_tier, me?.score_band)
}
