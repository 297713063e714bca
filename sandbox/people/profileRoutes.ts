import { Hono } from 'hono'

import type { Sandbox } from '../sandbox'
import { companyPage, followPage, profileFor, publicProfile } from './profile'
import { adultCaller } from './sight'
import { noteView, profileViews } from './views'

/** People and companies, as others see them. */
export const profileRoutes = ({ world, caller }: Sandbox) => {
  const reader = adultCaller(caller)
  return new Hono()
    .get('/wall/profile-views', (c) => c.json(profileViews(world, caller(c))))
    .get('/wall/users/:handle', (c) => {
      const viewer = reader(c)
      const person = profileFor(world, viewer, c.req.param('handle'))
      noteView(world, viewer, person)
      return c.json(publicProfile(world, viewer, person))
    })
    .get('/wall/users/:handle/follows', (c) => {
      const viewer = reader(c)
      const person = profileFor(world, viewer, c.req.param('handle'))
      return c.json(followPage(world, viewer, person, c.req.query()))
    })
    .get('/wall/companies/:handle', (c) =>
      c.json(companyPage(world, reader(c), c.req.param('handle'), c.req.query('before'))),
    )
}
