import { Hono } from 'hono'

import type { Sandbox } from '../sandbox'

/** Who knows whom. */
export const connectionRoutes = ({ caller }: Sandbox) =>
  new Hono().get('/people/connections', (c) => {
    caller(c)
    return c.json({ people: [] })
  })
