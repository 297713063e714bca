import { createSandbox } from './sandbox'
import { personId, type Role } from './seeds/people'

type Method = 'GET' | 'POST' | 'PATCH' | 'DELETE'

/** A Tuesday in Nairobi, at this time of day. */
export const tuesdayAt = (clock: string, daysLater = 0) =>
  Date.parse(`2027-01-${String(12 + daysLater).padStart(2, '0')}T${clock}:00+03:00`)

/** A sandbox whose clock stands still until it is moved. */
export function openSandbox(startAt = tuesdayAt('10:00')) {
  let now = startAt
  const sandbox = createSandbox({ now: () => now })

  const personOf = (role: Role) => {
    const person = sandbox.world.people.get(personId(role))
    if (!person) throw new Error(`nobody is ${role}`)
    return person
  }

  /** The app of one of the people: gives the reply's body, and throws a refusal's code. */
  const appOf = (role: Role) => {
    const token = sandbox.tokenOf(personOf(role))
    return async <T>(method: Method, path: string, body?: unknown): Promise<T> => {
      const reply = await sandbox.fetch(
        new Request(`http://sandbox/v1${path}`, {
          method,
          headers: { authorization: `Bearer ${token}`, 'content-type': 'application/json' },
          body: body === undefined ? undefined : JSON.stringify(body),
        }),
      )
      const text = await reply.text()
      const answer = text ? JSON.parse(text) : undefined
      if (!reply.ok) throw new Error(answer.error ?? answer.message)
      return answer as T
    }
  }

  return {
    ...sandbox,
    personOf,
    appOf,
    /** Lets time pass, and everything happen that was due by then. */
    pass: (ms: number) => {
      now += ms
      sandbox.tick()
    },
    passUntil: (at: number) => {
      now = at
      sandbox.tick()
    },
  }
}
