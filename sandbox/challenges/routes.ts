import { Hono } from 'hono'

import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { challengeWith } from './challenges'

export const challengeRoutes = ({ world, caller }: Sandbox) =>
  new Hono().get('/challenges/:id', (c) => {
    caller(c)
    return c.json(challengeWith(world, c.req.param('id')) ?? refuse(404, 'CHALLENGE_NOT_FOUND'))
  })
