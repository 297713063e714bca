import { createHmac } from 'node:crypto'

import { Hono, type Context } from 'hono'
import { cors } from 'hono/cors'

import { advanceBookings } from './bookings/life'
import { createHub, type Hub } from './hub'
import { answerLeftAlone } from './payers'
import { expireAttempts, followPayers } from './payments/attempts'
import { closeRequests } from './payments/requests'
import { Refusal, refuse } from './refusal'
import { appRoutes } from './routes/app'
import { authRoutes } from './routes/auth'
import { avatarRoutes } from './routes/avatar'
import { bookingPageRoutes } from './routes/bookingPages'
import { bookingRoutes } from './routes/bookings'
import { checkInRoutes } from './routes/checkin'
import { companyRoutes } from './routes/companies'
import { controlRoutes } from './routes/controls'
import { creditRoutes } from './routes/credit'
import { legalRoutes } from './routes/legal'
import { listingRoutes } from './routes/listings'
import { notificationRoutes } from './routes/notifications'
import { peopleRoutes } from './routes/people'
import { pageRoutes } from './routes/pages'
import { paymentRoutes } from './routes/payments'
import { unusedRoutes } from './routes/unused'
import { pictureRoutes } from './routes/pictures'
import { reviewRoutes } from './routes/reviews'
import { uploadRoutes } from './routes/uploads'
import { userRoutes } from './routes/users'
import { wishlistRoutes } from './routes/wishlists'
import { walletRoutes } from './routes/wallet'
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
  const known = (id: string | null) => (id && world.people.has(id) ? id : null)
  const hub = createHub((token) => known(personIdIn(token)))

  const sandbox: Sandbox = {
    world,
    hub,
    tokenOf: ({ id }) => `dev:${id}.${signature(id)}`,
    caller: (c) => {
      const id = personIdIn(c.req.header('authorization')?.replace(/^Bearer /, ''))
      return world.people.get(id ?? '') ?? refuse(401, 'UNAUTHORIZED')
    },
    tick: () => {
      answerLeftAlone(world)
      expireAttempts(sandbox)
      advanceBookings(sandbox)
      closeRequests(world)
    },
    startOver: () => {
      const { onPromptAnswered, onCardAnswered } = world
      Object.assign(world, createWorld(now), { onPromptAnswered, onCardAnswered })
    },
  }

  followPayers(sandbox)

  const v1 = new Hono()
  v1.use(troubles(world), async (c, next) => {
    sandbox.tick()
    await next()
    c.header('Date', new Date(world.now()).toUTCString())
  })
  for (const routes of [
    appRoutes,
    authRoutes,
    avatarRoutes,
    bookingRoutes,
    checkInRoutes,
    companyRoutes,
    creditRoutes,
    listingRoutes,
    notificationRoutes,
    paymentRoutes,
    peopleRoutes,
    pictureRoutes,
    reviewRoutes,
    unusedRoutes,
    uploadRoutes,
    userRoutes,
    walletRoutes,
    wishlistRoutes,
  ]) {
    v1.route('/', routes(sandbox))
  }

  const app = new Hono()
  // The browser build lives on another port and may only read what is named here.
  app.use(cors({ origin: '*', exposeHeaders: ['Date'] }))
  app.route('/v1', v1)
  for (const routes of [pageRoutes, legalRoutes, bookingPageRoutes, controlRoutes])
    app.route('/', routes(sandbox))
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
