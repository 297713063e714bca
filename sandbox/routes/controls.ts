import { Hono } from 'hono'

import type { Sandbox } from '../sandbox'

/** Calls that make happen what the real world would: for tests, and for the page for people. */
export const controlRoutes = ({ world }: Sandbox) =>
  new Hono().get('/sandbox/sent', (c) => c.json(world.sent))
