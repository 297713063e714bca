import { Hono } from 'hono'

import { pointIn } from '../listings/view'
import type { Sandbox } from '../sandbox'
import { happening as feed } from './feed'
import { recommendations } from './picks'

export const happeningRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/happening', (c) =>
      c.json(
        feed(world, caller(c), {
          kind: c.req.query('kind') ?? 'all',
          days: Number(c.req.query('days') ?? 7),
          from: pointIn(c.req.query()),
          radiusKm: Number(c.req.query('radius_km') ?? 30),
        }),
      ),
    )
    .get('/recommendations', (c) =>
      c.json(recommendations(world, caller(c), pointIn(c.req.query()))),
    )
