import { Hono, type Context } from 'hono'

import type { ListingQrCode } from '@/core/api/records/listing'

import { doorCode } from '../listings/doorCode'
import { listingFor } from '../listings/rights'
import type { Sandbox } from '../sandbox'

/** The code that hangs at a place, for those who print it. */
export function doorCodeRoutes({ world, caller }: Sandbox) {
  const runBy = (c: Context) => listingFor(world, caller(c), c.req.param('id') ?? '', 'run')
  return new Hono()
    .get('/listings/:id/qr', (c) => {
      const listing = runBy(c)
      const { title, inside } = listing
      return c.json({
        title,
        data: doorCode(listing),
        version: inside.doorCodeVersion,
      } satisfies ListingQrCode)
    })
    .post('/listings/:id/qr/regenerate', (c) => {
      runBy(c).inside.doorCodeVersion += 1
      return c.body(null, 204)
    })
}
