import type { StayQuote } from '@/core/api/records/quote'
import {
  eatDateOf,
  isStayCategory,
  priceNights,
  STAY_HOLD_MS,
  stayBookingProblem,
  stayLateCheckoutPerMinute,
  stayNoShowAt,
  stayWindow,
  type StaySettings,
} from '@/rules'

import { textIn, type Body } from '../../http'
import { withoutQuietHours } from '../../listings/offers'
import type { StoredListing } from '../../listings/records'
import { refuseTaken } from '../../listings/taken'
import { refuse } from '../../refusal'
import type { Person, World } from '../../world'
import { placeToBook } from '../mayBook'
import { replacedHoldIds } from '../ownHolds'
import { priceRental } from '../price'
import { OPENS_BEFORE_START_MS, type Deal, type Kind } from './kind'

/** How a place is let by the night; null while its host hasn't said. */
function settingsOf({
  category,
  stay,
  pricePerDay,
  priceRules,
}: StoredListing): StaySettings | null {
  if (!stay || !pricePerDay) return null
  const { cleaningFeeCents, extraGuestFeeCents, ...rest } = stay
  return {
    ...rest,
    category,
    nightlyCents: pricePerDay,
    cleaningCents: cleaningFeeCents ?? 0,
    extraGuestCents: extraGuestFeeCents ?? 0,
    priceRules,
  }
}

function stayDeal(world: World, renter: Person, body: Body): Deal<StayQuote> {
  const listing = placeToBook(world, renter, textIn(body, 'listing_id'))
  if (!isStayCategory(listing.category)) refuse(400, 'NOT_A_STAY')
  const settings = settingsOf(listing) ?? refuse(409, 'STAY_NOT_SET_UP')
  const checkIn = textIn(body, 'check_in')
  const checkOut = textIn(body, 'check_out')
  const guests = Number(body.guests)

  const problem = stayBookingProblem({
    checkIn,
    checkOut,
    guests,
    settings,
    band: renter.record.score_band ?? 'neutral',
    minBand: listing.inside.stay?.minGuestBand,
    now: world.now(),
    completedBookings: renter.record.completed_bookings ?? 0,
    calendarSynced: listing.inside.calendars.length > 0,
    sameDay: listing.inside.stay?.sameDay,
  })
  if (problem) refuse(409, problem)
  const { start, end } = stayWindow(checkIn, checkOut, settings.checkInMin, settings.checkOutMin)
  const time = { listing, start, end }
  refuseTaken(world, listing, { ...time, spots: 1 }, replacedHoldIds(world, renter, time))

  const price = priceNights(settings, checkIn, checkOut, guests)
  const { priceRules } = withoutQuietHours(listing)
  const usual = priceNights({ ...settings, priceRules }, checkIn, checkOut, guests)
  const deal = priceRental(world, renter, {
    kind: 'stay',
    listing,
    start,
    end,
    rentalCents: price.baseCents,
    // An offer doesn't come on top of what a long stay is cheaper by either.
    usualCents: usual.baseCents + usual.discountCents,
    surchargeCents: price.cleaningCents,
  })
  const { offer } = deal.quote
  const { nights, cleaningCents, extraGuestsCents, lines } = offer ? usual : price
  return {
    ...deal,
    quote: {
      ...deal.quote,
      start: start.toISOString(),
      end: end.toISOString(),
      units: { count: nights },
      nightLines: lines.map(({ cents, adjustBps, label }) => ({
        cents,
        ...(adjustBps !== 0 && label && { label }),
      })),
      extraGuestsCents,
      discountCents: offer ? 0 : price.discountCents,
      cleaningCents,
    },
    record: { ...deal.record, guestCount: guests },
    inside: {
      ...deal.inside,
      cleaningCents,
      quietCents: offer ? 0 : usual.baseCents - price.baseCents,
      longStayCents: offer ? 0 : usual.discountCents,
    },
  }
}

/** Homes and rooms, by the night. */
export const stays: Kind = {
  path: '/bookings/stays',
  deal: stayDeal,
  holdMs: STAY_HOLD_MS,
  entry: ({ startDatetime }) => ({
    opensAt: Date.parse(startDatetime) - OPENS_BEFORE_START_MS,
    closesAt: stayNoShowAt(new Date(startDatetime)).getTime(),
  }),
  latePerMinute: ({ pricePerDay }) => stayLateCheckoutPerMinute(pricePerDay ?? 0),
  moreTime: {
    pricing: () => 'daily',
    baseCents: (listing, { guestCount = 1 }, { start, end }) => {
      const settings = settingsOf(listing)
      return (
        settings && priceNights(settings, eatDateOf(start), eatDateOf(end), guestCount).baseCents
      )
    },
  },
}
