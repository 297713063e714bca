import { Hono } from 'hono'

import { privacy, terms } from '../page/legal'

/** Pages of ZUVO's web site that the app opens. */
export const legalRoutes = () =>
  new Hono().get('/terms', (c) => c.html(terms)).get('/privacy', (c) => c.html(privacy))
