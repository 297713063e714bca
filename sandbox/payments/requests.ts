import { COMPANY_REQUEST_HOLD_MS, FAMILY_REQUEST_HOLD_MS, formatKes } from '@/rules'

import { approversIn, refuseInactive } from '../companies/rights'
import { newId } from '../ids'
import { readNotices } from '../notifications/inbox'
import { sendNotice, sendPush, tellApps } from '../notifications/push'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { termsForOthers, type Bill } from './bill'
import type { PaymentRequest } from './records'

/** Still to be decided, or to be paid. */
const OPEN: readonly PaymentRequest['status'][] = ['waiting', 'funding', 'paying']
export const isOpenRequest = ({ status }: PaymentRequest) => OPEN.includes(status)

/** Those who may decide now: a role in a company may have changed since it was asked. */
function deciders(world: World, { companyId, payerId, bill }: PaymentRequest): Person[] {
  const company = world.companies.get(companyId ?? '')
  if (company) return approversIn(world, company, bill.buyerId)
  const payer = world.people.get(payerId ?? '')
  return payer ? [payer] : []
}

export const mayDecide = (world: World, request: PaymentRequest, { id }: Person) =>
  deciders(world, request).some((person) => person.id === id)

/** What waits for somebody’s decision. */
export const waitingFor = (world: World, person: Person) =>
  [...world.requests.values()].filter(
    (request) => request.status === 'waiting' && mayDecide(world, request, person),
  )

/** The request behind a link. It leads nowhere once whoever got it can’t decide any more. */
export function requestBehind(world: World, secret: string) {
  for (const request of world.requests.values()) {
    const link = request.links.find((one) => one.secret === secret)
    const person = world.people.get(link?.personId ?? '')
    if (person && mayDecide(world, request, person)) return request
  }
  return undefined
}

/** Where the app shows what waits for a decision. */
const placeOf = ({ companyId }: PaymentRequest) =>
  companyId ? `/company/${companyId}?tab=approvals` : '/family'

/** What those read who are to decide. */
const noticeOf = (request: PaymentRequest) => ({
  title: `${request.from} asks for ${formatKes(request.amountCents)}`,
  body: request.title,
  route: placeOf(request),
})

type Ask = Omit<
  PaymentRequest,
  'id' | 'bill' | 'at' | 'links' | 'decisionNote' | 'expiresAt' | 'status' | 'title'
> & { title?: string }

/** Asks others to pay, once, and keeps what is bought while they think about it. */
export function requestPayment(sandbox: Sandbox, bill: Bill, ask: Ask): PaymentRequest {
  const { world } = sandbox
  const open = [...world.requests.values()].find(
    (request) =>
      isOpenRequest(request) &&
      request.bill.id === bill.id &&
      request.bill.purpose === bill.purpose,
  )
  if (open) return open
  const { title: place, startsAt, neededBy = startsAt, wait } = termsForOthers(bill)
  const { title = place } = ask
  const at = world.now()
  const heldMs = ask.companyId ? COMPANY_REQUEST_HOLD_MS : FAMILY_REQUEST_HOLD_MS
  const expiresAt = Math.min(at + heldMs, neededBy)
  const request: PaymentRequest = {
    ...ask,
    id: newId(),
    title,
    bill,
    at,
    expiresAt,
    links: [],
    decisionNote: null,
    status: 'waiting',
  }
  const asked = deciders(world, request)
  if (asked.length === 0) refuse(409, 'NO_APPROVER')
  world.requests.set(request.id, request)
  wait(expiresAt)

  const text = `${ask.from} asks you to approve ${formatKes(ask.amountCents)} for ${title}.`
  for (const person of asked) {
    const secret = newId()
    request.links.push({ personId: person.id, secret })
    const byMail = request.companyId && person.email
    world.sent.push({
      id: newId(),
      at,
      text,
      link: `/sandbox/requests/${secret}`,
      ...(byMail ? { kind: 'mail', to: byMail } : { kind: 'sms', to: person.phone }),
    })
    sendNotice(sandbox, person.id, noticeOf(request))
  }
  return request
}

/** It is settled: nobody has to open its notice any more. */
function tellDeciders(sandbox: Sandbox, request: PaymentRequest) {
  const { title, body, route } = noticeOf(request)
  for (const { id } of deciders(sandbox.world, request)) {
    readNotices(sandbox.world, id, (notice) => notice.title === title && notice.body === body)
    tellApps(sandbox, id, route)
  }
}

function tellBuyer(sandbox: Sandbox, { bill, decisionNote }: PaymentRequest, title: string) {
  const buyer = sandbox.world.people.get(bill.buyerId)
  const { title: place, route } = termsForOthers(bill)
  const body = decisionNote ? `${place} · “${decisionNote}”` : place
  if (buyer) sendPush(sandbox, buyer, { title, body, route })
}

export function answerRequest(
  sandbox: Sandbox,
  request: PaymentRequest,
  answer: 'approved' | 'declined',
  {
    by,
    note = null,
  }: {
    /** A family’s payer may choose. */
    by?: 'card' | 'mpesa'
    /** Why, for whoever asked. */
    note?: string | null
  } = {},
) {
  const { bill, status, companyId } = request
  // Given up meanwhile, nobody has answered it.
  if (status === 'expired') return refuse(409, 'REQUEST_EXPIRED')
  if (status !== 'waiting') return refuse(409, 'REQUEST_CLOSED')
  if (!bill.isOpen()) return refuse(409, 'REQUEST_EXPIRED')

  if (answer === 'declined') {
    request.decisionNote = note
    termsForOthers(bill).wait(null)
    request.status = 'declined'
    tellBuyer(sandbox, request, 'Not approved')
  } else {
    const company = sandbox.world.companies.get(companyId ?? '')
    if (company) refuseInactive(company)
    // Refuses when something is in the way: the request stays open then.
    request.status = request.pay(by)
    if (request.status === 'funding') {
      tellBuyer(sandbox, request, 'Approved, and paid once there is money for it')
    }
  }
  tellDeciders(sandbox, request)
}

/**
 * Ends those that nobody is to pay any more, and lets go of what was kept for them. Whose doing it
 * isn't reads why.
 */
export function dropRequests(
  sandbox: Sandbox,
  isOver: (request: PaymentRequest) => boolean,
  why?: string,
) {
  for (const request of sandbox.world.requests.values()) {
    if (!isOpenRequest(request) || !isOver(request)) continue
    termsForOthers(request.bill).wait(null)
    request.status = 'expired'
    if (why) tellBuyer(sandbox, request, why)
    tellDeciders(sandbox, request)
  }
}

function whyLapsed({ status }: PaymentRequest) {
  if (status === 'funding') return 'Not paid: your company’s wallet was too low'
  return status === 'paying' ? 'Not paid in time' : 'Not approved in time'
}

/**
 * Pays what is approved as soon as the money is there, and closes what nobody needs any more: its
 * time ran out, or it was given up.
 */
export function followRequests(sandbox: Sandbox) {
  for (const request of sandbox.world.requests.values()) {
    if (!isOpenRequest(request)) continue
    if (!request.bill.isOpen()) {
      if (sandbox.world.now() >= request.expiresAt) tellBuyer(sandbox, request, whyLapsed(request))
      request.status = 'expired'
    } else if (request.status === 'funding' && request.pay() !== 'funding') {
      request.status = 'approved'
    } else {
      continue
    }
    tellDeciders(sandbox, request)
  }
}
