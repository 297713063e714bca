import {
  ADVENTURE_HOLD_MS,
  ADVENTURE_MAX_SPOTS_PER_TICKET,
  adventureRefund,
  adventureTicketPrice,
  COMPANY_GROUP_TICKET_MAX,
  normalizePhone,
  tierOnSale,
  WAITLIST_OFFER_MS,
} from '@/rules'

import { sendNotice, tellApps } from '../notifications/push'
import type { Bill } from '../payments/bill'
import { paidIn } from '../payments/records'
import { refund } from '../payments/refund'
import { broughtBy } from '../promotions/store'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { passCovering } from './passes'
import { addTicket, newTicket, type StoredDate, type StoredTicket } from './records'
import { activityWith, dateWith, holdsSeats, seatsOn, ticketsOn } from './seats'
import { activitiesOf } from './store'

export type JoinRequest = {
  spots: number
  tierId: string | null
  /** Rather wait than not go. */
  waitlist: boolean
  companyId: string | null
  usePass: boolean
  emergencyName: string
  emergencyPhone: string
  acceptsRisk: boolean
}

const routeOf = ({ id }: StoredTicket) => `/adventure/ticket/${id}`

/** A push that opens the ticket. */
export const notify = (sandbox: Sandbox, ticket: StoredTicket, title: string) =>
  sendNotice(sandbox, ticket.personId, {
    title,
    body: activityWith(sandbox.world, ticket.activityId).title,
    route: routeOf(ticket),
  })

/** Both who goes and who hosts see it. */
export function tellTicket(sandbox: Sandbox, ticket: StoredTicket) {
  tellApps(sandbox, ticket.personId, routeOf(ticket))
  const { hostId } = activityWith(sandbox.world, ticket.activityId)
  tellApps(sandbox, hostId, `/adventure/session/${ticket.dateId}`)
}

function refuseJoining(world: World, person: Person, date: StoredDate, request: JoinRequest) {
  const activity = activityWith(world, date.activityId)
  if (activity.status === 'ended') refuse(409, 'ADVENTURE_ENDED')
  const isOpen = activity.status === 'active' && date.status === 'scheduled'
  if (!isOpen || date.startAt <= world.now()) refuse(409, 'SESSION_CLOSED')
  if (activity.hostId === person.id) refuse(403, 'HOST_CANNOT_JOIN')
  if (person.record.teen && (activity.kind === 'event' || !activity.minorsWelcome)) {
    refuse(403, 'TOO_YOUNG')
  }

  const own = ticketsOn(world, date).filter(({ personId }) => personId === person.id)
  if (own.some(holdsSeats)) refuse(409, 'ALREADY_JOINED')
  if (own.some(({ status }) => status === 'waitlisted')) refuse(409, 'ALREADY_WAITLISTED')

  const most = person.record.teen
    ? 1
    : request.companyId
      ? COMPANY_GROUP_TICKET_MAX
      : ADVENTURE_MAX_SPOTS_PER_TICKET
  if (!Number.isInteger(request.spots) || request.spots < 1 || request.spots > most) {
    refuse(400, 'VALIDATION_FAILED', { field: 'spots' })
  }
  if (activity.kind === 'event') return
  if (!request.acceptsRisk) refuse(400, 'WAIVER_REQUIRED')
  const phone = normalizePhone(request.emergencyPhone)
  if (request.emergencyName.trim().length < 2 || !phone) refuse(400, 'EMERGENCY_CONTACT_REQUIRED')
  if (phone === person.phone) refuse(400, 'EMERGENCY_CONTACT_NOT_YOU')
}

/** A ticket for one date: held until it is paid, confirmed when there is nothing to pay. */
export function join(
  sandbox: Sandbox,
  person: Person,
  dateId: string,
  request: JoinRequest,
): StoredTicket {
  const { world } = sandbox
  const date = dateWith(world, dateId)
  const activity = activityWith(world, date.activityId)
  refuseJoining(world, person, date, request)

  const { spots, tierId } = request
  const tier = tierId ? activity.tiers.find(({ id }) => id === tierId) : undefined
  if (activity.tiers.some(({ active }) => active) && !tier) refuse(400, 'VALIDATION_FAILED')
  if (tier && !tierOnSale({ ...tier, salesEndAt: tier.salesEndAt ?? null }, world.now())) {
    refuse(409, 'SESSION_CLOSED')
  }

  const { spotsLeft, soldOf } = seatsOn(world, date)
  const left = tier ? Math.min(spotsLeft, tier.capacity - soldOf(tier.id)) : spotsLeft
  const hasRoom = spots <= left
  if (!hasRoom && (!request.waitlist || tier)) refuse(409, 'SESSION_FULL')

  if (request.usePass && spots !== 1) refuse(400, 'PASS_COVERS_ONE')
  const pass = request.usePass
    ? (passCovering(world, person, date) ?? refuse(409, 'NO_PASS_FOR_THIS_DATE'))
    : null
  const price = tier?.priceCents ?? activity.priceCents
  const totalCents = pass ? 0 : adventureTicketPrice(price, spots).totalCents

  const activities = activitiesOf(world)
  const ticket: StoredTicket = {
    ...newTicket(date, person.id, { spots, totalCents, at: world.now() }),
    ref: `TK-${String(activities.tickets.size + 1).padStart(5, '0')}`,
    tierId: tier?.id ?? null,
    status: !hasRoom ? 'waitlisted' : totalCents > 0 ? 'pending_payment' : 'confirmed',
    holdExpiresAt: hasRoom && totalCents > 0 ? world.now() + ADVENTURE_HOLD_MS : null,
    companyId: request.companyId,
    passId: pass?.id ?? null,
    emergencyName: request.emergencyName.trim(),
    emergencyPhone: request.emergencyPhone.trim(),
  }
  if (ticket.status === 'confirmed') noteBrought(world, ticket)
  addTicket(activities, ticket)
  tellTicket(sandbox, ticket)
  return ticket
}

/** Boost takes its part from what the host gets for the date. */
function noteBrought(world: World, ticket: StoredTicket) {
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
      notify(sandbox, ticket, 'You’re going')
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

/** What cancelling now gives back. */
export function cancellationOf(world: World, ticket: StoredTicket, by: 'attendee' | 'host') {
  const baseCents = paidIn(ticket.payments)
  if (ticket.status !== 'confirmed') return { refundCents: baseCents }
  const date = dateWith(world, ticket.dateId)
  const { cancellationPolicy } = activityWith(world, ticket.activityId)
  return adventureRefund({
    by,
    policy: cancellationPolicy,
    start: new Date(date.startAt),
    now: world.now(),
    baseCents,
    feesCents: 0,
  })
}

export function cancelTicket(sandbox: Sandbox, ticket: StoredTicket, by: 'attendee' | 'host') {
  const { world } = sandbox
  const date = dateWith(world, ticket.dateId)
  if (by === 'attendee' && date.startAt <= world.now()) refuse(409, 'SESSION_STARTED')
  if (!holdsSeats(ticket) && ticket.status !== 'waitlisted') refuse(409, 'TICKET_NOT_VALID')
  if (ticket.status !== 'confirmed') return release(sandbox, ticket, 'cancelled')

  const { refundCents } = cancellationOf(world, ticket, by)
  refund(sandbox, ticket.payments, {
    cents: refundCents,
    type: 'cancellation_refund',
    notes: `${ticket.ref} cancelled`,
  })
  Object.assign(ticket, { status: 'cancelled', refundCents })
  tellTicket(sandbox, ticket)
  offerFreePlaces(sandbox, date)
}

/** A place that came free goes to the first group on the waiting list that fits. */
function offerFreePlaces(sandbox: Sandbox, date: StoredDate) {
  const { world } = sandbox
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
    notify(sandbox, ticket, isFree ? 'You’re in' : 'A place opened for you')
    tellTicket(sandbox, ticket)
  }
}
