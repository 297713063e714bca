import { Hono } from 'hono'

import type { Sandbox } from '../sandbox'
import { scoreOf } from './scores'

export const scoreRoutes = ({ world, caller }: Sandbox) =>
  new Hono().get('/scores/me', (c) => c.json(scoreOf(world, caller(c))))
