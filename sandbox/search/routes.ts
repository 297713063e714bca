import { Hono } from 'hono'

import { pointIn } from '../listings/view'
import type { Sandbox } from '../sandbox'
import { search as find } from './search'

export const searchRoutes = ({ world, caller }: Sandbox) =>
  new Hono().get('/search', (c) => {
    caller(c)
    const { q = '', group, ...where } = c.req.query()
    return c.json(find(world, { text: q.trim(), group, from: pointIn(where) }))
  })
