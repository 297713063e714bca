import { Hono } from 'hono'

import type { Sandbox } from '../sandbox'
import { suggest } from './suggest'

export const wallRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/wall/suggest', (c) => c.json(suggest(world, caller(c), c.req.query())))
    .get('/wall/profile-views', (c) => {
      caller(c)
      return c.json({ thisWeek: 0 })
    })
