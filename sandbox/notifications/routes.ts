import { Hono } from 'hono'

import { askFirst } from '../companies/before/waiting'
import { bodyOf, textIn } from '../http'
import type { Sandbox } from '../sandbox'
import { inboxFor, readNotices } from './inbox'

export const notificationRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  return new Hono()
    .get('/notifications', (c) => {
      const person = caller(c)
      askFirst(sandbox, person)
      return c.json(inboxFor(world, person.id))
    })
    .post('/notifications/read-all', (c) => {
      readNotices(world, caller(c).id)
      return c.body(null, 204)
    })
    .post('/notifications/:id/read', (c) => {
      readNotices(world, caller(c).id, ({ id }) => id === c.req.param('id'))
      return c.body(null, 204)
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
}
