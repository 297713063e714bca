import { Hono } from 'hono'

import type { Connections } from '@/core/api/records/people'

import type { Sandbox } from '../sandbox'
import { connectionsOf } from './connections'

/** Who knows whom. */
export const connectionRoutes = ({ world, caller }: Sandbox) =>
  new Hono().get('/people/connections', (c) => {
    const people = connectionsOf(world, caller(c))
    return c.json({ people, hidden: false } satisfies Connections)
  })
