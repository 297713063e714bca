import { Hono } from 'hono'

import type { Sandbox } from './sandbox'

/** What people see of splits while they have none. */
export const unusedRoutes = ({ caller }: Sandbox) => {
  const app = new Hono()
  const replies = {
    '/splits/mine': [],
  }
  for (const [path, reply] of Object.entries(replies)) {
    app.get(path, (c) => {
      caller(c)
      return c.json(reply)
    })
  }
  return app
}
