import { formatKes, HOUR_MS } from '@/rules'

import { newId } from '../ids'
import { sendPush } from '../notifications/push'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Sent, World } from '../world'
import { termsForOthers, type Bill } from './bill'
import type { PaymentRequest } from './records'

const ANSWER_WITHIN_MS = 2 * HOUR_MS

type Ask = Pick<
  PaymentRequest,
  'from' | 'approverIds' | 'reason' | 'note' | 'amountCents' | 'pay'
> & {
  /** Where the link is sent. */
  to: { kind: Sent['kind']; address: string }[]
}

/** Asks others to pay, once, and keeps what is bought while they think about it. */
export function requestPayment(
  { world }: Sandbox,
  bill: Bill,
  { to, ...ask }: Ask,
): PaymentRequest {
  const open = [...world.requests.values()].find(
    ({ status, bill: { id, purpose } }) =>
      status === 'waiting' && id === bill.id && purpose === bill.purpose,
  )
  if (open) return open
  const { title, startsAt, neededBy = startsAt, wait } = termsForOthers(bill)
  const expiresAt = Math.min(world.now() + ANSWER_WITHIN_MS, neededBy)
  const request: PaymentRequest = { ...ask, id: newId(), bill, expiresAt, status: 'waiting' }
  world.requests.set(request.id, request)
  wait(expiresAt)

  for (const { kind, address } of to) {
    world.sent.push({
      id: newId(),
      at: world.now(),
      kind,
      to: address,
      text: `${ask.from} asks you to approve ${formatKes(ask.amountCents)} for ${title}.`,
      link: `/sandbox/requests/${request.id}`,
    })
  }
  return request
}

export function answerRequest(
  sandbox: Sandbox,
  request: PaymentRequest,
  answer: 'approved' | 'declined',
) {
  const { bill, status } = request
  if (status !== 'waiting') return refuse(409, 'REQUEST_CLOSED')
  if (!bill.isOpen()) return refuse(409, 'REQUEST_EXPIRED')

  if (answer === 'approved') {
    // Refuses when the money isn't there: the request stays open then.
    request.pay()
  } else {
    const { title, route, wait } = termsForOthers(bill)
    wait(null)
    const buyer = sandbox.world.people.get(bill.buyerId)
    if (buyer) sendPush(sandbox, buyer, { title: 'Not approved', body: title, route })
  }
  request.status = answer
}

/** Closes what nobody needs to answer any more: the time ran out, or it was given up. */
export function closeRequests(world: World) {
  for (const request of world.requests.values()) {
    if (request.status === 'waiting' && !request.bill.isOpen()) request.status = 'expired'
  }
}
