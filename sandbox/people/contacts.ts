import { newId } from '../ids'
import { sendNotice, type Push } from '../notifications/push'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { withEmail, withPhone } from './people'

/** How somebody is reached who may not be on ZUVO yet. */
export type Contact = { email?: string; phone?: string }

const personAt = (world: World, { email, phone }: Contact): Person | undefined =>
  email ? withEmail(world, email) : phone ? withPhone(world, phone) : undefined

/** Only who has confirmed an address can be the one who was invited by it. */
export const isReachedBy = ({ email, phone }: Contact, person: Person) =>
  (phone !== undefined && phone === person.phone && person.record.phone_verified) ||
  (email !== undefined && email === person.email && person.record.email_verified)

/** By mail or SMS, and in the app of those who have it. */
export function writeTo(sandbox: Sandbox, contact: Contact, route: string, { title, body }: Push) {
  const { world } = sandbox
  world.sent.push({
    id: newId(),
    at: world.now(),
    kind: contact.email ? 'mail' : 'sms',
    to: contact.email ?? contact.phone ?? '',
    text: `${title}. ${body}`,
  })
  const person = personAt(world, contact)
  if (person) sendNotice(sandbox, person.id, { title, route })
}
