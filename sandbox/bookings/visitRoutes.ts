/*
 * Connects the web addresses for stays and appointments to the functions that do the work. Each
 * handler first finds the booking through one helper, naming the right that the caller needs for
 * it, and then passes it on. Actions with nothing to report answer 204, while paying the balance
 * returns the id of the attempt.
 */
import { Hono, type Context } from 'hono'

import { bodyOf, textIn } from '../http'
import type { Right } from '../listings/rights'
import { sendPush } from '../notifications/push'
import { payByMpesa } from '../payments/bill'
import { phoneToAsk } from '../payments/phone'
import { personId } from '../people/seed'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { balanceBill } from './balance'
import { arriveAtHome } from './checkIn'
import { fixIn } from './checkInRoutes'
import { bookingFor } from './read'
import { confirmDelivery, deliver, serviceVisit } from './serviceVisit'
import { stayAccess } from './stayAccess'

/** Stays and appointments: how the two sides find each other, and what follows. */
export const visitRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const idOf = (c: Context) => c.req.param('id') ?? ''
  // The right differs by side: 'run' for arriving and delivering, 'use' for paying and confirming,
  // 'act' for access details and safety calls, and 'read' for just looking.
  const asked = (c: Context, right: Right) => bookingFor(world, caller(c), idOf(c), right)
  return (
    new Hono()
      .get('/bookings/:id/stay-access', (c) =>
        c.json(stayAccess(world, asked(c, 'act'), caller(c))),
      )

      .get('/bookings/:id/service', (c) => c.json(serviceVisit(world, asked(c, 'read'), caller(c))))
      .post('/bookings/:id/provider-arrived', async (c) => {
        const booking = asked(c, 'run')
        // The body must hold a location; without one, refuse throws before arriveAtHome changes
        // anything.
        arriveAtHome(sandbox, booking, fixIn(await bodyOf(c)) ?? refuse(400, 'LOCATION_REQUIRED'))
        return c.body(null, 204)
      })
      .post('/bookings/:id/pay-balance', async (c) => {
        const payer = caller(c)
        const booking = asked(c, 'use')
        const phone = phoneToAsk(payer, (await bodyOf(c)).phone)
        const { id } = payByMpesa(sandbox, balanceBill(sandbox, booking), payer, phone)
        return c.json({ attempt_id: id })
      })
      .post('/bookings/:id/deliver', async (c) => {
        // Arguments are worked out from left to right, so the booking and the right to it are
        // checked before the body is read.
        deliver(sandbox, asked(c, 'run'), await bodyOf(c))
        return c.body(null, 204)
      })
      .post('/bookings/:id/confirm-delivery', (c) => {
        confirmDelivery(sandbox, asked(c, 'use'))
        return c.body(null, 204)
      })

      // Somebody at a stay or a home visit is afraid: ZUVO's own people call them.
      .post('/bookings/:id/safety', async (c) => {
        const { bookingRef } = asked(c, 'act')
        const title = textIn(await bodyOf(c), 'message')
        // If this person isn't in the world, no push is sent and the answer is still 204.
        const staff = world.people.get(personId('staff'))
        if (staff) sendPush(sandbox, staff, { title, body: `${bookingRef}, ${caller(c).phone}` })
        return c.body(null, 204)
      })
  )
}
