import type { BookingQuote, QuoteWithFees } from '@/core/api/records/quote'
import {
  applyOwnerDepositChoice,
  calculateDeposit,
  creditToApply,
  freeCancellationUntil,
  GROUP_RULES,
  groupOf,
  HOUR_MS,
  lastMinuteApplies,
  offerDiscountCents,
  OWNER_PLATFORM_FEE_BPS,
  POLICY_SUMMARY,
  quoteFees,
  roundHalfUpToKes,
  roundingExtra,
  type DepositClass,
  type ListingCategory,
  type PublicOffer,
} from '@/rules'

import { feeCutOf } from '../campaigns/campaign'
import { offersOf } from '../listings/offers'
import type { StoredListing } from '../listings/records'
import { creditLeftOf } from '../people/credit'
import type { Person, World } from '../world'
import type { Deal } from './kinds/kind'
import { replacedHoldIds } from './ownHolds'
import type { StoredBooking } from './records'

type Time = { listing: StoredListing; start: Date; end: Date }

type Rental = Time & {
  kind: StoredBooking['inside']['kind']
  /** Before the owner's offer. */
  rentalCents: number
  /** The same without cheaper hours or nights, where there are any: what an offer comes off. */
  usualCents?: number
  /** Left out, the best there is. */
  offer?: PublicOffer | null
  /** For the cleaning, say. No offer takes from it. */
  surchargeCents?: number
}

/**
 * What a rental costs its renter with ZUVO's fees and the deposit, and what it pays the owner. An
 * offer is only in it where that makes it cheaper.
 */
export function priceRental(
  world: World,
  renter: Person,
  {
    kind,
    listing,
    start,
    end,
    rentalCents,
    usualCents = rentalCents,
    offer: best = bestOffer(world, renter, { listing, start, end }),
    surchargeCents = 0,
  }: Rental,
): Deal<QuoteWithFees & Pick<BookingQuote, 'feesTotalCents' | 'depositCents' | 'surchargeCents'>> {
  const band = renter.record.score_band ?? 'neutral'
  const isFeeWaived = isOwnerFeeWaived(world, listing)
  const feesOn = (baseCents: number, offer: PublicOffer | null) =>
    quoteFees({
      baseCents,
      surchargeCents,
      loyaltyTier: renter.record.loyalty_tier ?? 'new',
      insuranceTier:
        listing.insuranceTier ?? GROUP_RULES[groupOf(listing.category)].defaultInsuranceTier,
      band,
      ownerFeeWaived: isFeeWaived,
      platformFeeCutBps: feeCutOf(offer),
    })
  const discountCents = best ? offerDiscountCents(usualCents, best.percent * 100) : 0
  const plain = feesOn(rentalCents, null)
  const reduced = feesOn(usualCents - discountCents, best)
  const [offer, fees] = reduced.totalCents < plain.totalCents ? [best, reduced] : [null, plain]
  // A time that they let go for this one gives its credit back.
  const credit = creditLeftOf(
    world,
    renter,
    replacedHoldIds(world, renter, { listing, start, end }),
  )
  const creditCents = creditToApply(credit.availableCents, fees.platformFeeCents)
  const plainTotalCents = fees.totalCents - creditCents
  const roundingCents = roundingExtra(plainTotalCents)
  const feesTotalCents = plainTotalCents + roundingCents
  const depositCents = depositOf({ listing, start, end }, fees.baseCents, band)
  const totalChargedCents = feesTotalCents + depositCents
  const platformFeeCents = fees.platformFeeCents - creditCents + roundingCents
  const { platformFeeBps, protectionFeeBps, riskMultiplierHundredths } = fees

  return {
    listing,
    start,
    end,
    quote: {
      totalChargedCents,
      feesTotalCents,
      baseCents: fees.baseCents,
      depositCents,
      ...(offer && { offer: { kind: offer.kind, discountCents, percent: offer.percent } }),
      referralCreditCents: creditCents,
      surchargeCents,
      platformFeeBps,
      platformFeeCents,
      protectionFeeBps,
      protectionFeeCents: fees.protectionFeeCents,
      riskMultiplierHundredths,
      band,
      ...cancellationTerms(listing, start),
    },
    record: {
      baseAmount: fees.baseCents + surchargeCents,
      offerDiscount: offer ? discountCents : null,
      offerKind: offer?.kind ?? null,
      platformFee: platformFeeCents,
      protectionFee: fees.protectionFeeCents,
      depositAmount: depositCents,
      totalCharged: totalChargedCents,
      ownerPayout: fees.ownerPayoutCents,
    },
    inside: {
      kind,
      creditCents,
      hostFeeBps: isFeeWaived ? 0 : OWNER_PLATFORM_FEE_BPS,
      rates: { platformFeeBps, protectionFeeBps, riskMultiplierHundredths },
    },
  }
}

/** What is left of the host's money after ZUVO's part. */
export const hostGets = ({ inside }: StoredBooking, cents: number) =>
  cents - roundHalfUpToKes(cents * inside.hostFeeBps, 10_000)

export function isOwnerFeeWaived(world: World, { ownerId }: StoredListing): boolean {
  const waivedUntil = world.people.get(ownerId)?.record.owner_fee_waived_until
  return waivedUntil != null && Date.parse(waivedUntil) > world.now()
}

export const cancellationTerms = (
  { cancellationPolicy: policy }: StoredListing,
  start: Date,
): Pick<QuoteWithFees, 'cancellationPolicy' | 'cancellationSummary' | 'freeCancellationUntil'> => ({
  cancellationPolicy: policy,
  cancellationSummary: POLICY_SUMMARY[policy],
  freeCancellationUntil: new Date(freeCancellationUntil(policy, start)).toISOString(),
})

/** The largest offer that this renter gets at this time. Only one comes off. */
export function bestOffer(world: World, renter: Person, time: Time): PublicOffer | null {
  const replaced = replacedHoldIds(world, renter, time)
  const [best] = offersOf(world, time.listing, renter.id, replaced)
    .filter(({ kind, windowMinutes }) => {
      switch (kind) {
        case 'quiet_hours':
          // It is a price rule, with which the time has a price of its own.
          return false
        case 'last_minute':
          return lastMinuteApplies(windowMinutes ?? 0, time.start, world.now())
        default:
          return true
      }
    })
    .sort((a, b) => b.percent - a.percent || feeCutOf(b) - feeCutOf(a))
  return best ?? null
}

const DEPOSIT_CLASS: Partial<Record<ListingCategory, DepositClass>> = {
  motorbike: 'motorbike',
  van: 'van',
}

function depositOf({ listing, start, end }: Time, baseCents: number, band: BookingQuote['band']) {
  const group = groupOf(listing.category)
  const depositClass = DEPOSIT_CLASS[listing.category] ?? (group === 'stays' ? 'stay' : group)
  const { depositCents } = calculateDeposit({
    depositClass: depositClass === 'services' ? 'service' : depositClass,
    band,
    baseBookingCents: baseCents,
    durationHours: (end.getTime() - start.getTime()) / HOUR_MS,
  })
  return applyOwnerDepositChoice(depositCents, band, listing.depositRequired).depositCents
}
