import { Hono } from 'hono'

import { bodyOf } from '../http'
import type { Sandbox } from '../sandbox'
import { holdBooking } from './hold'
import { KINDS } from './kinds/kinds'
import { forApp } from './read'

/** What a booking of each kind costs, and the booking itself, which is then held until it is paid. */
export const holdRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const app = new Hono()
  for (const { path, deal } of Object.values(KINDS)) {
    app.post(`${path}/quote`, async (c) => c.json(deal(world, caller(c), await bodyOf(c)).quote))
    app.post(path, async (c) => {
      const renter = caller(c)
      const body = await bodyOf(c)
      const booking = holdBooking(sandbox, renter, deal(world, renter, body), JSON.stringify(body))
      return c.json(forApp(world, booking, renter), 201)
    })
  }
  return app
}
