import { newId } from '../ids'
import type { Sandbox } from '../sandbox'
import type { Person } from '../world'

export type Push = {
  title: string
  body?: string
  /** A path within the app. */
  route?: string
}

/** Browsers have no push service of ours: an open app hears of it on the live channel. */
export function sendPush({ world, hub }: Sandbox, person: Person, { title, body, route }: Push) {
  const id = newId()
  const text = [title, body].filter(Boolean).join('\n')
  world.sent.push({ id, at: world.now(), kind: 'push', to: person.phone, text, route })
  hub.tell(person.id, 'live', 'sandbox:push', { id, title, body, route })
}

/** Has somebody's open apps read again what lies at an address of the app. */
export const tellApps = ({ hub }: Sandbox, personId: string, route: string) =>
  hub.tell(personId, 'live', 'live:notification', { route })

/** A push about something that has changed, which open apps read again. */
export function sendNotice(sandbox: Sandbox, personId: string, notice: Push & { route: string }) {
  const person = sandbox.world.people.get(personId)
  if (!person) return
  sendPush(sandbox, person, notice)
  tellApps(sandbox, personId, notice.route)
}
