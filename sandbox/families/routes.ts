import { Hono } from 'hono'

import { billOf } from '../bookings/bill'
import { rentedBy } from '../bookings/read'
import type { Sandbox } from '../sandbox'
import { ownFamily, payWithFamily } from './families'

export const familyRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  return new Hono()
    .get('/family/me', (c) => c.json(ownFamily(world, caller(c))))
    .post('/family/bookings/:id/pay', (c) => {
      const person = caller(c)
      const booking = rentedBy(world, person, c.req.param('id'))
      return c.json(payWithFamily(sandbox, billOf(sandbox, booking), person))
    })
}
