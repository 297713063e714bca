import { Hono, type Context } from 'hono'

import { bodyOf, textIn } from '../http'
import type { Sandbox } from '../sandbox'
import { addRelative, removeRelative } from './relatives'
import { companyFor, membershipIn } from './rights'
import { giveEveryone, reportOf } from './wellness'

/** Wellness plans, and the relatives whom people take along on theirs. */
export const wellnessRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const own = (c: Context) => membershipIn(world, caller(c), c.req.param('id') ?? '')

  return new Hono()
    .get('/companies/:id/wellness/report', (c) => {
      const { company } = companyFor(world, caller(c), c.req.param('id'), 'money')
      return c.json(reportOf(world, company))
    })
    .post('/companies/:id/wellness/assign', async (c) => {
      const { company } = companyFor(world, caller(c), c.req.param('id'), 'manage')
      giveEveryone(sandbox, company, textIn(await bodyOf(c), 'plan_id'))
      return c.body(null, 204)
    })
    .post('/companies/:id/family', async (c) => {
      addRelative(sandbox, own(c), await bodyOf(c))
      return c.body(null, 204)
    })
    .delete('/companies/:id/family/:relativeId', (c) => {
      removeRelative(sandbox, caller(c), own(c), c.req.param('relativeId'))
      return c.body(null, 204)
    })
}
