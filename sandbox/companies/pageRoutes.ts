import { Hono } from 'hono'

import { bodyOf, choiceIn } from '../http'
import { appLinkPage } from '../page/appLinkPage'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { judge, sendMoneyBack, VERDICTS } from './review'
import { placeBehind } from './rights'

/** What ZUVO decides, on the sandbox’s page, and where an invitation leads without the app. */
export const companyPageRoutes = (sandbox: Sandbox) => {
  const { world } = sandbox
  const companyWith = (id: string) => world.companies.get(id) ?? refuse(404, 'COMPANY_NOT_FOUND')

  return (
    new Hono()
      /** {"verdict": "rejected", "note": "The PIN is another company’s."} */
      .post('/sandbox/companies/:id/review', async (c) => {
        const body = await bodyOf(c)
        const note = typeof body.note === 'string' ? body.note.trim() : ''
        const verdict = choiceIn(body, 'verdict', VERDICTS)
        judge(sandbox, companyWith(c.req.param('id')), verdict, note || undefined)
        return c.body(null, 204)
      })
      .post('/sandbox/companies/:id/money-back', (c) => {
        sendMoneyBack(sandbox, companyWith(c.req.param('id')))
        return c.body(null, 204)
      })
      .get('/join/:token', (c) => {
        const token = c.req.param('token')
        const company = placeBehind(world, token)?.company.name
        return c.html(
          appLinkPage({
            title: company ? `Join ${company}` : 'Company invite',
            note: 'Book and pay with your company: no forms, and nothing to claim back.',
            path: `join/${encodeURIComponent(token)}`,
          }),
        )
      })
  )
}
