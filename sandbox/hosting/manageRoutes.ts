import { Hono, type Context } from 'hono'

import type { ManagedListing, OwnListing } from '@/core/api/records/listing'
import { WELLNESS_VENUE_DOCUMENTS } from '@/rules'

import { statsOf } from '../figures/insights'
import { bodyOf } from '../http'
import { endOffersOnRaise } from '../listings/offers'
import { isVerifiedBusiness } from '../listings/papers'
import type { StoredListing } from '../listings/records'
import { listingFor } from '../listings/rights'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'
import { createListing } from './create'
import { withFields } from './fields'
import { refuseFewerThanSold } from './limits'
import { reviewAgain, reviewAgainIfReady, reviewChecks } from './review'

const managedListing = (world: World, stored: StoredListing): ManagedListing => {
  const { inside, ...listing } = stored
  const verified = isVerifiedBusiness(world, stored)
  const { dayPassLimit, acceptsInvoice, invoiceMaxCents } = inside
  return {
    ...listing,
    dayPassLimit,
    acceptsInvoice,
    invoiceMaxCents,
    verifiedBusiness: { verified },
    wellnessVenue: WELLNESS_VENUE_DOCUMENTS[listing.category] && { verified, plansPay: true },
  }
}

const ownListing = (world: World, stored: StoredListing): OwnListing => {
  const { inside, ...listing } = stored
  const { id, title, category, status, addressText, pricePerHour, pricePerDay, images } = listing
  return {
    id,
    title,
    category,
    status,
    addressText,
    pricePerHour,
    pricePerDay,
    images: images.slice(0, 1),
    _count: { images: images.length },
    reviewReasons: inside.sentBack?.reasons.map((reason) => ({ title: reason.title })),
    reviewNotes: inside.sentBack?.note,
    stats: statsOf(world, stored),
  }
}

/** A host's places: made, changed, paused and sent to ZUVO. */
export function manageRoutes({ world, caller }: Sandbox) {
  const runBy = (c: Context) => listingFor(world, caller(c), c.req.param('id') ?? '', 'run')
  return new Hono()
    .get('/listings/mine', (c) => {
      const { id } = caller(c)
      const own = [...world.listings.values()].filter(({ ownerId }) => ownerId === id)
      return c.json(own.map((listing) => ownListing(world, listing)).reverse())
    })
    .post('/listings', async (c) =>
      c.json(managedListing(world, createListing(world, caller(c), await bodyOf(c))), 201),
    )
    .get('/listings/:id/manage', (c) => c.json(managedListing(world, runBy(c))))
    .patch('/listings/:id', async (c) => {
      const listing = runBy(c)
      const changed = withFields(listing, await bodyOf(c))
      refuseFewerThanSold(world, listing, changed)
      endOffersOnRaise(world, listing, changed)
      Object.assign(listing, changed)
      reviewAgainIfReady(listing)
      return c.body(null, 204)
    })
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
    .get('/listings/:id/review-checks', (c) => c.json(reviewChecks(runBy(c))))
    .post('/listings/:id/resubmit', (c) => {
      reviewAgain(runBy(c))
      return c.body(null, 204)
    })
}
