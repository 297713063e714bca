import {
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

import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { newBooking } from './new'
import { tellBothSides } from './news'
import type { Wanted } from './price'
import type { StoredBooking } from './records'
import { releaseUnpaid } from './release'
import { isFree, isOpenFor } from './slots'

/** People take their time over the price: a start that has just passed can still be booked. */
const LATE_START_MS = 15 * MINUTE_MS

export type TimeRequest = { listingId: string; start: Date; end: Date; spots: number }

/** The time and place somebody asks for, once it is sure that it can be had. */
export function wantedFrom(world: World, renter: Person, request: TimeRequest): Wanted {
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

/** Keeps the time for ten minutes. Asked for the same once more, that is the same booking. */
export function holdBooking(sandbox: Sandbox, renter: Person, wanted: Wanted): StoredBooking {
  const { world } = sandbox
  refuseUnready(world, renter, wanted)
  const same = ownOpenHolds(world, renter, wanted).find(
    ({ startDatetime, endDatetime, spots }) =>
      startDatetime === wanted.start.toISOString() &&
      endDatetime === wanted.end.toISOString() &&
      spots === wanted.spots,
  )
  if (same) {
    same.holdExpiresAt = new Date(world.now() + SLOT_HOLD_MS).toISOString()
    return same
  }
  // Whoever changed their mind about the time doesn't need the first one.
  releaseOwnHolds(sandbox, renter, wanted)
  if (world.controls.someoneIsFaster) letSomeoneElseBook(sandbox, renter, wanted)
  return addBooking(sandbox, renter, wanted)
}

function letSomeoneElseBook(sandbox: Sandbox, renter: Person, wanted: Wanted): never {
  const { world } = sandbox
  world.controls.someoneIsFaster = false
  const faster = [...world.people.values()].find(
    ({ id }) => id !== renter.id && id !== wanted.listing.ownerId,
  )
  const spots = wanted.listing.capacity ?? 1
  if (faster) addBooking(sandbox, faster, { ...wanted, spots }).status = 'confirmed'
  return refuse(409, 'SLOT_TAKEN')
}

export function addBooking(sandbox: Sandbox, renter: Person, wanted: Wanted): StoredBooking {
  const booking = newBooking(sandbox.world, renter, wanted)
  sandbox.world.bookings.set(booking.id, booking)
  tellBothSides(sandbox, booking)
  return booking
}

export function releaseOwnHolds(sandbox: Sandbox, renter: Person, wanted: Wanted) {
  for (const booking of ownOpenHolds(sandbox.world, renter, wanted)) {
    releaseUnpaid(sandbox, booking, 'payment_failed')
  }
}

const ownOpenHolds = (world: World, renter: Person, { listing }: Wanted) =>
  [...world.bookings.values()].filter(
    (booking) => booking.listingId === listing.id && isOwnOpenHold(booking, renter),
  )

const isOwnOpenHold = ({ renterId, status, inside }: StoredBooking, renter: Person) =>
  renterId === renter.id && status === 'pending_payment' && !inside.waitsForAnswer

/** What a renter has to sort out first. The price is shown all the same. */
export function refuseUnready(
  world: World,
  { id, record }: Person,
  { listing: { category } }: Wanted,
) {
  const owes = [...world.bookings.values()].some(
    ({ renterId, overtimeOwed = 0 }) => renterId === id && overtimeOwed > 0,
  )
  if (owes) refuse(403, 'OVERTIME_UNPAID')
  if (renterKycRequired(category) && record.kyc_status !== 'verified') refuse(403, 'KYC_REQUIRED')
  if (groupOf(category) === 'car' && record.licence_status !== 'verified') {
    refuse(403, record.licence_status === 'pending' ? 'LICENCE_IN_REVIEW' : 'LICENCE_REQUIRED')
  }
}
