import { Hono } from 'hono'

import { holdBooking, wantedFrom } from '../bookings/hold'
import { priceBooking } from '../bookings/price'
import { bookingOf, forApp, listItem } from '../bookings/read'
import { bodyOf, textIn, type Body } from '../http'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'

function instantIn(body: Body, field: string): Date {
  const at = new Date(textIn(body, field))
  return Number.isNaN(at.getTime()) ? refuse(400, 'VALIDATION_FAILED', { field }) : at
}

const requestIn = (body: Body) => ({
  listingId: textIn(body, 'listing_id'),
  start: instantIn(body, 'start'),
  end: instantIn(body, 'end'),
  spots: body.spots === undefined ? 1 : Number(body.spots),
})

export const bookingRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  return new Hono()
    .post('/bookings/quote', async (c) => {
      const renter = caller(c)
      const wanted = wantedFrom(world, renter, requestIn(await bodyOf(c)))
      return c.json(priceBooking(world, renter, wanted).quote)
    })
    .post('/bookings', async (c) => {
      const renter = caller(c)
      const wanted = wantedFrom(world, renter, requestIn(await bodyOf(c)))
      return c.json(forApp(holdBooking(sandbox, renter, wanted)), 201)
    })
    .get('/bookings', (c) => {
      const { id } = caller(c)
      const theirs = [...world.bookings.values()].filter(
        ({ renterId, ownerId }) => renterId === id || ownerId === id,
      )
      return c.json(theirs.map(listItem))
    })
    .get('/bookings/:id', (c) => c.json(forApp(bookingOf(world, caller(c), c.req.param('id')))))
}
