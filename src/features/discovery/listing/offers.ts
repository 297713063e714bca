import type { Listing } from '@/core/api/records/listing'
import { adjustmentAt, lastMinuteApplies, type PublicOffer } from '@/rules'

const appliesAt = ({ kind, windowMinutes }: PublicOffer, start: number | null, now: number) =>
  kind === 'last_minute'
    ? start !== null && lastMinuteApplies(windowMinutes ?? 0, start, now)
    : // Cheaper hours are among the prices of the place.
      kind !== 'quiet_hours'

/** The best offer for a booking that starts then. Without a start yet: for one at any time. */
export const bestOffer = ({ offers }: Listing, start: number | null, now: number) =>
  offers
    .filter((offer) => appliesAt(offer, start, now))
    .reduce<PublicOffer | undefined>(
      (best, offer) => (offer.percent > (best?.percent ?? 0) ? offer : best),
      undefined,
    )

/** By how much an hour is cheaper or dearer than most: by its own price, or a last-minute offer. */
export function adjustmentOf(listing: Listing, start: number, now: number): number {
  const byRule = adjustmentAt(listing.priceRules ?? [], start).bps
  const offer = listing.offers.find(({ kind }) => kind === 'last_minute')
  if (!offer || start <= now || !appliesAt(offer, start, now)) return byRule
  // It comes off the price of a dearer hour, and never on top of a cheaper one.
  const percent = ((10_000 + Math.max(0, byRule)) * (100 - offer.percent)) / 10_000 - 100
  return Math.min(byRule, Math.round(percent) * 100)
}
