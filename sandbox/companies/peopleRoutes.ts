import { Hono, type Context } from 'hono'

import { bodyOf, textIn } from '../http'
import type { Sandbox } from '../sandbox'
import { invite, inviteAgain, inviteMany } from './inviting'
import { changeMember, memberIn, rightsIn } from './people'
import { companyFor } from './rights'

/** For its admins: who is in a company, and what each of them may do. */
export const companyPeopleRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const companyOf = (c: Context) =>
    companyFor(world, caller(c), c.req.param('id') ?? '', 'manage').company

  return new Hono()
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
