import { Hono, type Context } from 'hono'

import { bodyOf, monthIn } from '../http'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { insightsOf, ownUse } from './insights'
import { companyFor, membershipIn, type CompanyRight } from './rights'
import { changeSettings, closeCompany } from './settings'
import { statementOf } from './statement'
import { saveCard, setCard, topUp } from './topUps'

/** A company’s wallet, its card, what it has spent, and its own rules for that. */
export const companyMoneyRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const companyOf = (c: Context, right: CompanyRight) =>
    companyFor(world, caller(c), c.req.param('id') ?? '', right).company
  const pageOf = (c: Context, id: string) => new URL(`/sandbox/card/${id}`, c.req.url).href

  return new Hono()
    .post('/companies/:id/topup', async (c) => {
      const { amount_cents } = await bodyOf(c)
      const company = companyOf(c, 'money')
      const { id } = topUp(sandbox, company, caller(c), 'mpesa', Number(amount_cents))
      return c.json({ attempt_id: id })
    })
    .post('/companies/:id/topup/card', async (c) => {
      const { amount_cents } = await bodyOf(c)
      const company = companyOf(c, 'money')
      const { id } = topUp(sandbox, company, caller(c), 'card', Number(amount_cents))
      return c.json({ attempt_id: id, checkout_url: pageOf(c, id) })
    })
    .post('/companies/:id/card', (c) => {
      const { id } = saveCard(sandbox, companyOf(c, 'money'), caller(c))
      return c.json({ checkout_url: pageOf(c, id) })
    })
    .patch('/companies/:id/card-settings', async (c) => {
      setCard(sandbox, companyOf(c, 'money'), await bodyOf(c))
      return c.body(null, 204)
    })
    .delete('/companies/:id/card', (c) => {
      const { card } = companyOf(c, 'money')
      if (!card.card) refuse(409, 'COMPANY_NO_CARD')
      Object.assign(card, { card: null, mode: 'off', lastFailedAt: null })
      return c.body(null, 204)
    })

    .get('/companies/:id/statement', (c) => {
      const month = monthIn(c.req.query('month'))
      return c.json(statementOf(world, companyOf(c, 'money'), month))
    })
    .get('/companies/:id/insights', (c) => c.json(insightsOf(world, companyOf(c, 'money'))))
    .get('/companies/:id/me/insights', (c) =>
      c.json(ownUse(world, membershipIn(world, caller(c), c.req.param('id')))),
    )
    .patch('/companies/:id', async (c) => {
      changeSettings(companyOf(c, 'manage'), await bodyOf(c))
      return c.body(null, 204)
    })
    .post('/companies/:id/delete', (c) => {
      closeCompany(world, companyOf(c, 'manage'))
      return c.body(null, 204)
    })
}
