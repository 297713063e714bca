import type { BookingQrKey } from '@/core/api/records/booking'
import {
  decodeQr,
  distanceMetres,
  GPS_CHECKIN_RADIUS_M,
  groupOf,
  payloadString,
  QR_SCAN_MAX_DISTANCE_M,
  STAY_GPS_CHECKIN_RADIUS_M,
  verifyToken,
} from '@/rules'

import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { kindOf } from './kinds/kinds'
import { notify, tellBothSides } from './news'
import type { StoredBooking } from './records'

/** Where a phone says it is; accuracy in metres. */
export type Fix = { lat: number; lng: number; accuracy_m?: number }

/** What the renter's phone makes the rotating code from. Whether it opens is decided at the gate. */
export function qrKey(booking: StoredBooking): BookingQrKey {
  const { opensAt, closesAt } = kindOf(booking).entry(booking)
  return {
    ...booking.inside.qr,
    valid_from: new Date(opensAt).toISOString(),
    valid_until: new Date(closesAt).toISOString(),
  }
}

/** Admits whoever shows this code at the gate, or says why not. */
export function scanQr(sandbox: Sandbox, owner: Person, text: string, fix?: Fix): StoredBooking {
  const { world } = sandbox
  const code = decodeQr(text.trim())
  const booking = code && world.bookings.get(code.bookingId)
  if (!booking) return refuse(400, 'TOKEN_INVALID')
  if (booking.ownerId !== owner.id) refuse(403, 'NOT_YOUR_LISTING')
  const { payload, secret_hex } = booking.inside.qr
  if (!verifyToken(secret_hex, payloadString(payload), code.token, world.now())) {
    refuse(400, 'TOKEN_INVALID')
  }

  if (booking.status === 'pending_payment') refuse(409, 'PAYMENT_PENDING')
  if (booking.status === 'active') refuse(409, 'ALREADY_CHECKED_IN')
  const { opensAt, closesAt } = kindOf(booking).entry(booking)
  const isInTime = opensAt <= world.now() && world.now() < closesAt
  if (booking.status !== 'confirmed' || !isInTime) refuse(409, 'QR_EXPIRED')
  if (fix && distanceFrom(world, booking, fix) > QR_SCAN_MAX_DISTANCE_M) {
    refuse(409, 'WRONG_LOCATION')
  }
  startSession(sandbox, booking)
  return booking
}

/** Lets the renter in because their phone is there. */
export function checkInByLocation(sandbox: Sandbox, booking: StoredBooking, fix: Fix) {
  const { world } = sandbox
  if (booking.status === 'pending_payment') refuse(409, 'BOOKING_NOT_PAID')
  if (booking.status === 'active') refuse(409, 'ALREADY_CHECKED_IN')
  const { opensAt, closesAt } = kindOf(booking).entry(booking)
  if (world.now() < opensAt) refuse(409, 'CHECKIN_NOT_OPEN')
  if (booking.status !== 'confirmed' || world.now() >= closesAt) refuse(409, 'CHECKIN_CLOSED')

  const isStay = booking.listing && groupOf(booking.listing.category) === 'stays'
  const radius = isStay ? STAY_GPS_CHECKIN_RADIUS_M : GPS_CHECKIN_RADIUS_M
  // So vague a fix could be anywhere.
  if ((fix.accuracy_m ?? 0) > radius) refuse(409, 'GPS_ACCURACY_TOO_LOW')
  if (distanceFrom(world, booking, fix) > radius) refuse(409, 'TOO_FAR')
  startSession(sandbox, booking)
}

function distanceFrom(world: World, { listingId }: StoredBooking, fix: Fix): number {
  const listing = world.listings.get(listingId)
  return listing ? distanceMetres({ lat: listing.latitude, lng: listing.longitude }, fix) : 0
}

export function startSession(sandbox: Sandbox, booking: StoredBooking) {
  booking.status = 'active'
  booking.timer = { actualStart: new Date(sandbox.world.now()).toISOString(), status: 'running' }
  tellBothSides(sandbox, booking)
  notify(sandbox, booking.renterId, booking, {
    title: 'You’re checked in',
    body: booking.listing?.title,
  })
}
