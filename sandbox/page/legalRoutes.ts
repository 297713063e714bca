import { Hono } from 'hono'

import { privacy, terms } from './legal'

/** Pages of ZUVO's web site that the app opens. */
export const legalRoutes = () =>
  new Hono().get('/terms', (c) => c.html(terms)).get('/privacy', (c) => c.html(privacy))
