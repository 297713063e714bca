import { Hono, type Context } from 'hono'

import type { Sandbox } from '../sandbox'
import { bookingOf } from './read'
import { stayAccess } from './stayAccess'

/** What both sides need to find each other. */
export const visitRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const theirs = (c: Context) => bookingOf(world, caller(c), c.req.param('id') ?? '')
  return new Hono().get('/bookings/:id/stay-access', (c) =>
    c.json(stayAccess(world, theirs(c), caller(c))),
  )
}
