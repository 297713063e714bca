import { createHmac } from 'node:crypto'
import { Hono, type Context } from 'hono'
import { cors } from 'hono/cors'

import type { Card } from './area'
import { AREAS } from './areas'
import { createHub, type Hub } from './hub'
import { Refusal, refuse } from './refusal'
import { troubles } from './troubles'
import { createWorld, type Person, type World } from './world'

/** What every family of routes works with. */
export type Sandbox = {
  world: World
  hub: Hub
  /** The token a sign-in hands out, which is also the bearer of every later call. */
  tokenOf: (person: Person) => string
  /** Whoever calls; refuses a call without a good token. */
  caller: (c: Context) => Person
  /** Whoever looks, or nobody known: for what is there without an account too. */
  viewer: (c: Context) => Person | undefined
  /** What the areas show on the sandbox's own page. */
  cards: readonly Card[]
  /** Does what is due by the world's clock. A served sandbox calls it by itself, a test by hand. */
  tick: () => void
  /**
   * Forgets everything that happened; whoever was there from the start stays signed in. What the
   * routes remember must therefore live in the world, and be read from there each time.
   */
  startOver: () => void
}

/** Signs the tokens. They stay good over a restart, so that an open app stays signed in. */
const signature = (personId: string) =>
  createHmac('sha256', 'sandbox').update(personId).digest('hex').slice(0, 16)

const personIdIn = (token: unknown): string | null => {
  const [, id, signed] = /^dev:([0-9a-f-]{36})\.([0-9a-f]{16})$/.exec(String(token)) ?? []
  return id && signed === signature(id) ? id : null
}

/**
 * A whole ZUVO server in memory. It opens no port: `serve.ts` does that, and tests call it as it
 * stands through `fetch`.
 */
export function createSandbox({ now = () => Date.now() }: { now?: () => number } = {}) {
  const world = createWorld(now)
  world.takes = AREAS.flatMap(({ takes }) => takes ?? [])
  const personBehind = (token: unknown) => world.people.get(personIdIn(token) ?? '')
  const hub = createHub(personBehind)

  const viewer = (c: Context) => {
    const person = personBehind(c.req.header('authorization')?.replace(/^Bearer /, ''))
    return person?.closedAt ? undefined : person
  }

  const sandbox: Sandbox = {
    world,
    hub,
    tokenOf: ({ id }) => `dev:${id}.${signature(id)}`,
    caller: (c) => viewer(c) ?? refuse(401, 'UNAUTHORIZED'),
    viewer,
    cards: AREAS.flatMap(({ card }) => card ?? []),
    tick: () => AREAS.forEach(({ tick }) => tick?.(sandbox)),
    startOver: () => {
      const { onPromptAnswered, onCardAnswered, takes } = world
      Object.assign(world, createWorld(now), { onPromptAnswered, onCardAnswered, takes })
    },
  }

  for (const { start } of AREAS) start?.(sandbox)

  const v1 = new Hono()
  v1.use(troubles(world), async (c, next) => {
    sandbox.tick()
    await next()
    c.header('Date', new Date(world.now()).toUTCString())
  })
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
