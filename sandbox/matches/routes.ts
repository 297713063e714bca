import { Hono } from 'hono'

import type { Sandbox } from '../sandbox'
import { allMatches } from './matches'
import { matchFor } from './rights'
import { upcomingFor, viewMatch } from './view'

export const matchRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/matches/upcoming', (c) => c.json(upcomingFor(world, caller(c), allMatches(world))))
    .get('/matches/:id', (c) => {
      const viewer = caller(c)
      return c.json(viewMatch(world, matchFor(world, viewer, c.req.param('id')).match, viewer))
    })
