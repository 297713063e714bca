import { Hono } from 'hono'

import type { Sandbox } from '../sandbox'
import { devicesFor, forgetDevice } from './devices'

export const deviceRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/users/me/devices', (c) => c.json(devicesFor(world, caller(c), c)))
    .delete('/users/me/devices/:id', (c) => {
      const person = caller(c)
      forgetDevice(world, person, c, c.req.param('id'))
      return c.json(devicesFor(world, person, c))
    })
