import type { ConditionRecord } from '@/core/api/records/condition'
import {
  CHECKOUT_RECORD_FROM_MS,
  CONDITION_NOTES_MAX,
  CONDITION_RECORD_TYPES,
  type ConditionRecordType,
  FUEL_LEVELS,
  groupOf,
  requiredAngles,
  requiresConditionRecord,
} from '@/rules'

import { notify, tellBothSides } from '../bookings/news'
import { isOver } from '../bookings/outcome'
import type { StoredBooking } from '../bookings/records'
import { payoutAt } from '../bookings/release'
import { choiceIn, type Body } from '../http'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { uploadedPicture } from '../uploads/uploads'
import type { Person, World } from '../world'
import { recordsOf, routeTo, type StoredRecord } from './records'

export function groupWithRecords({ listing }: StoredBooking): 'car' | 'venue' {
  const group = listing && groupOf(listing.category)
  return group && requiresConditionRecord(group)
    ? (group as 'car' | 'venue')
    : refuse(409, 'NO_CONDITION_RECORD_FOR_CATEGORY')
}

export const typeIn = (body: Body): ConditionRecordType =>
  choiceIn(body, 'type', CONDITION_RECORD_TYPES)

export const noteIn = (value: unknown, longest: number) =>
  String(value ?? '')
    .trim()
    .slice(0, longest) || null

/** What is to be checked and signed, as the renter reads it: "Checkout photos of Silver saloon". */
export const nameOf = (booking: StoredBooking, type: ConditionRecordType) => {
  const isCar = groupWithRecords(booking) === 'car'
  const when =
    type === 'return' ? (isCar ? 'Return' : 'Post-event') : isCar ? 'Checkout' : 'Pre-event'
  return `${when} photos of ${booking.listing?.title}`
}

/** Nothing is handed over any more to whoever counts as a no-show. */
export function refuseNoShow({ timer }: StoredBooking) {
  if (timer?.status === 'no_show') refuse(409, 'CHECKIN_CLOSED')
}

function refuseWrongMoment(world: World, booking: StoredBooking, type: ConditionRecordType) {
  const { status, startDatetime } = booking
  refuseNoShow(booking)
  const hasStarted = status === 'active' || isOver(booking)
  if (type === 'return') {
    if (!hasStarted) refuse(409, 'BOOKING_NOT_IN_PROGRESS')
    // Once it is over, nobody can hold up the owner by never signing how it left.
    const isSigned = recordsOf(world).get(booking.id)?.checkout?.signed
    if (!isSigned && !isOver(booking)) refuse(409, 'CHECKOUT_NOT_SIGNED')
    return
  }
  if (!hasStarted && status !== 'confirmed') refuse(409, 'BOOKING_NOT_CONFIRMED')
  if (world.now() < Date.parse(startDatetime) - CHECKOUT_RECORD_FROM_MS) {
    refuse(409, 'TOO_EARLY_FOR_CHECKOUT')
  }
}

/** What a car's dashboard says. A venue has none. */
function dashboardIn(body: Body, group: 'car' | 'venue', before?: ConditionRecord) {
  if (group === 'venue') return { odometerReading: null, fuelLevel: null }
  const km = body.odometer_reading
  const fuelLevel = FUEL_LEVELS.find((level) => level === body.fuel_level)
  if (typeof km !== 'number' || !Number.isSafeInteger(km) || km < 0 || !fuelLevel) {
    return refuse(400, 'ODOMETER_AND_FUEL_REQUIRED')
  }
  if (km < (before?.odometerReading ?? 0)) refuse(400, 'ODOMETER_WENT_BACKWARDS')
  return { odometerReading: km, fuelLevel }
}

/** One photo from each angle, all sent by this person for this booking. */
function photosIn(world: World, { photos }: Body, booking: StoredBooking, person: Person) {
  const sent = Array.isArray(photos) ? (photos as Body[]) : []
  const store = `bookings/${booking.id}/condition/${person.id}`
  return requiredAngles(groupWithRecords(booking)).map((angle) => {
    const photo = sent.find((one) => one.angle === angle)
    return {
      angle,
      url: uploadedPicture(world, store, photo?.public_id, 'PHOTO_NOT_FOR_BOOKING'),
    }
  })
}

/** The owner's side has taken all photos: the renter is asked to look at them and sign. */
export function takeRecord(sandbox: Sandbox, booking: StoredBooking, person: Person, body: Body) {
  const { world } = sandbox
  const type = typeIn(body)
  const group = groupWithRecords(booking)
  const records = recordsOf(world).get(booking.id) ?? {}
  refuseWrongMoment(world, booking, type)
  if (records[type]?.signed) refuse(409, 'ALREADY_SIGNED')
  // Sent once more after a lost answer. The renter may be reading the first one.
  if (records[type]) return

  const dashboard = dashboardIn(body, group, type === 'return' ? records.checkout : undefined)
  const record: StoredRecord = {
    signed: false,
    signedAt: null,
    photos: photosIn(world, body, booking, person),
    notes: noteIn(body.notes, CONDITION_NOTES_MAX),
    ...dashboard,
    renterRemark: null,
    ai:
      type === 'return'
        ? { status: 'pending', damageSuspected: false, score: 0, narrative: null, findings: [] }
        : null,
    inside: { takenAt: world.now(), code: null },
  }
  recordsOf(world).set(booking.id, { ...records, [type]: record })
  if (type === 'return') booking.fundsReleaseAt = payoutAt(world, booking)
  tellBothSides(sandbox, booking)
  notify(sandbox, booking.renterId, booking, {
    title: 'Check the photos and sign',
    body: nameOf(booking, type),
    route: routeTo(booking, type),
  })
}
