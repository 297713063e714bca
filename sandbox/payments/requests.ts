import { formatKes, HOUR_MS } from '@/rules'

import { notify, tellBothSides } from '../bookings/news'
import type { StoredBooking } from '../bookings/records'
import { releaseUnpaid } from '../bookings/release'
import { newId } from '../ids'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Sent, World } from '../world'
import type { PaymentRequest } from './records'

const ANSWER_WITHIN_MS = 2 * HOUR_MS

type Ask = Pick<
  PaymentRequest,
  'from' | 'approverIds' | 'reason' | 'note' | 'amountCents' | 'pay'
> & {
  /** Where the link is sent. */
  to: { kind: Sent['kind']; address: string }[]
}

/** Asks others to pay, and keeps the slot while they think about it. */
export function requestPayment(
  sandbox: Sandbox,
  booking: StoredBooking,
  { to, ...ask }: Ask,
): PaymentRequest {
  const { world } = sandbox
  const expiresAt = Math.min(world.now() + ANSWER_WITHIN_MS, Date.parse(booking.startDatetime))
  const request: PaymentRequest = {
    ...ask,
    id: newId(),
    bookingId: booking.id,
    expiresAt,
    status: 'waiting',
  }
  world.requests.set(request.id, request)
  booking.holdExpiresAt = new Date(expiresAt).toISOString()
  booking.inside.waitsForAnswer = true

  const place = booking.listing?.title ?? 'a booking'
  for (const { kind, address } of to) {
    world.sent.push({
      id: newId(),
      at: world.now(),
      kind,
      to: address,
      text: `${ask.from} asks you to approve ${formatKes(ask.amountCents)} for ${place}.`,
      link: `/sandbox/requests/${request.id}`,
    })
  }
  tellBothSides(sandbox, booking)
  return request
}

export function answerRequest(
  sandbox: Sandbox,
  request: PaymentRequest,
  answer: 'approved' | 'declined',
) {
  const booking = sandbox.world.bookings.get(request.bookingId)
  if (!booking || request.status !== 'waiting') return refuse(409, 'REQUEST_CLOSED')
  if (booking.status !== 'pending_payment') return refuse(409, 'REQUEST_EXPIRED')

  if (answer === 'approved') {
    // Refuses when the money isn't there: the request stays open then.
    request.pay()
  } else {
    releaseUnpaid(sandbox, booking, 'payment_failed')
    notify(sandbox, booking.renterId, booking, {
      title: 'Not approved',
      body: booking.listing?.title,
    })
  }
  request.status = answer
}

/** Closes what nobody needs to answer any more: the time ran out, or the booking was given up. */
export function closeRequests(world: World) {
  for (const request of world.requests.values()) {
    const isStillHeld = world.bookings.get(request.bookingId)?.status === 'pending_payment'
    if (request.status === 'waiting' && !isStillHeld) request.status = 'expired'
  }
}
