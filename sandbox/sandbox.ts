import { Hono, type Context } from 'hono'
import { cors } from 'hono/cors'

import type { Area, Card } from './area'
import { AREAS } from './areas'
import { doneOnce } from './doneOnce'
import { createHub, type Hub } from './hub'
import { withoutNewer } from './newer'
import { noteDevice } from './people/devices'
import { hasEnded, readToken, signIn, tokenWith } from './people/signIns'
import { Refusal, refuse } from './refusal'
import { troubles } from './troubles'
import { createWorld, type Person, type World } from './world'

/** What every family of routes works with. */
export type Sandbox = {
  world: World
  hub: Hub
  /** A token as every call brings it, for somebody who is signed in already. */
  tokenOf: (person: Person) => string
  /** What a sign-in hands out: a token that only one phone has. */
  signIn: (person: Person) => string
  /** Whoever calls; refuses a call without a good token. */
  caller: (c: Context) => Person
  /** Whoever looks, or nobody known: for what is there without an account too. */
  viewer: (c: Context) => Person | undefined
  /** What the areas show on the sandbox's own page. */
  cards: readonly Card[]
  areas: readonly Area[]
  /** Does what is due by the world's clock. A served sandbox calls it by itself, a test by hand. */
  tick: () => void
  /**
   * Forgets everything that happened; whoever was there from the start stays signed in. What the
   * routes remember must therefore live in the world, and be read from there each time. Its clock may
   * be set ahead, so that the new world begins on another day.
   */
  startOver: (clockOffsetMs?: number) => void
}

/**
 * A whole ZUVO server in memory. It opens no port: `serve.ts` does that, and tests call it as it
 * stands through `fetch`.
 */
export function createSandbox({ now = () => Date.now() }: { now?: () => number } = {}) {
  const world = createWorld(now)
  world.takes = AREAS.flatMap(({ takes }) => takes ?? [])
  const holderOf = (token: unknown) => {
    const { personId, signIn } = readToken(token) ?? { personId: '', signIn: 0 }
    const person = world.people.get(personId)
    return person && { person, isOut: hasEnded(world, personId, signIn) }
  }
  const hub = createHub(holderOf)

  const viewer = (c: Context) => {
    const holder = holderOf(c.req.header('authorization')?.replace(/^Bearer /, ''))
    return holder?.person.closedAt || holder?.isOut ? undefined : holder?.person
  }

  const sandbox: Sandbox = {
    world,
    hub,
    tokenOf: ({ id }) => tokenWith(id, 0),
    signIn: (person) => signIn(world, person),
    caller: (c) => viewer(c) ?? refuse(401, 'UNAUTHORIZED'),
    viewer,
    cards: AREAS.flatMap(({ card }) => card ?? []),
    areas: AREAS,
    tick: () => AREAS.forEach(({ tick }) => tick?.(sandbox)),
    startOver: (clockOffsetMs) => {
      const { onPromptAnswered, onCardAnswered, takes } = world
      Object.assign(world, createWorld(now, clockOffsetMs), {
        onPromptAnswered,
        onCardAnswered,
        takes,
      })
    },
  }

  for (const { start } of AREAS) start?.(sandbox)

  const v1 = new Hono()
  // Apps set their clock by it, also when nothing else comes through.
  v1.use(async (c, next) => {
    await next()
    c.header('Date', new Date(world.now()).toUTCString())
  })
  v1.use(troubles(world), (c, next) => {
    sandbox.tick()
    const person = viewer(c)
    if (person) noteDevice(world, person, c)
    return next()
  })
  v1.use(withoutNewer(world), doneOnce(world, viewer))
  for (const routes of AREAS.flatMap((area) => area.routes ?? [])) v1.route('/', routes(sandbox))

  const app = new Hono()
  // The browser build lives on another port and may only read what is named here.
  app.use(cors({ origin: '*', exposeHeaders: ['Date'] }))
  app.route('/v1', v1)
  for (const pages of AREAS.flatMap((area) => area.pages ?? [])) app.route('/', pages(sandbox))
  app.notFound((c) => c.json({ error: 'NOT_FOUND', message: 'NOT_FOUND' }, 404))
  app.onError((error, c) => {
    if (error instanceof Refusal) {
      return c.json({ error: error.code, message: error.code, ...error.details }, error.status)
    }
    console.error(error)
    return c.json({ message: 'Internal server error' }, 500)
  })

  return { ...sandbox, fetch: (request: Request) => app.fetch(request), app }
}
