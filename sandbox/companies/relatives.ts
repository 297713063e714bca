import type { MyCompany } from '@/core/api/records/company'
import { DEPENDANT_RELATIONSHIPS, normalizePhone, PERSON_NAME_LENGTH } from '@/rules'

import { textIfAny, textIn, type Body } from '../http'
import { sendNotice, tellApps } from '../notifications/push'
import { isReachedBy, writeTo } from '../people/contacts'
import { withPhone } from '../people/people'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { addPlace, hasPlace } from './inviting'
import { changeMember, relativesOf } from './people'
import type { Membership } from './rights'

/* Relatives whom people take along on their wellness plan. */

/** Null for those who can't take anybody along. */
export function familyOf(world: World, { company, member }: Membership): MyCompany['family'] {
  const relatives = relativesOf(company, member)
  const mayAdd = !member.dependantOf && member.planId !== null && company.dependantsMax > 0
  if (!mayAdd && relatives.length === 0) return null
  return {
    max: company.dependantsMax,
    members: relatives.map(({ id, personId, invitation, relationship = null }) => ({
      id,
      relationship,
      name: world.people.get(personId ?? '')?.record.full_name ?? invitation?.name ?? null,
      phone: invitation?.contact.phone ?? null,
      status: personId === null ? 'invited' : 'active',
    })),
  }
}

/** Whoever has an account is asked in the app; others sign up with the number, and are on the plan. */
export function addRelative(sandbox: Sandbox, { company, member }: Membership, body: Body) {
  const { world } = sandbox
  if (member.pausedAt !== null) refuse(403, 'MEMBER_PAUSED')
  if (member.dependantOf) refuse(403, 'FAMILY_CANT_ADD')
  if (company.dependantsMax === 0) refuse(409, 'FAMILY_OFF')
  if (!member.planId) refuse(409, 'NO_WELLNESS_PLAN')
  const relationship =
    DEPENDANT_RELATIONSHIPS.find((known) => known === body.relationship) ??
    refuse(400, 'INVALID_RELATIONSHIP')
  const phone = normalizePhone(textIn(body, 'phone')) ?? refuse(400, 'PHONE_INVALID')
  const employee = world.people.get(member.personId ?? '')
  const person = withPhone(world, phone)
  if (person && person === employee) refuse(409, 'FAMILY_NOT_YOURSELF')
  if (person?.record.teen) refuse(403, 'DEPENDANT_UNDER_18')
  const contact = { phone }
  if (hasPlace(world, company, contact)) refuse(409, 'ALREADY_A_MEMBER')
  if (relativesOf(company, member).length >= company.dependantsMax) refuse(409, 'FAMILY_FULL')

  const invitation = addPlace(world, company, {
    contact,
    name: textIfAny(body, 'name')?.trim().slice(0, PERSON_NAME_LENGTH[1]) ?? null,
    role: 'booker',
    department: null,
    bookingLimitCents: null,
    monthlyLimitCents: null,
    planId: member.planId,
    dependantOf: member.id,
    relationship,
  })
  invitation.state = 'sent'
  writeTo(sandbox, contact, '/company', {
    title: `${employee?.record.full_name ?? 'A relative'} takes you along on their wellness plan`,
    body: person
      ? 'Say yes in the app.'
      : `${company.name} pays. Sign up on ZUVO with this number, and you are on it.`,
  })
}

export function removeRelative(sandbox: Sandbox, person: Person, place: Membership, id: string) {
  const relative = relativesOf(place.company, place.member).find((one) => one.id === id)
  if (relative) changeMember(sandbox, person, place.company, relative, { remove: true })
}

/** Signing up with the number that the text went to says yes to it. */
export function followRelatives(sandbox: Sandbox) {
  const { world } = sandbox
  for (const company of world.companies.values()) {
    for (const relative of company.members) {
      const { invitation, dependantOf, personId } = relative
      if (!dependantOf || personId || !invitation) continue
      const person = withPhone(world, invitation.contact.phone ?? '')
      const isNew = person && Date.parse(person.record.member_since ?? '') >= invitation.at
      if (!isNew || person.record.teen || !isReachedBy(invitation.contact, person)) continue
      Object.assign(relative, { personId: person.id, joinedAt: world.now() })
      const route = `/company/${company.id}`
      sendNotice(sandbox, person.id, { title: 'You are on the wellness plan', route })
      const employee = company.members.find(({ id }) => id === dependantOf)
      if (employee?.personId) tellApps(sandbox, employee.personId, route)
    }
  }
}
