import { Hono, type Context } from 'hono'

import type { Sandbox } from '../sandbox'
import { happening as feed } from './feed'
import { recommendations } from './picks'

const pointFrom = (c: Context) => {
  const [lat, lng] = [c.req.query('lat'), c.req.query('lng')]
  return lat && lng ? { lat: Number(lat), lng: Number(lng) } : null
}

export const happeningRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/happening', (c) =>
      c.json(
        feed(world, caller(c), {
          kind: c.req.query('kind') ?? 'all',
          days: Number(c.req.query('days') ?? 7),
          from: pointFrom(c),
          radiusKm: Number(c.req.query('radius_km') ?? 30),
        }),
      ),
    )
    .get('/recommendations', (c) => c.json(recommendations(world, caller(c), pointFrom(c))))
