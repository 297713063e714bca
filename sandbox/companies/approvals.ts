import type { CompanyApproval, CompanyApprovalStatus } from '@/core/api/records/company'
import type { CompanyApprovalReason } from '@/rules'

import { iso } from '../http'
import { termsForOthers } from '../payments/bill'
import type { PaymentRequest } from '../payments/records'
import { answerRequest, mayDecide } from '../payments/requests'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { requestsTo } from './figures'
import type { Company } from './records'

const STATUS: Record<PaymentRequest['status'], CompanyApprovalStatus> = {
  waiting: 'pending',
  funding: 'funding',
  paying: 'funding',
  approved: 'approved',
  declined: 'declined',
  expired: 'expired',
  failed: 'failed',
}
const MOST = 30

/** What a request says to both sides. */
export const viewRequest = ({ id, status, reason, amountCents, decisionNote }: PaymentRequest) => ({
  id,
  amountCents,
  decisionNote,
  status: STATUS[status],
  reason: reason as CompanyApprovalReason,
})

/** What the company was asked to pay, the latest first. */
export function approvalsOf(
  world: World,
  company: Company,
  person: Person,
  { onlyWaiting = false } = {},
): CompanyApproval[] {
  const requests = requestsTo(world, company).filter(
    ({ status }) => status === 'waiting' || !onlyWaiting,
  )
  return requests.slice(0, MOST).map((request) => {
    const { bill, from, title, costCentre, note, expiresAt } = request
    return {
      ...viewRequest(request),
      expiresAt: iso(expiresAt),
      employee: from,
      booking: { listing: title, start: iso(termsForOthers(bill).startsAt) },
      costCentre,
      note,
      mine: bill.buyerId === person.id,
    }
  })
}

export function decide(
  sandbox: Sandbox,
  company: Company,
  person: Person,
  { id, answer }: { id: string; answer: 'approved' | 'declined' },
) {
  const { world } = sandbox
  const request =
    requestsTo(world, company).find((one) => one.id === id) ?? refuse(404, 'APPROVAL_NOT_FOUND')
  if (request.bill.buyerId === person.id) refuse(403, 'CANT_APPROVE_OWN')
  if (!mayDecide(world, request, person)) refuse(403, 'COMPANY_ROLE_REQUIRED')
  const isTooLate =
    request.status === 'expired' || (request.status === 'waiting' && !request.bill.isOpen())
  if (isTooLate) refuse(410, 'APPROVAL_EXPIRED')
  if (request.status !== 'waiting') refuse(409, 'APPROVAL_NOT_FOUND')
  answerRequest(sandbox, request, answer)
}
