import type { CurrentUser } from '@/core/api/records/user'
import { maskPhone, parseIdentifier } from '@/rules'

import { textIn, type Body } from '../http'
import { refuse } from '../refusal'
import type { Person, World } from '../world'

const everybody = (world: World) => [...world.people.values()].filter(({ closedAt }) => !closedAt)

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
