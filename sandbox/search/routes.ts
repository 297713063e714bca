import { Hono } from 'hono'

import type { Sandbox } from '../sandbox'
import { search as find } from './search'

export const searchRoutes = ({ world, caller }: Sandbox) =>
  new Hono().get('/search', (c) => {
    caller(c)
    const { q = '', group, lat, lng } = c.req.query()
    const from = lat && lng ? { lat: Number(lat), lng: Number(lng) } : null
    return c.json(find(world, { text: q.trim(), group, from }))
  })
