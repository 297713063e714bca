import { Hono } from 'hono'

import { bodyOf, choiceIn, textIfAny } from '../http'
import { listingOf } from '../listings/find'
import { requestPage } from '../payments/requestPage'
import { answerRequest, requestBehind } from '../payments/requests'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { jump, JUMPS, moveBooking } from './jumps'
import { listItem } from './read'
import { receipt } from './receipt'

/** Pages that links lead to, and calls that make a booking's next moment come. */
export const bookingPageRoutes = (sandbox: Sandbox) => {
  const { world } = sandbox
  const bookingWith = (id: string) => world.bookings.get(id) ?? refuse(404, 'BOOKING_NOT_FOUND')
  const requestWith = (secret: string) => requestBehind(world, secret) ?? refuse(404, 'NOT_FOUND')

  return (
    new Hono()
      .get('/receipts/:id/:token', (c) => {
        const booking = bookingWith(c.req.param('id'))
        if (booking.inside.receiptToken !== c.req.param('token')) refuse(404, 'NOT_FOUND')
        return c.html(receipt(world, booking))
      })
      .get('/sandbox/requests/:secret', (c) => {
        const secret = c.req.param('secret')
        return c.html(requestPage(requestWith(secret), secret))
      })
      .post('/sandbox/requests/:secret', async (c) => {
        const body = await bodyOf(c)
        const answer = choiceIn(body, 'answer', ['approved', 'declined'])
        const note = textIfAny(body, 'note')
        answerRequest(sandbox, requestWith(c.req.param('secret')), answer, { note })
        return c.body(null, 204)
      })

      .get('/sandbox/bookings', (c) =>
        c.json([...world.bookings.values()].map((booking) => listItem(world, booking))),
      )
      // {"minutes": -30} makes it start half an hour earlier.
      .post('/sandbox/bookings/:id/move', async (c) => {
        const booking = bookingWith(c.req.param('id'))
        const { minutes } = await bodyOf(c)
        if (typeof minutes !== 'number') refuse(400, 'VALIDATION_FAILED', { field: 'minutes' })
        moveBooking(sandbox, booking, Number(minutes) * 60_000)
        return c.json(listItem(world, booking))
      })
      .post('/sandbox/bookings/:id/jump', async (c) => {
        const booking = bookingWith(c.req.param('id'))
        jump(sandbox, booking, choiceIn(await bodyOf(c), 'to', JUMPS))
        return c.json(listItem(world, booking))
      })
      // Puts the app's browser build where the booking is: a home visit is at the customer's.
      .post('/sandbox/bookings/:id/arrive', (c) => {
        const { listingId, inside } = bookingWith(c.req.param('id'))
        const { latitude, longitude } = listingOf(world, listingId)
        const { lat, lng } = inside.service?.customerAt ?? { lat: latitude, lng: longitude }
        world.position = { lat, lng, accuracy: 10 }
        return c.json(world.position)
      })
  )
}
