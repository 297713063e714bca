import { Hono, type Context } from 'hono'

import type { BookedWindow } from '@/core/api/records/listing'

import { freeStarts, itemOf } from '../bookings/kinds/services'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { listingOf, placesNear, searchFrom } from './find'
import type { StoredListing } from './records'
import { reviewPage, reviewsOf } from './reviews'
import { mayAt } from './rights'
import { bookedWindows } from './taken'
import { publicListing } from './view'
import { noteView } from './visitors'

function instantFrom(c: Context, name: string): number {
  const at = Date.parse(c.req.query(name) ?? '')
  return Number.isNaN(at) ? refuse(400, 'VALIDATION_FAILED', { field: name }) : at
}

const within = (from: number, to: number) => (taken: BookedWindow) =>
  Date.parse(taken.start) < to && Date.parse(taken.end) > from

export function listingRoutes({ world, caller, viewer }: Sandbox) {
  /** The place of the path. Before ZUVO's yes only those who run it may look at it. */
  function shown(c: Context): StoredListing {
    const listing = listingOf(world, c.req.param('id') ?? '')
    const isPublic = listing.status === 'active' || listing.status === 'paused'
    return isPublic || mayAt(world, caller(c), 'run', listing)
      ? listing
      : refuse(404, 'LISTING_NOT_FOUND')
  }
  return new Hono()
    .get('/listings/nearby', (c) => c.json(placesNear(world, searchFrom(c, 'category'), viewer(c))))
    .get('/listings/:id', (c) => c.json(publicListing(world, shown(c), viewer(c))))
    .get('/listings/:id/booked', (c) => {
      const asked = within(instantFrom(c, 'from'), instantFrom(c, 'to'))
      return c.json(bookedWindows(world, shown(c)).filter(asked))
    })
    .get('/listings/:id/service-slots', (c) => {
      const listing = shown(c)
      const item = itemOf(listing, c.req.query('item_id') ?? '')
      return c.json(freeStarts(world, listing, item, c.req.query('date') ?? ''))
    })
    .post('/listings/:id/view', (c) => {
      noteView(world, shown(c), caller(c))
      return c.body(null, 204)
    })
    .get('/listings/:id/reviews', (c) =>
      c.json(reviewPage(reviewsOf(world, shown(c)), c.req.query('cursor'))),
    )
}
