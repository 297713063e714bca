import { Hono } from 'hono'

import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { storeUpload } from './uploads'

/** The picture store. It lets in whoever has signed fields, and shows its pictures to everyone. */
export const uploadRoutes = ({ world }: Sandbox) =>
  new Hono()
    .post('/uploads', async (c) => {
      await storeUpload(world, await c.req.parseBody())
      return c.body(null, 204)
    })
    .get('/media/:id{.+}', (c) => {
      const picture = world.uploads.get(c.req.param('id')) ?? refuse(404, 'NOT_FOUND')
      return c.body(picture, 200, {
        'Content-Type': 'image/jpeg',
        'Cache-Control': 'public, max-age=31536000, immutable',
      })
    })
