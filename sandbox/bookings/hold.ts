import { randomBytes } from 'node:crypto'

import {
  bookingRef,
  defaultNoticeMinutes,
  groupOf,
  isDayPassCategory,
  isEnquiryCategory,
  MAX_SPOTS_PER_BOOKING,
  MINUTE_MS,
  renterKycRequired,
  RESTRICTED_ALLOWED_GROUPS,
  SLOT_HOLD_MS,
} from '@/rules'

import { newId } from '../ids'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { tellBothSides } from './news'
import { priceBooking, type Wanted } from './price'
import type { StoredBooking } from './records'
import { releaseUnpaid } from './release'
import { isFree, isOpenFor } from './slots'

/** People take their time over the price: a start that has just passed can still be booked. */
const LATE_START_MS = 15 * MINUTE_MS

/** The time and place somebody asks for, once it is sure that it can be had. */
export function wantedFrom(
  world: World,
  renter: Person,
  request: { listingId: string; start: Date; end: Date; spots: number },
): Wanted {
  const { start, end, spots } = request
  const listing = world.listings.get(request.listingId)
  if (listing?.status !== 'active') return refuse(404, 'LISTING_NOT_FOUND')
  const { category } = listing

  if (listing.ownerId === renter.id) refuse(403, 'CANNOT_BOOK_OWN_LISTING')
  if (isEnquiryCategory(category)) refuse(400, 'ENQUIRY_ONLY')
  if (
    listing.pricePerHour == null &&
    (listing.pricePerDay == null || isDayPassCategory(category))
  ) {
    refuse(400, 'HOURLY_NOT_OFFERED')
  }
  if (renter.record.teen) {
    if (groupOf(category) !== 'sports') refuse(403, 'TEEN_NOT_ALLOWED')
    if (!listing.minorsWelcome) refuse(403, 'TOO_YOUNG')
  }
  const isRestricted = renter.record.score_band === 'restricted'
  if (isRestricted && !RESTRICTED_ALLOWED_GROUPS.includes(groupOf(category))) {
    refuse(403, 'SCORE_RESTRICTED')
  }

  if (!(start < end)) refuse(400, 'INVALID_TIME_RANGE')
  if (!Number.isInteger(spots) || spots < 1 || spots > MAX_SPOTS_PER_BOOKING) {
    refuse(400, 'VALIDATION_FAILED', { field: 'spots' })
  }
  const noticeMs = (listing.noticeMinutes ?? defaultNoticeMinutes(category)) * MINUTE_MS
  if (start.getTime() < world.now() + noticeMs - LATE_START_MS) refuse(409, 'TOO_SOON')
  if (!isOpenFor(listing, start, end)) refuse(409, 'CLOSED_THAT_DAY')
  if (!isFree(world, listing, request, (booking) => isOwnOpenHold(booking, renter))) {
    refuse(409, 'SLOT_TAKEN')
  }
  return { listing, start, end, spots }
}

/** Keeps the time for ten minutes. The same request again gets the booking that is there. */
export function holdBooking(sandbox: Sandbox, renter: Person, wanted: Wanted): StoredBooking {
  const { world } = sandbox
  const { listing } = wanted
  refuseUnready(world, renter, wanted)

  const earlier = [...world.bookings.values()].filter(
    (booking) => booking.listingId === listing.id && isOwnOpenHold(booking, renter),
  )
  const same = earlier.find(
    ({ startDatetime, endDatetime, spots }) =>
      startDatetime === wanted.start.toISOString() &&
      endDatetime === wanted.end.toISOString() &&
      spots === wanted.spots,
  )
  if (same) return same
  // Whoever changed their mind about the time doesn't need the first one.
  for (const booking of earlier) releaseUnpaid(sandbox, booking, 'payment_failed')

  const booking = newBooking(world, renter, wanted)
  world.bookings.set(booking.id, booking)
  tellBothSides(sandbox, booking)
  return booking
}

const isOwnOpenHold = ({ renterId, status, inside }: StoredBooking, renter: Person) =>
  renterId === renter.id && status === 'pending_payment' && !inside.waitsForAnswer

/** What a renter has to sort out first. The price is shown all the same. */
function refuseUnready(world: World, { id, record }: Person, { listing: { category } }: Wanted) {
  const owes = [...world.bookings.values()].some(
    ({ renterId, overtimeOwed = 0 }) => renterId === id && overtimeOwed > 0,
  )
  if (owes) refuse(403, 'OVERTIME_UNPAID')
  if (renterKycRequired(category) && record.kyc_status !== 'verified') refuse(403, 'KYC_REQUIRED')
  if (groupOf(category) === 'car' && record.licence_status !== 'verified') {
    refuse(403, record.licence_status === 'pending' ? 'LICENCE_IN_REVIEW' : 'LICENCE_REQUIRED')
  }
}

export function newBooking(world: World, renter: Person, wanted: Wanted): StoredBooking {
  const { listing, start, end, spots } = wanted
  const { quote, ownerPayoutCents } = priceBooking(world, renter, wanted)
  const id = newId()
  const now = world.now()
  const startDatetime = start.toISOString()
  const endDatetime = end.toISOString()
  return {
    id,
    status: 'pending_payment',
    renterId: renter.id,
    ownerId: listing.ownerId,
    listingId: listing.id,
    listing: { title: listing.title, category: listing.category },
    bookingRef: bookingRef(new Date(now).getUTCFullYear(), world.bookings.size + 1),
    startDatetime,
    endDatetime,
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
      creditCents: quote.referralCreditCents ?? 0,
      payments: [],
      qr: {
        payload: {
          bookingId: id,
          listingId: listing.id,
          renterId: renter.id,
          validFrom: startDatetime,
          validUntil: endDatetime,
        },
        secretHex: randomBytes(32).toString('hex'),
      },
      waitsForAnswer: false,
    },
  }
}
