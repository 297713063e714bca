import { Hono } from 'hono'

import type { Sandbox } from '../sandbox'

/** Who knows whom, and who looked. */
export const connectionRoutes = ({ caller }: Sandbox) =>
  new Hono()
    .get('/people/connections', (c) => {
      caller(c)
      return c.json({ people: [] })
    })
    .get('/wall/profile-views', (c) => {
      caller(c)
      return c.json({ thisWeek: 0 })
    })
