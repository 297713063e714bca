import { Hono } from 'hono'

import { bodyOf, textIn } from '../http'
import type { Sandbox } from '../sandbox'

export const notificationRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/notifications', (c) => {
      caller(c)
      return c.json({ items: [], unread: 0 })
    })
    .post('/notifications/tokens', async (c) => {
      const person = caller(c)
      world.pushTokens.set(textIn(await bodyOf(c), 'token'), person.id)
      return c.body(null, 204)
    })
    .delete('/notifications/tokens', async (c) => {
      caller(c)
      world.pushTokens.delete(textIn(await bodyOf(c), 'token'))
      return c.body(null, 204)
    })
