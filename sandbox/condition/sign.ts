import { randomInt } from 'node:crypto'

import {
  CONDITION_OTP_MAX_ATTEMPTS,
  CONDITION_OTP_TTL_MS,
  CONDITION_REMARK_MAX,
  type ConditionRecordType,
} from '@/rules'

import { noteArrival } from '../bookings/checkIn'
import { notify, tellBothSides } from '../bookings/news'
import type { StoredBooking } from '../bookings/records'
import type { Body } from '../http'
import { newId } from '../ids'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { recordsOf, routeTo, type StoredRecord } from './records'
import { nameOf, noteIn, refuseNoShow, typeIn } from './take'

const CODE_LENGTH = 6

const unsigned = (world: World, { id }: StoredBooking, type: ConditionRecordType) => {
  const record = recordsOf(world).get(id)?.[type] ?? refuse(409, 'RECORD_NOT_FOUND')
  return record.signed ? refuse(409, 'ALREADY_SIGNED') : record
}

/** For renters without the app at hand. They give the code to the owner, who types it in. */
export function sendSigningCode(world: World, booking: StoredBooking, type: ConditionRecordType) {
  const record = unsigned(world, booking, type)
  const renter = world.people.get(booking.renterId)
  const at = world.now()
  const code = String(randomInt(10 ** CODE_LENGTH)).padStart(CODE_LENGTH, '0')
  record.inside.code = { text: code, sentAt: at, wrongTries: 0 }
  world.sent.push({
    id: newId(),
    at,
    kind: 'sms',
    to: renter?.phone ?? '',
    text: `${code} signs the ${nameOf(booking, type)}. Give it to the owner only if the photos are right.`,
    code,
  })
}

function checkCode(world: World, { inside }: StoredRecord, typed: unknown) {
  if (typeof typed !== 'string' || !typed) refuse(400, 'OTP_REQUIRED')
  const { code } = inside
  if (!code || world.now() >= code.sentAt + CONDITION_OTP_TTL_MS) return refuse(400, 'OTP_EXPIRED')
  if (code.wrongTries >= CONDITION_OTP_MAX_ATTEMPTS) refuse(400, 'OTP_INVALIDATED')
  if (code.text === typed) return
  code.wrongTries += 1
  refuse(400, 'OTP_INCORRECT')
}

/** The renter signs in the app, or the owner with the code that the renter has passed on. */
export function signRecord(sandbox: Sandbox, booking: StoredBooking, person: Person, body: Body) {
  const { world } = sandbox
  const type = typeIn(body)
  const record = unsigned(world, booking, type)
  refuseNoShow(booking)
  const isRenter = person.id === booking.renterId
  if (!isRenter) checkCode(world, record, body.otp)
  Object.assign(record, {
    signed: true,
    signedAt: new Date(world.now()).toISOString(),
    renterRemark: isRenter ? noteIn(body.remark, CONDITION_REMARK_MAX) : null,
  })
  tellBothSides(sandbox, booking)
  notify(sandbox, isRenter ? booking.ownerId : booking.renterId, booking, {
    title: isRenter ? 'The renter has signed' : 'Signed with your code',
    body: nameOf(booking, type),
    route: routeTo(booking, type),
  })
  if (type === 'checkout') noteArrival(sandbox, booking)
}
