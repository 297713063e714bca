import { Hono, type Context } from 'hono'

import { bodyOf } from '../http'
import { listingFor } from '../listings/rights'
import type { Sandbox } from '../sandbox'
import { saveStay, staySettings } from './staySettings'

/** How a home is let by the night. */
export function stayRoutes({ world, caller }: Sandbox) {
  const runBy = (c: Context) => listingFor(world, caller(c), c.req.param('id') ?? '', 'run')
  return new Hono()
    .get('/listings/:id/stay', (c) => c.json(staySettings(runBy(c))))
    .put('/listings/:id/stay', async (c) => {
      const listing = runBy(c)
      saveStay(world, listing, await bodyOf(c))
      return c.json(staySettings(listing))
    })
}
