import {
  ADVENTURE_HOLD_MS,
  ADVENTURE_MAX_SPOTS_PER_TICKET,
  adventureTicketPrice,
  COMPANY_GROUP_TICKET_MAX,
  normalizePhone,
  tierOnSale,
} from '@/rules'

import { moveScore } from '../people/scores'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { refuseTooYoung } from './age'
import { passCovering } from './passes'
import { addTicket, newTicket, type StoredDate, type StoredTicket } from './records'
import { activityWith, dateWith, holdsSeats, seatsOn, ticketsOn } from './seats'
import { activitiesOf } from './store'
import { noteBrought, tellTicket } from './tickets'

type JoinRequest = {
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

function refuseJoining(world: World, person: Person, date: StoredDate, request: JoinRequest) {
  const activity = activityWith(world, date.activityId)
  if (activity.status === 'ended') refuse(409, 'ADVENTURE_ENDED')
  const isOpen = activity.status === 'active' && date.status === 'scheduled'
  if (!isOpen || date.startAt <= world.now()) refuse(409, 'SESSION_CLOSED')
  if (activity.hostId === person.id) refuse(403, 'HOST_CANNOT_JOIN')
  refuseTooYoung(world, person, activity, date.startAt)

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
  if (ticket.emergencyPhone) moveScore(world, person.id, 'emergencyContactAdded')
  tellTicket(sandbox, ticket)
  return ticket
}
