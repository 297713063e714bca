import { FAMILY_MAX_MEMBERS, FAMILY_RELATIONSHIPS } from '@/rules'

import { choiceIn, textIfAny, type Body } from '../http'
import { newId } from '../ids'
import { sendNotice, tellApps } from '../notifications/push'
import { dropRequests } from '../payments/requests'
import { closeAccount } from '../people/closing'
import { writeTo } from '../people/contacts'
import { withPhone } from '../people/people'
import { phoneIn } from '../people/signUp'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { familyOf, invitationsTo, payerName, paysForOthers, placeOf } from './families'
import { limitsIn } from './limits'
import type { Family, Relative } from './records'

/* Who comes into a family, on what terms, and how they leave it. */

/** The family of somebody who may pay for one more, at this number. */
export function familyWithRoom(world: World, payer: Person, phone: string): Family {
  const family = familyOf(world, payer)
  if (placeOf(world, payer.id)) refuse(409, 'FAMILY_HAS_PAYER')
  if (phone === payer.phone) refuse(409, 'FAMILY_SELF')
  if (family.relatives.some((one) => one.phone === phone)) refuse(409, 'FAMILY_ALREADY_ADDED')
  if (family.relatives.length >= FAMILY_MAX_MEMBERS) refuse(409, 'FAMILY_MAX')
  return family
}

/** Asks an adult, who may not have an account yet. */
export function inviteAdult(sandbox: Sandbox, payer: Person, body: Body) {
  const { world } = sandbox
  const phone = phoneIn(body)
  const family = familyWithRoom(world, payer, phone)
  const person = withPhone(world, phone)
  if (person?.record.teen) refuse(409, 'FAMILY_PHONE_IS_TEEN')
  if (person && placeOf(world, person.id)) refuse(409, 'FAMILY_ALREADY_MEMBER')
  if (person && paysForOthers(world, person)) refuse(409, 'FAMILY_PHONE_LEADS_A_FAMILY')
  family.relatives.push({
    id: newId(),
    phone,
    personId: null,
    status: 'invited',
    kind: 'adult',
    name: textIfAny(body, 'name')?.trim() ?? null,
    relationship: choiceIn(body, 'relationship', FAMILY_RELATIONSHIPS),
    ...limitsIn(body, 'adult'),
  })
  writeTo(sandbox, { phone }, '/family', {
    title: `${payerName(world, family)} wants to pay for your bookings`,
    body: 'Open Family in your ZUVO profile to accept',
  })
  return { has_account: person !== undefined }
}

export function answerInvitation(
  sandbox: Sandbox,
  person: Person,
  id: string,
  answer: 'accept' | 'decline',
) {
  const { world } = sandbox
  const { family, relative } =
    invitationsTo(world, person).find((one) => one.relative.id === id) ??
    refuse(404, 'FAMILY_INVITE_GONE')
  const name = person.record.full_name ?? 'They'
  if (answer === 'decline') {
    family.relatives = family.relatives.filter((one) => one !== relative)
  } else {
    if (placeOf(world, person.id)) refuse(409, 'FAMILY_HAS_PAYER')
    if (paysForOthers(world, person)) refuse(409, 'FAMILY_HAS_PEOPLE')
    Object.assign(relative, { status: 'active', personId: person.id, name })
  }
  sendNotice(sandbox, family.payerId, {
    title: `${name} ${answer === 'accept' ? 'is in your family now' : 'declined your invitation'}`,
    route: '/family',
  })
}

/** The other side reads it again. */
const tellRelative = (sandbox: Sandbox, { personId }: Relative) =>
  personId && tellApps(sandbox, personId, '/family')

const relativeIn = (family: Family, id: string) =>
  family.relatives.find((one) => one.id === id) ?? refuse(404, 'FAMILY_MEMBER_GONE')

export function changeRelative(sandbox: Sandbox, payer: Person, id: string, body: Body) {
  const relative = relativeIn(familyOf(sandbox.world, payer), id)
  if (body.status === undefined) Object.assign(relative, limitsIn(body, relative.kind))
  else if (relative.status === 'invited') refuse(409, 'FAMILY_STATUS')
  else relative.status = choiceIn(body, 'status', ['active', 'paused'])
  tellRelative(sandbox, relative)
}

/** What they have asked for is off. What is paid stays as it is. */
function dismiss(sandbox: Sandbox, family: Family, relative: Relative, why?: string) {
  family.relatives = family.relatives.filter((one) => one !== relative)
  dropRequests(
    sandbox,
    ({ payerId, bill }) => payerId === family.payerId && bill.buyerId === relative.personId,
    why,
  )
}

export function removeRelative(sandbox: Sandbox, payer: Person, id: string) {
  const family = familyOf(sandbox.world, payer)
  const relative = relativeIn(family, id)
  const person = sandbox.world.people.get(relative.personId ?? '')
  if (relative.kind === 'teen' && person) closeAccount(sandbox, person)
  dismiss(sandbox, family, relative, 'Not paid: you’re no longer in the family')
  tellRelative(sandbox, relative)
}

export function leaveFamily(sandbox: Sandbox, person: Person) {
  const { family, relative } = placeOf(sandbox.world, person.id) ?? refuse(404, 'FAMILY_NONE')
  if (relative.kind === 'teen') refuse(403, 'TEEN_NOT_ALLOWED')
  dismiss(sandbox, family, relative)
  sendNotice(sandbox, family.payerId, {
    title: `${person.record.full_name ?? 'Somebody'} has left your family`,
    route: '/family',
  })
}
