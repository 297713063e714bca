import type { Body } from '../http'
import { forgetPhones } from '../notifications/phones'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { mailLink } from './emailLinks'
import { rightCode, sendCodes } from './oneTimeCodes'
import { refuseTakenEmail } from './people'
import { endSignIns } from './signIns'
import { emailIn, passwordIn } from './signUp'

/* How somebody who can’t sign in any more, or fears that others can, gets a new password. */

export const passwordCode = ({ id }: Person) => `password:${id}`

export const confirmedEmailOf = ({ email, record }: Person) =>
  record.email_verified ? email : null

/** Gives the address, or null where the code went by text message. */
export function sendPasswordCode(world: World, person: Person, { bySms = false } = {}) {
  const email = bySms ? null : confirmedEmailOf(person)
  if (!email && world.controls.smsDown) refuse(503, 'SMS_UNAVAILABLE')
  const to = email ?? person.phone
  sendCodes(world, [{ kind: email ? 'mail' : 'sms', to, purpose: passwordCode(person) }])
  return email
}

/** With the code that was sent. Signs out everywhere, and no phone gets pushes any more. */
export function setPassword(sandbox: Sandbox, person: Person, body: Body) {
  const { world, hub } = sandbox
  const code = rightCode(world, passwordCode(person), body.otp)
  const email = person.email ?? (body.email ? emailIn(body) : null)
  const password = passwordIn(body, { phone: person.phone, email })
  if (person.email === null && email) refuseTakenEmail(world, email)
  code.used = true
  Object.assign(person, { email, password, wrongTries: 0, lockedUntil: 0 })
  mailLink(world, person)
  endSignIns(world, person)
  forgetPhones(world, person)
  hub.shutOut(person.id)
}
