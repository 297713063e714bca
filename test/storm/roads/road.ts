import { DAY_MS } from '@/rules'
import type { Dice } from '@sandbox/listings/dice'
import type { Role } from '@sandbox/people/seed'
import { appWith } from '@sandbox/testClient'
import type { Person, World } from '@sandbox/world'

import type { TestSandbox } from '../../sandboxConnection'

/** What there is before the storm. */
export type Calm = {
  sandbox: TestSandbox
  world: World
  person: Person
  dice: Dice
  personOf: (role: Role) => Person
  /** The app of one of the people, with a line that holds. */
  appOf: (role: Role) => ReturnType<typeof appWith>
}

/** How somebody who has it gets the same once more, and knows that they have. */
export type Again = {
  /**
   * Nobody can have it twice, so they give it up first: what they press for that, and what tells them.
   */
  undo?: { presses: readonly RegExp[]; done: RegExp }
  /** How the last one comes to its end, which would take weeks. */
  meanwhile?: (world: World, person: Person) => void
  /** Where this comes up, they have got the next one. */
  news?: RegExp
  /** How many they have, by what the screen says. Without both, that is `done` once more. */
  counts?: (texts: readonly string[], person: Person, world: World) => number
}

/** A way to spend money, or to get it back, as one person goes it. */
export type Road = {
  name: string
  as: Role
  /** How lists name what is bought there. */
  title?: string
  /** What they type, by the label of the field. */
  types?: Readonly<Record<string, string>>
  /** Where it begins; may prepare the sandbox for it. */
  begin: (calm: Calm) => string | Promise<string>
  /** Where they look when they don't know how things stand. Left out: where it began. */
  overview?: string
  /** What the person presses on their way: of all they see, what stands first here. */
  presses: readonly RegExp[]
  /**
   * Where one of these stands, the person has what they wanted. Left out: once the first of `presses`
   * is no longer asked for.
   */
  done?: RegExp
  /** Where this stands, it can't be had any more. */
  lost?: RegExp
  /** Now and then, whoever has it wants it again. Left out: it can be had once. */
  again?: Again
  /**
   * The server sells another one to whoever asks for another amount, pays in another way or takes
   * another phone: it can't tell that the first request only came too late. One without keys can't tell
   * that of the same either.
   */
  sellsAgain?: true
  /** Only the phone knows what the wallet has paid of it: they stay with it, and with its time. */
  onePhone?: true
  /** The app asks whether they are sure: nothing is to happen without a yes. */
  asksFirst?: true
  /** Somebody else has been on this road before, on the same phone, and then signed out. */
  after?: Road
  /** How often they have it by the sandbox's books. */
  had: (world: World, person: Person) => number
}

/** Whatever leads on from a payment that was interrupted. */
export const GO_ON = [
  /^Complete payment$/,
  /^Pay now$/,
  /^Continue$/,
  /^Try again$/,
  /^OK$/,
] as const

/** What people press, too, who change their mind or lose patience. */
export const DETOURS = [
  /^Didn’t get it/,
  /^Pay from a different number$/,
  /^Pay with M-Pesa instead$/,
  /^Open the card page again$/,
  /^Change( number)?$/,
  /^📱 M-Pesa$/,
  /^💳 Card$/,
  /^Not now$/,
  /^Cancel$/,
  /^Keep( |$)/,
]

export const PAID = ['confirmed', 'active', 'completed']

/** Noon in Nairobi or some hours from it, some days from now. */
const noon = (world: World, days: number, hours = 0) =>
  new Date((Math.floor(world.now() / DAY_MS) + days + (9 + hours) / 24) * DAY_MS)

/** An hour from two in the afternoon, or so many, some days from now. */
export function afternoon(world: World, days: number, hours = 1) {
  const [start, end] = [noon(world, days, 2), noon(world, days, 2 + hours)]
  return { start: start.toISOString(), end: end.toISOString() }
}

/** "2027-01-14" */
export const dayIn = (world: World, days: number) => noon(world, days).toISOString().slice(0, 10)
