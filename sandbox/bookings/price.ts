import type { BookingQuote } from '@/core/api/records/booking'
import type { Listing } from '@/core/api/records/listing'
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
  POLICY_SUMMARY,
  priceStay,
  quoteFees,
  roundingExtra,
  type DepositClass,
  type ListingCategory,
  type PricedTime,
} from '@/rules'

import { creditLeftOf } from '../people/credit'
import type { Person, World } from '../world'

export type Wanted = { listing: Listing; start: Date; end: Date; spots: number }

/** The price of a time at a place, before offers and fees: what the slot picker shows. */
export const priceOfTime = ({ listing, start, end, spots }: Wanted): PricedTime =>
  priceStay({
    pricePerHourCents: listing.pricePerHour,
    pricePerDayCents: listing.pricePerDay,
    rules: listing.priceRules ?? [],
    start,
    end,
    places: spots,
    blocks: groupOf(listing.category) === 'car' ? 'rolling' : 'calendar',
  })

/**
 * What a booking costs this renter, and what it pays the owner. `isReturning`: by then, they will
 * have been there.
 */
export function priceBooking(
  world: World,
  renter: Person,
  wanted: Wanted,
  { isReturning = false } = {},
): { quote: BookingQuote; ownerPayoutCents: number } {
  const { listing, start, end } = wanted
  const group = groupOf(listing.category)
  const band = renter.record.score_band ?? 'neutral'

  const time = priceOfTime(wanted)
  const offer = bestOffer(world, renter, wanted, time, isReturning)
  const discountCents = offer ? offerDiscountCents(time.baseCents, offer.percent * 100) : 0
  const ownerWaivedUntil = world.people.get(listing.ownerId)?.record.owner_fee_waived_until
  const fees = quoteFees({
    baseCents: time.baseCents - discountCents,
    loyaltyTier: renter.record.loyalty_tier ?? 'new',
    insuranceTier: listing.insuranceTier ?? GROUP_RULES[group].defaultInsuranceTier,
    band,
    ownerFeeWaived: ownerWaivedUntil != null && Date.parse(ownerWaivedUntil) > world.now(),
  })

  const creditCents = creditToApply(
    creditLeftOf(world, renter).availableCents,
    fees.platformFeeCents,
  )
  const plainTotalCents = fees.totalCents - creditCents
  const roundingCents = roundingExtra(plainTotalCents)
  const feesTotalCents = plainTotalCents + roundingCents
  const depositCents = depositOf(wanted, fees.baseCents, band)

  const policy = listing.cancellationPolicy
  return {
    ownerPayoutCents: fees.ownerPayoutCents,
    quote: {
      totalChargedCents: feesTotalCents + depositCents,
      feesTotalCents,
      baseCents: fees.baseCents,
      depositCents,
      ...(offer && { offer: { kind: offer.kind, discountCents, percent: offer.percent } }),
      referralCreditCents: creditCents,
      surchargeCents: fees.surchargeCents,
      platformFeeBps: fees.platformFeeBps,
      platformFeeCents: fees.platformFeeCents - creditCents + roundingCents,
      protectionFeeBps: fees.protectionFeeBps,
      protectionFeeCents: fees.protectionFeeCents,
      riskMultiplierHundredths: fees.riskMultiplierHundredths,
      band,
      cancellationPolicy: policy,
      cancellationSummary: POLICY_SUMMARY[policy],
      freeCancellationUntil: new Date(freeCancellationUntil(policy, start)).toISOString(),
      units: unitsOf(listing, (end.getTime() - start.getTime()) / HOUR_MS),
      priceLines: time.lines,
    },
  }
}

/** Cars rented by the day, and places without a price per hour, count in days. */
function unitsOf({ category, pricePerHour }: Listing, hours: number): BookingQuote['units'] {
  const byTheDay = pricePerHour == null || (groupOf(category) === 'car' && hours % 24 === 0)
  return byTheDay
    ? { kind: 'days', count: Math.max(1, Math.ceil(hours / 24)) }
    : { kind: 'hours', count: hours }
}

/** The largest offer that this renter gets at this time. Only one comes off. */
function bestOffer(
  world: World,
  renter: Person,
  { listing, start }: Wanted,
  time: PricedTime,
  isReturning: boolean,
) {
  const hasBeenThere =
    isReturning ||
    [...world.bookings.values()].some(
      (booking) =>
        booking.renterId === renter.id &&
        booking.listingId === listing.id &&
        booking.inside.payments.length > 0,
    )
  const [best] = listing.offers
    .filter(({ kind, percent, windowMinutes = 0, endsAt }) => {
      if (endsAt !== null && Date.parse(endsAt) <= world.now()) return false
      switch (kind) {
        case 'quiet_hours':
          // It is a price rule, so the time is priced with it already.
          return false
        case 'first_visit':
          return !hasBeenThere
        case 'last_minute':
          return (
            lastMinuteApplies(windowMinutes, start, world.now()) &&
            // Hours that are cheaper than that anyway don't get cheaper still.
            time.lines.some(({ adjustBps }) => adjustBps > -percent * 100)
          )
        default:
          return true
      }
    })
    .sort((a, b) => b.percent - a.percent)
  return best
}

const DEPOSIT_CLASS: Partial<Record<ListingCategory, DepositClass>> = {
  motorbike: 'motorbike',
  van: 'van',
}

function depositOf({ listing, start, end }: Wanted, baseCents: number, band: BookingQuote['band']) {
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
