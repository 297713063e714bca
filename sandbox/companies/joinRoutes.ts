import { Hono, type Context } from 'hono'

import { normalizeUserHandle } from '@/rules'

import { bodyOf, textIn } from '../http'
import { isFreeFor } from '../people/called'
import type { Sandbox } from '../sandbox'
import { answerInvitation, claimInvitation, readInvitation, signUpByInvitation } from './joining'
import { changeProfile, openCompany } from './opening'
import { companyFor } from './rights'
import { companiesOf } from './view'

/** The ways into a company: opening one and being invited. And what it says of itself to others. */
export const companyJoinRoutes = (sandbox: Sandbox) => {
  const { world, caller, signIn } = sandbox
  const ownCompany = (c: Context) =>
    companyFor(world, caller(c), c.req.param('id') ?? '', 'manage').company

  return new Hono()
    .post('/companies', async (c) => {
      const { id } = openCompany(world, caller(c), await bodyOf(c))
      return c.json({ id }, 201)
    })
    .get('/companies/:id/handle-available', (c) => {
      const company = ownCompany(c)
      const handle = normalizeUserHandle(c.req.query('handle') ?? '')
      return c.json({ available: handle !== null && isFreeFor(world, company, handle), handle })
    })
    .patch('/companies/:id/profile', async (c) => {
      changeProfile(world, ownCompany(c), await bodyOf(c))
      return c.body(null, 204)
    })

    .post('/companies/invites/claim', async (c) => {
      const person = caller(c)
      const { id } = claimInvitation(world, person, textIn(await bodyOf(c), 'token'))
      return c.json({ companyId: id })
    })
    .post('/companies/invites/:memberId/:answer{accept|decline}', (c) => {
      const person = caller(c)
      const { memberId, answer } = c.req.param()
      answerInvitation(world, person, memberId, answer === 'accept')
      return c.json(companiesOf(world, person))
    })

    .get('/company-invites/:token', (c) => c.json(readInvitation(world, c.req.param('token'))))
    .post('/auth/register/invite', async (c) => {
      const { person, company } = signUpByInvitation(world, await bodyOf(c))
      return c.json({ firebase_custom_token: signIn(person), company_id: company.id })
    })
}
