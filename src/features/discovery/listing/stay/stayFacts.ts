import { countOf, percentOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import {
  MONTHLY_DISCOUNT_NIGHTS,
  STAY_SAFETY_LABEL,
  WEEKLY_DISCOUNT_NIGHTS,
  clockOf,
  formatKes,
} from '@/rules'

import type { Stay } from './nights'

/** "2 bedrooms · 2 beds · 1 bath · up to 4 guests" */
export function stayFacts(stay: Stay): string {
  const { privateBathroom, bedrooms, beds, bathrooms, maxGuests } = stay
  const guests = `up to ${countOf(maxGuests, 'guest')}`
  // Only a room in the host's own home says whose the bathroom is.
  if (typeof privateBathroom === 'boolean') {
    return joined(
      'Private room · host lives here',
      countOf(beds, 'bed'),
      privateBathroom ? 'own bathroom' : 'shared bathroom',
      guests,
    )
  }
  return joined(
    bedrooms === 0 ? 'Studio' : countOf(bedrooms, 'bedroom'),
    countOf(beds, 'bed'),
    countOf(bathrooms, 'bath'),
    guests,
  )
}

/** Nothing for one night, which goes without saying. */
export const minimumText = ({ minNights }: Stay) =>
  minNights > 1 ? `${minNights}-night minimum` : ''

/** When to come and go, and what the price holds. */
export function termsOf(stay: Stay): string[] {
  const { checkInMin, checkOutMin, cleaningFeeCents, extraGuestFeeCents, baseGuests } = stay
  const { weeklyDiscountBps: weekly, monthlyDiscountBps: monthly } = stay
  return [
    joined(
      `Check-in after ${clockOf(checkInMin)}`,
      `check-out by ${clockOf(checkOutMin)}`,
      minimumText(stay),
    ),
    cleaningFeeCents ? `Cleaning fee ${formatKes(cleaningFeeCents)} per stay` : '',
    extraGuestFeeCents && baseGuests < stay.maxGuests
      ? `Price is for ${countOf(baseGuests, 'guest')}; ${formatKes(extraGuestFeeCents)} per extra guest per night`
      : '',
    joined(
      weekly ? `${percentOf(weekly)} off ${WEEKLY_DISCOUNT_NIGHTS}+ nights` : '',
      monthly ? `${percentOf(monthly)} off ${MONTHLY_DISCOUNT_NIGHTS} nights` : '',
    ),
  ].filter(Boolean)
}

/** What is allowed and what isn't, and what keeps guests safe. */
export function rulesOf({ houseRules: { parties, pets, smoking, notes }, safety }: Stay): string[] {
  const items = safety.map((item) => STAY_SAFETY_LABEL[item] ?? item)
  return [
    parties ? '✓ Parties and events allowed' : '✗ No parties or events',
    pets ? '✓ Pets allowed' : '✗ No pets',
    smoking ? '✓ Smoking allowed' : '✗ No smoking',
    notes ?? '',
    items.length > 0 ? `Safety: ${joined(...items)}` : '',
  ].filter(Boolean)
}
