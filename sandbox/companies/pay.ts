import type { CompanyPayment } from '@/core/api/records/company'
import {
  COMPANY_APPROVABLE_PROBLEMS,
  COMPANY_APPROVAL_REASON_LABEL,
  companyAllows,
  companyFeeDiscount,
  companySpendProblem,
  type CompanyApprovalReason,
} from '@/rules'

import { textIfAny, textIn, type Body } from '../http'
import { askForMoney } from '../payments/attempts'
import { itemOf, laterCents, receive, termsForOthers, type Bill } from '../payments/bill'
import { noteSpending } from '../payments/ledger'
import type { Payment, PaymentRequest } from '../payments/records'
import { requestPayment } from '../payments/requests'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person } from '../world'
import { allowanceFor, budgetOf, ON_A_PLAN, spendKind } from './budget'
import { bookOnAccount, fundsOf, secureFunds, refill } from './credit'
import { rateAt } from './rates'
import type { Company } from './records'
import { maySpend, spenderIn, type Membership } from './rights'
import { giveCompanyBack, payIntoCompany } from './wallet'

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
  const membership = spenderIn(world, person, textIn(body, 'company_id'))
  const { company, member } = membership
  const options = optionsIn(body)
  bill.refuseUnpayable()
  bill.noteBegun?.()
  if (bill.isTeams || bill.payments.length > 0) refuse(409, 'COMPANY_PAY_NOT_AVAILABLE')
  const { bought, listingId, noApproval } = termsForOthers(bill)
  refuseCostCentre(company, options.costCentre)

  // Of what is paid in two parts, the company pays both.
  const restCents = laterCents(bill)
  const amountCents = bill.dueCents() + restCents
  const allowance = allowanceFor(world, membership, bought)
  const fromPlan = allowance !== undefined && !options.asWork
  if (member.dependantOf && !fromPlan) refuse(403, 'FAMILY_WELLNESS_ONLY')
  const { costCentre } = options
  const listing = world.listings.get(listingId ?? '')
  const isPaid = (outOfPlan = fromPlan) =>
    payNow(sandbox, bill, company, { amountCents, fromPlan: outOfPlan, costCentre })
  const pay = () => (isPaid() ? {} : refuse(409, 'COMPANY_WALLET_LOW'))
  const ask = (reason: CompanyApprovalReason) => {
    if (noApproval) return refuse(403, noApproval)
    // Where a plan can't pay, it is asked for as work.
    const outOfPlan = fromPlan && reason !== 'work_in_wellness'
    return askApprovers(sandbox, bill, person, membership, {
      amountCents,
      reason,
      outOfPlan,
      ...options,
      pay: () => (isPaid(outOfPlan) ? 'approved' : 'funding'),
    })
  }
  const fundsCents = fundsOf(company, listing)

  if (fromPlan) {
    const plansPay = listing?.wellnessVenue?.plansPay ?? true
    if (!plansPay) {
      if (options.requestApproval && !member.dependantOf) return ask('work_in_wellness')
      return refuse(409, 'VENUE_NOT_VERIFIED')
    }
    const { leftCents } = allowance
    if (amountCents <= leftCents) {
      const isLow = amountCents > fundsCents
      return isLow && options.requestApproval ? ask('wallet_low') : pay()
    }
    const canShare = leftCents > 0 && restCents === 0
    if (options.coPay && canShare) {
      return shareThePrice(sandbox, bill, person, membership, {
        companyPaysCents: leftCents,
        costCentre,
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
    walletCents: fundsCents,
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

type Agreed = { amountCents: number; fromPlan: boolean; costCentre?: string }

/** Takes what is due from the company, as `takeDue` does, and brings its wallet up again. */
export function payNow(sandbox: Sandbox, bill: Bill, company: Company, agreed: Agreed): boolean {
  const isPaid = takeDue(sandbox, bill, company, agreed)
  if (isPaid) refill(sandbox, company)
  return isPaid
}

/**
 * For one of several things that are paid together: the wallet is only brought up after the last. The
 * owner's rate for the company's people goes back to it, and a part of ZUVO's fee. False where nothing is
 * due any more or the money isn't there: nobody may be there to read a refusal.
 */
export function takeDue(
  sandbox: Sandbox,
  bill: Bill,
  company: Company,
  { fromPlan, costCentre, ...agreed }: Agreed,
): boolean {
  const { world } = sandbox
  if (!bill.isOpen()) return false
  // The person may have paid a part since. What is too much is never theirs.
  const amountCents = Math.min(agreed.amountCents, bill.dueCents())
  const { bought, listingId, giveDiscount, feeCents = 0 } = termsForOthers(bill)
  const listing = world.listings.get(listingId ?? '')
  if (!secureFunds(sandbox, company, amountCents, listing)) return false
  const onInvoice = bookOnAccount(world, company, amountCents)
  const rateCents = giveDiscount?.(rateAt(world, company, listing), amountCents) ?? 0
  // A wellness plan has a fee of its own.
  const feeBackCents = fromPlan ? 0 : companyFeeDiscount(feeCents, company.feeBackBps)
  const agreedAt = bill.payments.find(({ companyId }) => companyId === company.id)?.at
  const payment: Payment = {
    at: world.now(),
    by: 'company',
    payerId: null,
    amountCents,
    reference: company.name,
    companyId: company.id,
    fromPlan,
    discountCents: rateCents + feeBackCents,
    feeBackCents,
    onInvoice,
  }
  receive(sandbox, bill, payment)
  noteSpending(world, {
    buyerId: bill.buyerId,
    bought,
    payment,
    item: itemOf(bill),
    costCentre,
    agreedAt,
    laterCents: bill.laterCents,
  })
  payIntoCompany(world, company.id, {
    amountCents: (onInvoice?.cents ?? 0) - amountCents,
    notes: bill.ref,
  })
  const discount = (cents: number, notes: string) =>
    giveCompanyBack(world, payment, { type: 'discount', amountCents: cents, notes })
  discount(rateCents, `Company rate, ${bill.ref}`)
  discount(feeBackCents, `ZUVO for Business, ${bill.ref}`)
  return true
}

/**
 * The company pays once the person's own part has arrived. Where it can't by then, that part is theirs
 * again.
 */
function shareThePrice(
  sandbox: Sandbox,
  bill: Bill,
  person: Person,
  membership: Membership,
  { companyPaysCents, costCentre }: { companyPaysCents: number; costCentre?: string },
): CompanyPayment {
  const { world } = sandbox
  const { company } = membership
  const { bought, listingId, share } = termsForOthers(bill)
  const companyCanAdd = (cents: number) =>
    maySpend(membership) &&
    cents <= (allowanceFor(world, membership, bought)?.leftCents ?? 0) &&
    secureFunds(sandbox, company, cents, world.listings.get(listingId ?? ''))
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
      if (!bill.isOpen()) {
        bill.noteReturned?.(payment)
        return false
      }
      const restCents = Math.min(companyPaysCents, bill.dueCents() - payment.amountCents)
      if (restCents > 0 && !companyCanAdd(restCents)) {
        share?.(null)
        return `${company.name} couldn’t pay its part of ${bill.ref}, so the booking isn’t paid.`
      }
      receive(sandbox, bill, payment)
      if (bill.isOpen()) {
        payNow(sandbox, bill, company, {
          amountCents: companyPaysCents,
          fromPlan: true,
          costCentre,
        })
      }
      return true
    },
  })
  const coPay = { youPayCents, companyPaysCents, attemptId }
  const { id, name } = company
  share?.({ ...coPay, company: { id, name }, costCentre })
  return { coPay }
}

function askApprovers(
  sandbox: Sandbox,
  bill: Bill,
  person: Person,
  { company }: Membership,
  {
    reason,
    outOfPlan,
    note,
    costCentre,
    amountCents,
    pay,
  }: {
    reason: CompanyApprovalReason
    outOfPlan: boolean
    note?: string
    costCentre?: string
    amountCents: number
    pay: PaymentRequest['pay']
  },
): CompanyPayment {
  const { expiresAt } = requestPayment(sandbox, bill, {
    from: person.record.full_name ?? 'A colleague',
    companyId: company.id,
    reason,
    reasonText: COMPANY_APPROVAL_REASON_LABEL[reason],
    ...(outOfPlan && { title: ON_A_PLAN }),
    costCentre: costCentre ?? null,
    note: note ?? null,
    amountCents,
    pay,
  })
  return { pendingApproval: { expiresAt: new Date(expiresAt).toISOString() } }
}
