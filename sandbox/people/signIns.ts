import { createHmac } from 'node:crypto'

import { kept } from '../kept'
import type { Person, World } from '../world'

/* Where people are signed in, and until when that holds. */

/** Signs the tokens. They stay good over a restart, so that an open app stays signed in. */
const signature = (text: string) =>
  createHmac('sha256', 'sandbox').update(text).digest('hex').slice(0, 16)

/** Each sign-in has a token of its own, by its moment; 0 for whoever never had to sign in. */
export const tokenWith = (personId: string, signIn: number) =>
  signIn === 0
    ? `dev:${personId}.${signature(personId)}`
    : `dev:${personId}.${signature(`${personId} ${signIn}`)}.${signIn}`

export function readToken(token: unknown): { personId: string; signIn: number } | null {
  const [, personId = '', , signIn = 0] =
    /^dev:([0-9a-f-]{36})\.([0-9a-f]{16})(?:\.(\d+))?$/.exec(String(token)) ?? []
  const read = { personId, signIn: Number(signIn) }
  return personId && tokenWith(personId, read.signIn) === token ? read : null
}

/** The last one, and from which on they hold, since somebody has set a new password. */
const signIns = kept(() => ({
  last: 0,
  since: new Map<string, number>(),
}))

export function signIn(world: World, { id }: Person): string {
  const known = signIns(world)
  known.last = Math.max(world.now(), known.last + 1)
  return tokenWith(id, known.last)
}

/** Ends all sign-ins of somebody: nobody can tell which one is their own. */
export function endSignIns(world: World, { id }: Person) {
  const known = signIns(world)
  known.last = Math.max(world.now(), known.last + 1)
  known.since.set(id, known.last)
}

export const hasEnded = (world: World, personId: string, signIn: number) =>
  signIn < (signIns(world).since.get(personId) ?? 0)
