import { adventureRefund, WAITLIST_OFFER_MS } from '@/rules'

import { sendNotice, tellApps } from '../notifications/push'
import type { Bill } from '../payments/bill'
import { leftIn, paidIn } from '../payments/records'
import { refund } from '../payments/refund'
import { broughtBy } from '../promotions/store'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { titled } from '../titled'
import type { World } from '../world'
import { isOnPack } from './passes'
import type { StoredDate, StoredTicket } from './records'
import { activityWith, dateWith, holdsSeats, seatsOn, ticketsOn } from './seats'

const routeOf = ({ id }: StoredTicket) => `/adventure/ticket/${id}`

/** A push that opens the ticket, and says for which date it is. */
export function notify(
  sandbox: Sandbox,
  ticket: StoredTicket,
  { title, why }: { title: string; why?: string | null },
) {
  const activity = activityWith(sandbox.world, ticket.activityId)
  const { startAt } = dateWith(sandbox.world, ticket.dateId)
  const body = [titled(activity.title, startAt), why].filter(Boolean).join('\n')
  sendNotice(sandbox, ticket.personId, { title, body, route: routeOf(ticket) })
}

/** Both who goes and who hosts see it. */
export function tellTicket(sandbox: Sandbox, ticket: StoredTicket) {
  tellApps(sandbox, ticket.personId, routeOf(ticket))
  const { hostId } = activityWith(sandbox.world, ticket.activityId)
  tellApps(sandbox, hostId, `/adventure/session/${ticket.dateId}`)
}

/** Boost takes its part from what the host gets for the date. */
export function noteBrought(world: World, ticket: StoredTicket) {
  const { personId, activityId: targetId, totalCents: cents } = ticket
  ticket.brought = broughtBy(world, personId, { targetId, cents, mostCents: cents })
}

const isPayable = ({ status }: StoredTicket) => status === 'pending_payment' || status === 'offered'

/** What is to be paid for a held ticket, or for a place that was offered. */
export function ticketBill(sandbox: Sandbox, ticket: StoredTicket): Bill {
  const activity = activityWith(sandbox.world, ticket.activityId)
  return {
    id: ticket.id,
    purpose: 'ticket',
    buyerId: ticket.personId,
    text: `Ticket ${ticket.ref}`,
    ref: ticket.ref,
    forOthers: {
      type: 'ticket',
      status: () => ticket.status,
      bought: { activity: activity.kind },
      title: activity.title,
      startsAt: dateWith(sandbox.world, ticket.dateId).startAt,
      route: routeOf(ticket),
      noApproval: 'TICKETS_NEED_APPROVAL',
      wait: (until) => {
        if (until === null) return release(sandbox, ticket, 'expired')
        ticket.holdExpiresAt = until
        ticket.waitsForAnswer = true
        tellTicket(sandbox, ticket)
      },
    },
    payments: ticket.payments,
    dueCents: () => ticket.totalCents - paidIn(ticket.payments),
    refuseUnpayable: () => {
      if (!isPayable(ticket)) refuse(409, 'TICKET_NOT_PAYABLE')
      if (ticket.waitsForAnswer) refuse(409, 'APPROVAL_ALREADY_SENT')
    },
    isOpen: () => isPayable(ticket),
    tell: () => tellTicket(sandbox, ticket),
    settle: () => {
      Object.assign(ticket, {
        status: 'confirmed',
        holdExpiresAt: null,
        paidAt: sandbox.world.now(),
        waitsForAnswer: false,
      })
      noteBrought(sandbox.world, ticket)
      notify(sandbox, ticket, { title: 'You’re going' })
      tellTicket(sandbox, ticket)
    },
    noteReturned: (payment) => {
      // Paid twice, it still has what was paid first.
      if (ticket.status === 'confirmed') return
      ticket.payments.push({ ...payment, refundedCents: payment.amountCents })
      ticket.refundCents += payment.amountCents
      tellTicket(sandbox, ticket)
    },
  }
}

/** Frees the places of a ticket that was never paid in full. What did arrive goes back. */
export function release(sandbox: Sandbox, ticket: StoredTicket, status: 'expired' | 'cancelled') {
  const refundCents = paidIn(ticket.payments)
  refund(sandbox, ticket.payments, {
    cents: refundCents,
    type: 'renter_credit',
    notes: `${ticket.ref} wasn’t paid in full`,
  })
  Object.assign(ticket, { status, refundCents, holdExpiresAt: null, waitsForAnswer: false })
  tellTicket(sandbox, ticket)
  offerFreePlaces(sandbox, dateWith(sandbox.world, ticket.dateId))
}

/** What cancelling now gives back: money, and the class to its pack. */
export function cancellationOf(world: World, ticket: StoredTicket, by: 'attendee' | 'host') {
  const baseCents = paidIn(ticket.payments)
  if (ticket.status !== 'confirmed') return { refundCents: baseCents, givesClassBack: true }
  const date = dateWith(world, ticket.dateId)
  const { cancellationPolicy } = activityWith(world, ticket.activityId)
  const { refundCents, refundPercent } = adventureRefund({
    by,
    policy: cancellationPolicy,
    start: new Date(date.startAt),
    now: world.now(),
    baseCents,
    feesCents: 0,
  })
  // Whoever was let in late had no time to change their mind.
  return { refundCents, givesClassBack: refundPercent > 0 || ticket.letInLate }
}

/** Says why its holder can't give it up any more. */
export function refuseGivingUp(world: World, { dateId, checkedInAt }: StoredTicket) {
  if (dateWith(world, dateId).startAt <= world.now()) refuse(409, 'SESSION_STARTED')
  if (checkedInAt !== null) refuse(409, 'ALREADY_CHECKED_IN')
}

export function cancelTicket(sandbox: Sandbox, ticket: StoredTicket, by: 'attendee' | 'host') {
  const { world } = sandbox
  const date = dateWith(world, ticket.dateId)
  if (by === 'attendee') refuseGivingUp(world, ticket)
  if (!holdsSeats(ticket) && ticket.status !== 'waitlisted') refuse(409, 'TICKET_NOT_VALID')
  if (ticket.status !== 'confirmed') return release(sandbox, ticket, 'cancelled')

  const { refundCents, givesClassBack } = cancellationOf(world, ticket, by)
  refund(sandbox, ticket.payments, {
    cents: refundCents,
    type: 'cancellation_refund',
    notes: `${ticket.ref} cancelled`,
  })
  const isClassLost = isOnPack(world, ticket) && !givesClassBack
  Object.assign(ticket, { status: 'cancelled', refundCents, isClassLost })
  tellTicket(sandbox, ticket)
  offerFreePlaces(sandbox, date)
}

/**
 * Who had given up their place too late would have paid the host for it. Once the host calls the
 * date off, they have that money or class too. False when there is none.
 */
export function giveBackRest(sandbox: Sandbox, ticket: StoredTicket): boolean {
  const cents = leftIn(ticket.payments)
  if (cents === 0 && !ticket.isClassLost) return false
  ticket.isClassLost = false
  refund(sandbox, ticket.payments, {
    cents,
    type: 'cancellation_refund',
    notes: `${ticket.ref}: the date was cancelled`,
  })
  ticket.refundCents += cents
  tellTicket(sandbox, ticket)
  return true
}

/** A place that came free goes to the first group on the waiting list that fits. */
export function offerFreePlaces(sandbox: Sandbox, date: StoredDate) {
  const { world } = sandbox
  if (activityWith(world, date.activityId).status !== 'active') return
  if (date.status !== 'scheduled' || date.startAt <= world.now()) return
  const waiting = ticketsOn(world, date)
    .filter(({ status }) => status === 'waitlisted')
    .sort((a, b) => a.createdAt - b.createdAt)
  for (const ticket of waiting) {
    if (ticket.spots > seatsOn(world, date).spotsLeft) continue
    const isFree = ticket.totalCents === 0
    Object.assign(ticket, {
      status: isFree ? 'confirmed' : 'offered',
      holdExpiresAt: isFree ? null : Math.min(world.now() + WAITLIST_OFFER_MS, date.startAt),
    })
    ticket.letInLate = !cancellationOf(world, ticket, 'attendee').givesClassBack
    notify(sandbox, ticket, { title: isFree ? 'You’re in' : 'A place opened for you' })
    tellTicket(sandbox, ticket)
  }
}
