import type { Hono } from 'hono'

import type { Takes } from './listings/taken'
import type { Html } from './page/layout'
import type { Obstacle } from './people/deletion'
import type { Sandbox } from './sandbox'
import type { Person, World } from './world'

type Routes = (sandbox: Sandbox) => Hono

/** A card on the sandbox's own page, kept up to date. Each of its children needs an id. */
export type Card = { id: string; title: string; content: (world: World) => Html[] }

/** What one area of the server brings. `areas.ts` lists them all. */
export type Area = {
  /** Answers the app, below /v1. A fixed path stands before one with a parameter. */
  routes?: Routes[]
  /** Pages for people, and calls that make something happen. */
  pages?: Routes[]
  /** Listens to what others tell, once. */
  start?: (sandbox: Sandbox) => void
  /** Does what is due by the world's clock. */
  tick?: (sandbox: Sandbox) => void
  card?: Card
  /** The time at a place that nobody else can have any more because of this area. */
  takes?: Takes
  /** What keeps somebody's account from being deleted because of this area. */
  obstacles?: (world: World, person: Person) => Obstacle[]
  /** What else somebody loses with their account, in words: what they have paid for and could still use. */
  lost?: (world: World, person: Person) => string[]
  /** Takes away what goes with a deleted account. What others need stays. */
  forget?: (sandbox: Sandbox, person: Person) => void
}
