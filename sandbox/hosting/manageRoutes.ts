import { Hono, type Context } from 'hono'

import type { ManagedListing } from '@/core/api/records/listing'

import type { StoredListing } from '../listings/records'
import { listingFor } from '../listings/rights'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'

const managedListing = ({ inside, ...listing }: StoredListing): ManagedListing => {
  const { minimumHours, dayPassLimit, acceptsInvoice, invoiceMaxCents } = inside
  return {
    ...listing,
    ...{ minimumHours, dayPassLimit, acceptsInvoice, invoiceMaxCents },
    verifiedBusiness: { verified: listing.verifiedBusiness === true },
  }
}

export function manageRoutes({ world, caller }: Sandbox) {
  const runBy = (c: Context) => listingFor(world, caller(c), c.req.param('id') ?? '', 'run')
  return new Hono()
    .get('/listings/:id/manage', (c) => c.json(managedListing(runBy(c))))
    .post('/listings/:id/pause', (c) => {
      const listing = runBy(c)
      if (listing.status !== 'active') refuse(409, 'LISTING_NOT_LIVE')
      listing.status = 'paused'
      return c.body(null, 204)
    })
    .post('/listings/:id/resume', (c) => {
      const listing = runBy(c)
      if (listing.status !== 'paused') refuse(409, 'LISTING_NOT_PAUSED')
      listing.status = 'active'
      return c.body(null, 204)
    })
}
