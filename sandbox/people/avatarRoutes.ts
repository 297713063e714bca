import { Hono } from 'hono'

import { bodyOf } from '../http'
import { AS_PICTURE } from '../listings/pictures/paths'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { uploadedPicture, uploadTarget } from '../uploads/uploads'
import type { Person } from '../world'
import { drawFace } from './faces'

const resourceOf = ({ id }: Person) => `avatars/${id}`

export const avatarRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/media/faces/:looks/:file', (c) => {
      const face = drawFace(c.req.param('looks'), c.req.param('file').replace(/\.svg$/, ''))
      return face ? c.body(face, 200, AS_PICTURE) : refuse(404, 'NOT_FOUND')
    })
    .post('/users/me/avatar/upload-target', (c) => c.json(uploadTarget(resourceOf(caller(c)))))
    .put('/users/me/avatar', async (c) => {
      const person = caller(c)
      const { public_id } = await bodyOf(c)
      person.record.avatar_url = uploadedPicture(world, resourceOf(person), public_id)
      return c.body(null, 204)
    })
    .delete('/users/me/avatar', (c) => {
      caller(c).record.avatar_url = null
      return c.body(null, 204)
    })
