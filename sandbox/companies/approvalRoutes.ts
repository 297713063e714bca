import { Hono, type Context } from 'hono'

import type { Sandbox } from '../sandbox'
import { approvalsOf, decide } from './approvals'
import { companyFor } from './rights'

/** What a company was asked to pay, and what it answers. */
export const companyApprovalRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const companyOf = (c: Context) =>
    companyFor(world, caller(c), c.req.param('id') ?? '', 'money').company

  return new Hono()
    .get('/companies/:id/approvals', (c) => {
      const onlyWaiting = c.req.query('status') !== 'all'
      return c.json(approvalsOf(world, companyOf(c), caller(c), { onlyWaiting }))
    })
    .post('/companies/:id/approvals/:approvalId/:answer{approve|decline}', (c) => {
      const person = caller(c)
      const company = companyOf(c)
      const { approvalId, answer } = c.req.param()
      decide(sandbox, company, person, {
        id: approvalId,
        answer: answer === 'approve' ? 'approved' : 'declined',
      })
      return c.json(approvalsOf(world, company, person))
    })
}
