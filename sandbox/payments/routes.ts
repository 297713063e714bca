import { Hono } from 'hono'

import type { PaymentAttempt } from '@/core/api/records/payment'

import { billOf } from '../bookings/bill'
import { rentedBy } from '../bookings/read'
import { bodyOf } from '../http'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { payByCard, payByMpesa, payFromWallet } from './bill'
import { phoneToAsk } from './phone'

export const paymentRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  return new Hono()
    .post('/payments/bookings/:id/wallet', (c) => {
      const payer = caller(c)
      const booking = rentedBy(world, payer, c.req.param('id'))
      payFromWallet(sandbox, billOf(sandbox, booking), payer)
      return c.json({ status: booking.status })
    })
    .post('/payments/bookings/:id/initiate', async (c) => {
      const payer = caller(c)
      const booking = rentedBy(world, payer, c.req.param('id'))
      const phone = phoneToAsk(payer, (await bodyOf(c)).phone)
      const { id } = payByMpesa(sandbox, billOf(sandbox, booking), payer, phone)
      return c.json({ attempt_id: id, provider: 'mpesa' })
    })
    .post('/payments/bookings/:id/card', (c) => {
      const payer = caller(c)
      const booking = rentedBy(world, payer, c.req.param('id'))
      const { id } = payByCard(sandbox, billOf(sandbox, booking), payer)
      const checkout_url = new URL(`/sandbox/card/${id}`, c.req.url).href
      return c.json({ attempt_id: id, checkout_url })
    })
    .get('/payments/attempts/:id', (c) => {
      const payer = caller(c)
      const attempt = world.attempts.get(c.req.param('id'))
      if (attempt?.payerId !== payer.id) refuse(404, 'NOT_FOUND')
      const { status, failureCode } = attempt
      return c.json({ status, failure_code: failureCode } satisfies PaymentAttempt)
    })
}
