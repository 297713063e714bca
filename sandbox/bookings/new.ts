import { randomBytes } from 'node:crypto'

import { bookingRef, SLOT_HOLD_MS } from '@/rules'

import { newId } from '../ids'
import type { Person, World } from '../world'
import { checkInWindow } from './checkInWindow'
import { priceBooking, type Wanted } from './price'
import type { StoredBooking } from './records'

/** A booking that is held for its renter, at the price of now. */
export function newBooking(
  world: World,
  renter: Person,
  wanted: Wanted,
  id: string = newId(),
): StoredBooking {
  const { listing, start, end, spots } = wanted
  const { quote, ownerPayoutCents } = priceBooking(world, renter, wanted)
  const now = world.now()
  const startDatetime = start.toISOString()
  const { opensAt, closesAt } = checkInWindow({ startDatetime })
  return {
    id,
    status: 'pending_payment',
    renterId: renter.id,
    ownerId: listing.ownerId,
    listingId: listing.id,
    listing: { title: listing.title, category: listing.category },
    bookingRef: bookingRef(new Date(now).getUTCFullYear(), world.bookings.size + 1),
    startDatetime,
    endDatetime: end.toISOString(),
    createdAt: new Date(now).toISOString(),
    holdExpiresAt: new Date(now + SLOT_HOLD_MS).toISOString(),
    spots,
    teamId: null,
    baseAmount: quote.baseCents,
    offerDiscount: quote.offer?.discountCents ?? null,
    offerKind: quote.offer?.kind ?? null,
    platformFee: quote.platformFeeCents,
    protectionFee: quote.protectionFeeCents,
    depositAmount: quote.depositCents,
    totalCharged: quote.totalChargedCents,
    ownerPayout: ownerPayoutCents,
    cancellationPolicy: listing.cancellationPolicy,
    timer: null,
    fundsReleaseAt: null,
    fundsReleasedAt: null,
    invoiceNumber: null,
    renterUnder18: renter.record.teen ?? false,
    inside: {
      rates: {
        platformFeeBps: quote.platformFeeBps,
        protectionFeeBps: quote.protectionFeeBps,
        riskMultiplierHundredths: quote.riskMultiplierHundredths,
      },
      byTheDay: quote.units.kind === 'days',
      creditCents: quote.referralCreditCents ?? 0,
      payments: [],
      qr: {
        payload: {
          bookingId: id,
          listingId: listing.id,
          renterId: renter.id,
          validFrom: new Date(opensAt).toISOString(),
          validUntil: new Date(closesAt).toISOString(),
        },
        secret_hex: randomBytes(32).toString('hex'),
      },
      waitsForAnswer: false,
      receiptToken: newId(),
      endedAt: null,
      movedMs: 0,
      reviews: {},
    },
  }
}
