import { ADVENTURE_CHECK_IN_FROM_MS } from '@/rules'

import type { Body } from '../http'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { StoredDate } from './records'
import { activitiesOf } from './store'
import { tellTicket } from './tickets'

/** Lets a ticket in, by its code or by its name on the list. A second time it is known. */
export function checkIn(sandbox: Sandbox, date: StoredDate, { ticket_id, qr }: Body) {
  const { world } = sandbox
  const ticket = [...activitiesOf(world).tickets.values()].find(
    ({ id, code }) => id === ticket_id || code === qr,
  )
  if (!ticket) return refuse(404, 'INVALID_TICKET')
  if (ticket.dateId !== date.id) refuse(409, 'TICKET_NOT_FOR_THIS_SESSION')
  if (ticket.status !== 'confirmed' || date.status !== 'scheduled') refuse(409, 'TICKET_NOT_VALID')
  const now = world.now()
  if (now < date.startAt - ADVENTURE_CHECK_IN_FROM_MS || now > date.endAt) {
    refuse(409, 'ADVENTURE_CHECKIN_CLOSED')
  }

  const alreadyCheckedIn = ticket.checkedInAt !== null
  if (!alreadyCheckedIn) {
    ticket.checkedInAt = now
    tellTicket(sandbox, ticket)
  }
  const name = world.people.get(ticket.personId)?.record.full_name ?? ''
  return { alreadyCheckedIn, name, spots: ticket.spots }
}
