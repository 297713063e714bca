import { Hono } from 'hono'

import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { storeUpload, uploadTarget } from './uploads'

/**
 * The picture store. It lets in whoever has signed fields, and shows its pictures to everyone. What
 * is uploaded belongs to the address that was asked and to whoever asked: an area finds it with
 * `uploadedPicture(world, `bookings/${id}/photos/${person.id}`, public_id)`. One that wants to
 * refuse has a target of its own.
 */
export const uploadRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .post('/:resource{.+}/upload-target', (c) =>
      c.json(uploadTarget(`${c.req.param('resource')}/${caller(c).id}`)),
    )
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
