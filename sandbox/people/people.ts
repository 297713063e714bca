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

/** All handles that lead to somebody, the one they go by first. */
export const handlesOf = ({ record, formerHandles }: Person): string[] => [
  ...(record.handle ? [record.handle] : []),
  ...formerHandles,
]

export const withPhone = (world: World, phone: string) =>
  everybody(world).find((person) => person.phone === phone)

const holdersOf = (world: World, email: string) =>
  everybody(world).filter((person) => person.email === email)

/** Whoever has confirmed the address, else whoever gave it first. */
export const withEmail = (world: World, email: string): Person | undefined => {
  const holders = holdersOf(world, email)
  return holders.find(({ record }) => record.email_verified) ?? holders[0]
}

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

export function refuseTakenEmail(world: World, email: string) {
  if (withEmail(world, email)?.record.email_verified) refuse(409, 'EMAIL_TAKEN')
}

/** Someone who has proven an address takes it over from accounts that never confirmed it. */
export function releaseEmail(world: World, email: string, to?: Person) {
  refuseTakenEmail(world, email)
  for (const holder of holdersOf(world, email)) if (holder !== to) holder.email = null
}
