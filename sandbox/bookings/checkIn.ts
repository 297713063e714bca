import type { BookingQrKey } from '@/core/api/records/booking'
import {
  decodeQr,
  distanceMetres,
  eatDateOf,
  GPS_CHECKIN_RADIUS_M,
  isOpenAt,
  isStayCategory,
  payloadString,
  QR_SCAN_MAX_DISTANCE_M,
  SERVICE_ARRIVAL_RADIUS_M,
  STAY_GPS_CHECKIN_RADIUS_M,
  verifyToken,
} from '@/rules'

import { listingOf } from '../listings/find'
import type { StoredListing } from '../listings/records'
import { may } from '../listings/rights'
import { isClosedFor } from '../listings/taken'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { kindOf } from './kinds/kinds'
import { notify, tellBothSides } from './news'
import { isTheirs } from './outcome'
import type { StoredBooking } from './records'
import { whyNoVisit } from './waysIn'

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

/** Why nobody is let in on a booking now, in the renter's words; null when they are. */
export function obstacle(world: World, booking: StoredBooking): string | null {
  const { status, packVisits, visits = [] } = booking
  const { byVisits, entry } = kindOf(booking)
  const { opensAt, closesAt } = entry(booking)
  const now = world.now()

  if (status === 'pending_payment') return 'BOOKING_NOT_PAID'
  if (status === 'active' && !byVisits) return 'ALREADY_CHECKED_IN'
  if (now < opensAt) return 'CHECKIN_NOT_OPEN'
  if (!isTheirs(booking) || now >= closesAt) return 'CHECKIN_CLOSED'
  if (visits[0]?.day === eatDateOf(now)) return 'ALREADY_CHECKED_IN_TODAY'
  if (packVisits && visits.length >= packVisits) return 'PACK_USED_UP'
  // Outside, while it is shut, nobody has had a visit.
  if (byVisits && isShut(world, listingOf(world, booking.listingId))) return 'CHECKIN_NOT_OPEN'
  return packVisits ? whyNoVisit(world, booking) : null
}

function isShut(world: World, listing: StoredListing): boolean {
  const [start, end] = [new Date(world.now()), new Date(world.now() + 1)]
  return (
    !isOpenAt(listing.openingHours ?? null, start) || isClosedFor(world, listing, { start, end })
  )
}

const AT_THE_GATE: Record<string, string> = {
  BOOKING_NOT_PAID: 'PAYMENT_PENDING',
  CHECKIN_NOT_OPEN: 'QR_EXPIRED',
  CHECKIN_CLOSED: 'QR_EXPIRED',
}

/** Admits whoever shows this code at the gate, or says why not. */
export function scanQr(sandbox: Sandbox, person: Person, text: string, fix?: Fix): StoredBooking {
  const { world } = sandbox
  const code = decodeQr(text.trim())
  const booking = code && world.bookings.get(code.bookingId)
  if (!booking) return refuse(400, 'TOKEN_INVALID')
  if (!may(world, person, 'admit', booking)) refuse(403, 'NOT_YOUR_LISTING')
  const { payload, secret_hex } = booking.inside.qr
  if (!verifyToken(secret_hex, payloadString(payload), code.token, world.now())) {
    refuse(400, 'TOKEN_INVALID')
  }
  const problem = obstacle(world, booking)
  if (problem) refuse(409, AT_THE_GATE[problem] ?? problem)
  if (fix && distanceMetres(placeOf(world, booking), fix) > QR_SCAN_MAX_DISTANCE_M) {
    refuse(409, 'WRONG_LOCATION')
  }
  letIn(sandbox, booking)
  notify(sandbox, booking.renterId, booking, { title: 'You’re checked in' })
  return booking
}

/** Lets the renter in because their phone is there. */
export function checkInByLocation(sandbox: Sandbox, booking: StoredBooking, fix: Fix) {
  const { world } = sandbox
  if (booking.serviceAtHome) refuse(409, 'PROVIDER_CHECKS_IN')
  const problem = obstacle(world, booking)
  if (problem) refuse(409, problem)
  const isStay = isStayCategory(booking.listing?.category)
  const radius = isStay ? STAY_GPS_CHECKIN_RADIUS_M : GPS_CHECKIN_RADIUS_M
  refuseFarAway(placeOf(world, booking), fix, radius)
  letIn(sandbox, booking)
}

/** The provider stands at the customer's door. */
export function arriveAtHome(sandbox: Sandbox, booking: StoredBooking, fix: Fix) {
  const door = booking.inside.service?.customerAt ?? refuse(400, 'NOT_A_HOME_VISIT')
  const problem = obstacle(sandbox.world, booking)
  if (problem) refuse(409, problem)
  refuseFarAway(door, fix, SERVICE_ARRIVAL_RADIUS_M)
  letIn(sandbox, booking)
  notify(sandbox, booking.renterId, booking, { title: 'Your provider has arrived' })
}

type Point = { lat: number; lng: number }

function placeOf(world: World, { listingId }: StoredBooking): Point {
  const { latitude, longitude } = listingOf(world, listingId)
  return { lat: latitude, lng: longitude }
}

export function refuseFarAway(place: Point, fix: Fix, radiusM: number) {
  // So vague a fix could be anywhere.
  if ((fix.accuracy_m ?? 0) > radiusM) refuse(409, 'GPS_ACCURACY_TOO_LOW')
  if (distanceMetres(place, fix) > radiusM) refuse(409, 'TOO_FAR')
}

/**
 * Somebody does what people only do there, such as taking a car over: that checks the renter in, now or as
 * soon as check-in opens.
 */
export function noteArrival(sandbox: Sandbox, booking: StoredBooking) {
  booking.inside.cameAt ??= sandbox.world.now()
  letInWhoCame(sandbox, booking)
}

export function letInWhoCame(sandbox: Sandbox, booking: StoredBooking) {
  const { status, renterId, inside } = booking
  const { opensAt } = kindOf(booking).entry(booking)
  if (status !== 'confirmed' || !inside.cameAt || sandbox.world.now() < opensAt) return
  letIn(sandbox, booking, renterId, Math.max(inside.cameAt, opensAt))
  notify(sandbox, renterId, booking, { title: 'You’re checked in' })
}

/** Starts the session; of what is used on many days, it is a visit. A team's players follow. */
export function letIn(
  sandbox: Sandbox,
  booking: StoredBooking,
  personId = booking.renterId,
  now = sandbox.world.now(),
) {
  const at = new Date(now).toISOString()
  booking.status = 'active'
  booking.timer ??= { actualStart: at, status: 'running' }
  booking.inside.arrivals[personId] = at
  if (kindOf(booking).byVisits) {
    booking.visits = [{ day: eatDateOf(now), checkedInAt: at }, ...(booking.visits ?? [])]
    booking.visitsUsed = booking.visits.length
  }
  tellBothSides(sandbox, booking)
}

/** Which visit of a membership or pack it was; null for anything else. */
export const visitOf = ({ isMembership, packVisits, visitsUsed = 0 }: StoredBooking) =>
  isMembership
    ? {
        used: visitsUsed,
        total: packVisits ?? null,
        left: packVisits ? packVisits - visitsUsed : null,
      }
    : null
