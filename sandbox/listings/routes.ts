import { Hono, type Context } from 'hono'

import type { BookedWindow, SponsoredListing } from '@/core/api/records/listing'

import { bodyOf } from '../http'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { listingOf, placesNear, type Search } from './find'
import { slotsFor } from './promotions'
import type { StoredListing } from './records'
import { reviewPage, reviewsOf } from './reviews'
import { mayAt } from './rights'
import { bookedWindows } from './taken'
import { publicListing } from './view'
import { noteView } from './views'

function numberFrom(c: Context, name: string): number {
  const value = Number(c.req.query(name) || NaN)
  return Number.isFinite(value) ? value : refuse(400, 'VALIDATION_FAILED', { field: name })
}

const searchFrom = (c: Context, group: string | undefined): Search => ({
  group: group ?? refuse(400, 'VALIDATION_FAILED', { field: 'category' }),
  type: c.req.query('type'),
  from: { lat: numberFrom(c, 'lat'), lng: numberFrom(c, 'lng') },
  radiusKm: numberFrom(c, 'radius_km'),
})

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
    .get('/listings/nearby', (c) =>
      c.json(placesNear(world, searchFrom(c, c.req.query('category')))),
    )
    .get('/listings/:id', (c) => {
      const listing = listingOf(world, c.req.param('id'))
      const isSeen = isPublic(listing) || mayAt(world, caller(c), 'run', listing)
      return isSeen ? c.json(publicListing(listing)) : refuse(404, 'LISTING_NOT_FOUND')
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

    .get('/promotions/slots', (c) => {
      const promoted = placesNear(world, searchFrom(c, c.req.query('group'))).flatMap(
        (place): SponsoredListing[] => {
          const promotion = world.promotions.find(({ listingId }) => listingId === place.id)
          return promotion ? [{ ...place, promotion_id: promotion.id }] : []
        },
      )
      const [nearest] = promoted
      return c.json(nearest ? promoted.slice(0, slotsFor(nearest.category)) : [])
    })
    .post('/promotions/events', async (c) => {
      const { events } = await bodyOf(c)
      for (const { promotion_id, kind } of Array.isArray(events) ? events : []) {
        const promotion = world.promotions.find(({ id }) => id === promotion_id)
        if (promotion && kind === 'view') promotion.views += 1
        if (promotion && kind === 'tap') promotion.taps += 1
      }
      return c.body(null, 204)
    })
