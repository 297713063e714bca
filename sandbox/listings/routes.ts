import { Hono, type Context } from 'hono'

import type { BookedWindow } from '@/core/api/records/listing'

import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { listingOf, placesNear, searchFrom } from './find'
import type { StoredListing } from './records'
import { reviewPage, reviewsOf } from './reviews'
import { mayAt } from './rights'
import { bookedWindows } from './taken'
import { publicListing } from './view'
import { noteView } from './views'

function instantFrom(c: Context, name: string): number {
  const at = Date.parse(c.req.query(name) ?? '')
  return Number.isNaN(at) ? refuse(400, 'VALIDATION_FAILED', { field: name }) : at
}

const within = (from: number, to: number) => (taken: BookedWindow) =>
  Date.parse(taken.start) < to && Date.parse(taken.end) > from

/** Before ZUVO's yes only those who run a place may look at it. */
const isPublic = ({ status }: StoredListing) => status === 'active' || status === 'paused'

export const listingRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/listings/nearby', (c) => c.json(placesNear(world, searchFrom(c, 'category'))))
    .get('/listings/:id', (c) => {
      const listing = listingOf(world, c.req.param('id'))
      const isSeen = isPublic(listing) || mayAt(world, caller(c), 'run', listing)
      return isSeen ? c.json(publicListing(world, listing)) : refuse(404, 'LISTING_NOT_FOUND')
    })
    .get('/listings/:id/booked', (c) => {
      const listing = listingOf(world, c.req.param('id'))
      const asked = within(instantFrom(c, 'from'), instantFrom(c, 'to'))
      return c.json(bookedWindows(world, listing).filter(asked))
    })
    .post('/listings/:id/view', (c) => {
      noteView(world, listingOf(world, c.req.param('id')), caller(c))
      return c.body(null, 204)
    })
    .get('/listings/:id/reviews', (c) => {
      const listing = listingOf(world, c.req.param('id'))
      return c.json(reviewPage(reviewsOf(world, listing), c.req.query('cursor')))
    })
