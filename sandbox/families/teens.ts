import { ADULT_AGE, ageOn, maskPhone, passwordProblem, TEEN_MIN_AGE } from '@/rules'

import { textIn, type Body } from '../http'
import { newId } from '../ids'
import { rightCode, sendCodes } from '../people/oneTimeCodes'
import { withPhone } from '../people/people'
import { addPerson, phoneIn } from '../people/signUp'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { limitsIn } from './limits'
import { familyWithRoom } from './relatives'

const purposeOf = (payer: Person, phone: string) => `teen:${payer.id}:${phone}`

/** The number of a child who has no account yet, and a family with room for them. */
function childIn(world: World, payer: Person, body: Body) {
  const phone = phoneIn(body)
  const family = familyWithRoom(world, payer, phone)
  if (withPhone(world, phone)) refuse(409, 'PHONE_TAKEN')
  return { phone, family }
}

/** The child reads the code out to whoever opens the account: so they are together, and both agree. */
export function sendTeenCode({ world }: Sandbox, payer: Person, body: Body) {
  const { phone } = childIn(world, payer, body)
  if (world.controls.smsDown) refuse(503, 'SMS_UNAVAILABLE')
  sendCodes(world, [{ kind: 'sms', to: phone, purpose: purposeOf(payer, phone) }])
  return { sent_to: maskPhone(phone) }
}

/** How old somebody is in Kenya who was born on "2011-04-23". */
export const ageOf = (dateOfBirth: string, now: number) =>
  ageOn(new Date(`${dateOfBirth}T00:00:00+03:00`), now)

/** "2011-04-23", of somebody who is old enough for an account, and too young for one of their own. */
function birthIn(body: Body, now: number): string {
  const date = textIn(body, 'date_of_birth').trim()
  const at = new Date(`${date}T00:00:00Z`)
  const isDate = !Number.isNaN(at.getTime()) && at.toISOString().startsWith(date)
  if (!/^\d{4}-\d\d-\d\d$/.test(date) || !isDate) refuse(400, 'DATE_OF_BIRTH_INVALID')
  const age = ageOf(date, now)
  return age >= TEEN_MIN_AGE && age < ADULT_AGE ? date : refuse(400, 'TEEN_AGE')
}

export function openTeenAccount({ world }: Sandbox, payer: Person, body: Body) {
  const { phone, family } = childIn(world, payer, body)
  if (body.consent !== true) refuse(400, 'TEEN_CONSENT_REQUIRED')
  const fullName = textIn(body, 'full_name').trim()
  const dateOfBirth = birthIn(body, world.now())
  const limits = limitsIn(body, 'teen')
  const password = textIn(body, 'password')
  const problem = passwordProblem(password, { phone, email: null })
  if (problem) refuse(400, problem)
  rightCode(world, purposeOf(payer, phone), body.code).used = true

  const person = addPerson(world, {
    phone,
    password,
    fullName,
    email: null,
    google: null,
    phoneVerified: true,
    emailVerified: false,
  })
  // Teens have no public profile.
  Object.assign(person.record, { teen: true, handle: null })
  family.relatives.push({
    id: newId(),
    phone,
    personId: person.id,
    name: fullName,
    status: 'active',
    kind: 'teen',
    relationship: 'child',
    dateOfBirth,
    ...limits,
  })
}
