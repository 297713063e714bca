import {
  bandForScore,
  handleBaseFromName,
  LEGAL_VERSION,
  NEW_RENTER_START_SCORE,
  normalizeEmail,
  normalizePhone,
  passwordProblem,
} from '@/rules'

import { textIn, type Body } from '../http'
import { newId } from '../ids'
import { refuse } from '../refusal'
import type { Person, World } from '../world'
import { newAccount } from './account'
import { holderOf } from './called'
import type { Contact } from './contacts'
import { mailLink } from './emailLinks'
import { withEmail, withPhone } from './people'

function freeHandle(world: World, name: string) {
  const base = handleBaseFromName(name)
  for (let n = 2, handle = base; ; n++) {
    if (!holderOf(world, handle)) return handle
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
  mailLink(world, person)
  return person
}

/** Whoever is reached there. They may have to open an account first. */
export function personReachedAt(
  world: World,
  { phone, email }: Contact,
  name?: string | null,
): Person {
  const known = phone ? withPhone(world, phone) : withEmail(world, email ?? '')
  return (
    known ??
    addPerson(world, {
      phone: phone ?? `+25470101${String(world.people.size).padStart(4, '0')}`,
      email: email ?? null,
      password: null,
      google: null,
      fullName: name ?? 'Somebody New',
      phoneVerified: phone !== undefined,
      emailVerified: email !== undefined,
    })
  )
}

// What is asked of whoever wants an account

export const phoneIn = (body: Body) =>
  normalizePhone(textIn(body, 'phone')) ?? refuse(400, 'PHONE_INVALID')

export const emailIn = (body: Body) =>
  normalizeEmail(textIn(body, 'email')) ?? refuse(400, 'EMAIL_INVALID')

/** A good password, for an account with this number and address. */
export function passwordIn(body: Body, owner: { phone: string; email: string | null }) {
  const password = textIn(body, 'password')
  const problem = passwordProblem(password, owner)
  return problem ? refuse(400, problem) : password
}

/** Who wants to register, and whether the address stands unconfirmed on another account. */
export function applicantIn(world: World, body: Body) {
  const phone = phoneIn(body)
  const email = emailIn(body)
  if (withPhone(world, phone)) refuse(409, 'PHONE_TAKEN')
  const holder = withEmail(world, email)
  if (holder?.record.email_verified) refuse(409, 'EMAIL_TAKEN')
  return { phone, email, emailClaimed: holder !== undefined }
}
