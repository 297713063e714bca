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

/** The same, and an open app reads again what the notice is about. */
export function sendNotice(sandbox: Sandbox, person: Person, notice: Push & { route: string }) {
  sendPush(sandbox, person, notice)
  sandbox.hub.tell(person.id, 'live', 'live:notification', { route: notice.route })
}
