import { refuse } from '../refusal'
import type { World } from '../world'
import type { StoredDate, StoredTicket } from './records'
import { activitiesOf } from './store'

const HOLDS_SEATS: readonly StoredTicket['status'][] = ['pending_payment', 'offered', 'confirmed']

export const holdsSeats = ({ status }: StoredTicket) => HOLDS_SEATS.includes(status)

export const activityWith = (world: World, id: string) =>
  activitiesOf(world).activities.get(id) ?? refuse(404, 'ADVENTURE_NOT_FOUND')

export const dateWith = (world: World, id: string) =>
  activitiesOf(world).dates.get(id) ?? refuse(404, 'ADVENTURE_NOT_FOUND')

export const ticketsOn = (world: World, { id }: StoredDate) =>
  activitiesOf(world).ticketsOn.get(id) ?? []

/** The earliest first. */
export const datesOf = (world: World, activityId: string) =>
  activitiesOf(world).datesOf.get(activityId) ?? []

/** Those that aren't over, as their host counts them. */
export const datesAhead = (world: World, activityId: string) =>
  datesOf(world, activityId).filter(
    ({ status, endAt }) => status === 'scheduled' && endAt > world.now(),
  )

/** Whether somebody goes with this ticket; of a date that was called off, whether they would have. */
export const goesWith = ({ id, status }: StoredTicket, { wereGoing }: StoredDate) =>
  status === 'confirmed' || wereGoing.includes(id)

export const spotsIn = (tickets: StoredTicket[]) =>
  tickets.reduce((sum, { spots }) => sum + spots, 0)

/** How full a date is. Held and offered places are taken, but nobody goes with them yet. */
export function seatsOn(world: World, date: StoredDate) {
  const tickets = ticketsOn(world, date)
  const { capacity } = activityWith(world, date.activityId)
  const taken = spotsIn(tickets.filter(holdsSeats))
  return {
    going: spotsIn(tickets.filter((ticket) => goesWith(ticket, date))),
    taken,
    spotsLeft: capacity - taken,
    waitlist: spotsIn(tickets.filter(({ status }) => status === 'waitlisted')),
    /** Of one ticket type. */
    soldOf: (tierId: string) =>
      spotsIn(tickets.filter((ticket) => ticket.tierId === tierId && holdsSeats(ticket))),
  }
}
