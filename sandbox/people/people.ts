import type { CurrentUser } from '@/core/api/records/user'
import {
  bandForScore,
  handleBaseFromName,
  LEGAL_VERSION,
  maskPhone,
  NEW_RENTER_START_SCORE,
  parseIdentifier,
} from '@/rules'

import { textIn, type Body } from '../http'
import { newId } from '../ids'
import { refuse } from '../refusal'
import type { Person, World } from '../world'
import { newAccount } from './account'

const everybody = (world: World) => [...world.people.values()]

/** What people see of themselves. */
export const ownRecord = ({ id, phone, email, record }: Person): CurrentUser => ({
  ...record,
  id,
  email,
  phone_masked: maskPhone(phone),
})

export const withPhone = (world: World, phone: string) =>
  everybody(world).find((person) => person.phone === phone)

export const withEmail = (world: World, email: string) =>
  everybody(world).find((person) => person.email === email)

export function findPerson(world: World, identifier: string): Person | undefined {
  const parsed = parseIdentifier(identifier)
  if (!parsed) return refuse(400, 'IDENTIFIER_INVALID')
  return parsed.kind === 'phone' ? withPhone(world, parsed.value) : withEmail(world, parsed.value)
}

/** Whom a call of the sandbox's page names by id, phone number or e-mail address. */
export function personIn(world: World, body: Body, field = 'person'): Person {
  const named = textIn(body, field)
  return world.people.get(named) ?? findPerson(world, named) ?? refuse(404, 'NOT_FOUND')
}

/** Someone who has proven an address takes it over from an account that never confirmed it. */
export function releaseEmail(world: World, email: string) {
  const holder = withEmail(world, email)
  if (holder?.record.email_verified) refuse(409, 'EMAIL_TAKEN')
  if (holder) holder.email = null
}

function freeHandle(world: World, name: string) {
  const taken = new Set(everybody(world).map(({ record }) => record.handle))
  const base = handleBaseFromName(name)
  for (let n = 2, handle = base; ; n++) {
    if (!taken.has(handle)) return handle
    handle = `${base}${n}`
  }
}

type SignUp = Pick<Person, 'phone' | 'email' | 'password' | 'google'> & {
  fullName: string
  phoneVerified: boolean
  emailVerified: boolean
}

export function addPerson(
  world: World,
  { fullName, phoneVerified, emailVerified, ...account }: SignUp,
) {
  const person = newAccount({
    ...account,
    id: newId(),
    record: {
      full_name: fullName,
      handle: fullName ? freeHandle(world, fullName) : null,
      phone_verified: phoneVerified,
      email_verified: emailVerified,
      kyc_status: 'none',
      licence_status: 'none',
      interests: [],
      wallet_balance_cents: 0,
      loyalty_tier: 'new',
      score_band: bandForScore(NEW_RENTER_START_SCORE),
      zuvo_score: NEW_RENTER_START_SCORE,
      completed_bookings: 0,
      member_since: new Date(world.now()).toISOString(),
      legal_version: LEGAL_VERSION,
      terms_version: LEGAL_VERSION,
    },
  })
  world.people.set(person.id, person)
  return person
}
