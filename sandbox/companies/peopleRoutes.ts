import { Hono, type Context } from 'hono'

import { bodyOf, textIn } from '../http'
import type { Sandbox } from '../sandbox'
import { invite, inviteAgain, inviteMany } from './inviting'
import { changeMember, memberIn, rightsIn } from './people'
import { viewPerson } from './person'
import { companyFor } from './rights'

/** Who is in a company, what each of them may do there, and has. */
export const companyPeopleRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const companyOf = (c: Context) =>
    companyFor(world, caller(c), c.req.param('id') ?? '', 'manage').company

  return new Hono()
    .get('/companies/:id/members/:memberId/insights', (c) => {
      const viewer = caller(c)
      const { company } = companyFor(world, viewer, c.req.param('id'), 'money')
      return c.json(viewPerson(world, viewer, company, memberIn(company, c.req.param('memberId'))))
    })
    .post('/companies/:id/members', async (c) => {
      const body = await bodyOf(c)
      invite(sandbox, companyOf(c), body, rightsIn(body))
      return c.body(null, 204)
    })
    .post('/companies/:id/members/bulk', async (c) => {
      const text = textIn(await bodyOf(c), 'text')
      return c.json(inviteMany(sandbox, companyOf(c), text))
    })
    .post('/companies/:id/members/:memberId/resend', (c) => {
      const company = companyOf(c)
      inviteAgain(sandbox, company, memberIn(company, c.req.param('memberId')))
      return c.body(null, 204)
    })
    .patch('/companies/:id/members/:memberId', async (c) => {
      const body = await bodyOf(c)
      const company = companyOf(c)
      const member = memberIn(company, c.req.param('memberId'))
      changeMember(sandbox, caller(c), company, member, body)
      return c.body(null, 204)
    })
}
