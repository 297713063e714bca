import { Hono } from 'hono'

import { bodyOf } from '../http'
import type { Sandbox } from '../sandbox'
import { uploadedPicture, uploadTarget } from '../uploads/uploads'
import type { Person } from '../world'

const resourceOf = ({ id }: Person) => `avatars/${id}`

export const avatarRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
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
