import type { CompanyPayment } from '@/core/api/records/company'
import {
  COMPANY_APPROVABLE_PROBLEMS,
  COMPANY_APPROVAL_REASON_LABEL,
  companyAllows,
  companySpendProblem,
  groupOf,
  type CompanyApprovalReason,
  type CompanySpendKind,
} from '@/rules'

import { textIfAny, textIn, type Body } from '../http'
import { askForMoney } from '../payments/attempts'
import {
  itemOf,
  laterCents,
  receive,
  termsForOthers,
  type Bill,
  type Bought,
} from '../payments/bill'
import { noteSpending } from '../payments/ledger'
import type { Payment } from '../payments/records'
import { requestPayment } from '../payments/requests'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person } from '../world'
import { allowancesOf, budgetOf, wellnessKind } from './budget'
import { rateAt } from './rates'
import type { Company } from './records'
import { membershipIn, type Membership } from './rights'
import { payIntoCompany } from './wallet'

const spendKind = (bought: Bought): CompanySpendKind =>
  'category' in bought ? groupOf(bought.category) : bought.activity

const optionsIn = (body: Body) => ({
  costCentre: textIfAny(body, 'cost_centre'),
  /** For whoever approves it. */
  note: textIfAny(body, 'note'),
  /** From the work budget, though the person's wellness plan covers it. */
  asWork: body.as_work === true,
  /** The person pays what their allowance doesn't. */
  coPay: body.co_pay === true,
  requestApproval: body.request_approval === true,
})

/** Has a company pay for what somebody holds, as the app asks it, or says what has to happen first. */
export function payWithCompany(
  sandbox: Sandbox,
  bill: Bill,
  person: Person,
  body: Body,
): CompanyPayment {
  const { world } = sandbox
  const membership = membershipIn(world, person, textIn(body, 'company_id'))
  const { company, member } = membership
  const options = optionsIn(body)
  bill.refuseUnpayable()
  if (bill.isTeams || bill.payments.length > 0) refuse(409, 'COMPANY_PAY_NOT_AVAILABLE')
  const { bought, listingId, noApproval } = termsForOthers(bill)
  refuseCostCentre(company, options.costCentre)

  // Of what is paid in two parts, the company pays both.
  const restCents = laterCents(bill)
  const amountCents = bill.dueCents() + restCents
  const allowance = allowancesOf(world, membership).find(
    ({ kind }) => kind === wellnessKind(bought),
  )
  const fromPlan = allowance !== undefined && !options.asWork
  const { costCentre } = options
  const pay = () => payNow(sandbox, bill, company, { amountCents, fromPlan, costCentre })
  const ask = (reason: CompanyApprovalReason) =>
    noApproval
      ? refuse(403, noApproval)
      : askApprovers(sandbox, bill, person, membership, { amountCents, reason, ...options, pay })

  if (fromPlan) {
    const plansPay = world.listings.get(listingId ?? '')?.wellnessVenue?.plansPay ?? true
    if (!plansPay) {
      if (options.requestApproval) return ask('work_in_wellness')
      return refuse(409, 'VENUE_NOT_VERIFIED')
    }
    const { leftCents } = allowance
    if (amountCents <= leftCents) return pay()
    const canShare = leftCents > 0 && restCents === 0
    if (options.coPay && canShare) {
      return shareThePrice(sandbox, bill, person, {
        ...options,
        company,
        companyPaysCents: leftCents,
      })
    }
    if (options.requestApproval) return ask('over_wellness_allowance')
    return refuse(409, 'OVER_WELLNESS_ALLOWANCE', {
      copay_cents: canShare ? amountCents - leftCents : 0,
      left_cents: leftCents,
    })
  }

  if (!companyAllows(company.allowedKinds, spendKind(bought))) refuse(403, 'NOT_ALLOWED_BY_COMPANY')
  const problem = companySpendProblem({
    ...budgetOf(world, membership),
    amountCents,
    walletCents: company.walletCents,
  })
  if (problem && options.requestApproval) return ask(COMPANY_APPROVABLE_PROBLEMS[problem])
  if (problem) return refuse(409, problem)
  // Whoever approves the others' bookings needs nobody's approval.
  if (member.role === 'booker') {
    if (allowance) return ask('work_in_wellness')
    if (amountCents > (company.approvalOverCents ?? Infinity)) return ask('over_amount')
  }
  return pay()
}

export function refuseCostCentre({ costCentres }: Company, costCentre?: string) {
  if (costCentres.length > 0 && !costCentre) refuse(400, 'COST_CENTRE_REQUIRED')
  if (costCentre && !costCentres.includes(costCentre)) refuse(400, 'INVALID_COST_CENTRE')
}

/** Takes what is due from the company's wallet; the owner's rate for its people goes back into it. */
export function payNow(
  sandbox: Sandbox,
  bill: Bill,
  company: Company,
  {
    fromPlan,
    costCentre,
    ...agreed
  }: { amountCents: number; fromPlan: boolean; costCentre?: string },
): CompanyPayment {
  const { world } = sandbox
  if (!bill.isOpen()) refuse(409, 'BOOKING_NOT_PAYABLE')
  // The person may have paid a part since. What is too much is never theirs.
  const amountCents = Math.min(agreed.amountCents, bill.dueCents())
  if (amountCents > company.walletCents) refuse(409, 'COMPANY_WALLET_LOW')
  const { bought, listingId, giveDiscount } = termsForOthers(bill)
  const rateBps = rateAt(world, company, world.listings.get(listingId ?? ''))
  const discountCents = giveDiscount?.(rateBps, amountCents) ?? 0
  const agreedAt = bill.payments.find(({ companyId }) => companyId === company.id)?.at
  const payment: Payment = {
    at: world.now(),
    by: 'company',
    payerId: null,
    amountCents,
    reference: company.name,
    companyId: company.id,
    fromPlan,
    discountCents,
  }
  receive(sandbox, bill, payment)
  noteSpending(world, {
    ...{ buyerId: bill.buyerId, bought, payment, item: itemOf(bill), costCentre },
    ...{ agreedAt, laterCents: bill.laterCents },
  })
  payIntoCompany(world, company.id, { amountCents: -amountCents, notes: bill.ref })
  payIntoCompany(world, company.id, {
    type: 'discount',
    amountCents: discountCents,
    notes: `Company rate, ${bill.ref}`,
  })
  return {}
}

/** The company pays once the person's own part has arrived. */
function shareThePrice(
  sandbox: Sandbox,
  bill: Bill,
  person: Person,
  {
    company,
    companyPaysCents,
    costCentre,
  }: { company: Company; companyPaysCents: number; costCentre?: string },
): CompanyPayment {
  const youPayCents = bill.dueCents() - companyPaysCents
  const { id: attemptId } = askForMoney(sandbox, {
    payerId: person.id,
    forId: bill.id,
    purpose: bill.purpose,
    by: 'mpesa',
    phone: person.phone,
    amountCents: youPayCents,
    text: `Your part of ${bill.ref}`,
    onFail: bill.tell,
    spend: (payment) => {
      const companyCanPay = companyPaysCents <= company.walletCents
      if (!companyCanPay || !receive(sandbox, bill, payment)) return false
      if (bill.isOpen()) {
        payNow(sandbox, bill, company, {
          ...{ amountCents: companyPaysCents, fromPlan: true, costCentre },
        })
      }
      return true
    },
  })
  const coPay = { youPayCents, companyPaysCents, attemptId }
  const { id, name } = company
  termsForOthers(bill).share?.({ ...coPay, company: { id, name }, costCentre })
  return { coPay }
}

function askApprovers(
  sandbox: Sandbox,
  bill: Bill,
  person: Person,
  { company }: Membership,
  {
    reason,
    note,
    costCentre,
    amountCents,
    pay,
  }: {
    reason: CompanyApprovalReason
    note?: string
    costCentre?: string
    amountCents: number
    pay: () => void
  },
): CompanyPayment {
  const { expiresAt } = requestPayment(sandbox, bill, {
    from: person.record.full_name ?? 'A colleague',
    companyId: company.id,
    reason,
    reasonText: COMPANY_APPROVAL_REASON_LABEL[reason],
    costCentre: costCentre ?? null,
    note: note ?? null,
    amountCents,
    canPay: () => amountCents <= company.walletCents,
    pay,
  })
  return { pendingApproval: { expiresAt: new Date(expiresAt).toISOString() } }
}
