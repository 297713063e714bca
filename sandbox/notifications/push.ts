import { newId } from '../ids'
import type { Sandbox } from '../sandbox'
import type { Person } from '../world'
import { keepNotice } from './inbox'

export type Push = {
  title: string
  body?: string
  /** A path within the app. */
  route?: string
}

/**
 * A push to somebody's phone, which stays in their inbox. Browsers have no push service of ours: an
 * open app hears of it on the live channel. Open apps read again what it is about.
 */
export function sendPush(sandbox: Sandbox, person: Person, { title, body, route }: Push) {
  if (person.closedAt) return
  const { world, hub } = sandbox
  const sent = { id: newId(), at: world.now() }
  const text = [title, body].filter(Boolean).join('\n')
  world.sent.push({ ...sent, kind: 'push', to: person.phone, text, route })
  keepNotice(world, person.id, { ...sent, title, body, route })
  hub.tell(person.id, 'live', 'sandbox:push', { id: sent.id, title, body, route })
  tellApps(sandbox, person.id, route)
}

/** Has somebody's open apps read again what lies at an address of the app, and their inbox. */
export const tellApps = ({ hub }: Pick<Sandbox, 'hub'>, personId: string, route?: string) =>
  hub.tell(personId, 'live', 'live:notification', { route })

/** A push to somebody who is known by their id. */
export function sendNotice(sandbox: Sandbox, personId: string, notice: Push & { route: string }) {
  const person = sandbox.world.people.get(personId)
  if (person) sendPush(sandbox, person, notice)
}
