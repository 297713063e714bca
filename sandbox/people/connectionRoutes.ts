import { Hono } from 'hono'

import type { Connections } from '@/core/api/records/people'

import type { Sandbox } from '../sandbox'
import { connectionsOf, removeConnection } from './connections'

/** Who knows whom. */
export const connectionRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/people/connections', (c) => {
      const person = caller(c)
      const hidden = person.record.hide_from_connections ?? false
      return c.json({ people: connectionsOf(world, person), hidden } satisfies Connections)
    })
    .post('/people/connections/:id/remove', (c) => {
      removeConnection(world, caller(c), c.req.param('id'))
      return c.body(null, 204)
    })
