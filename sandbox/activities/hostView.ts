import type { HostedAdventure, HostedSession } from '@/core/api/records/activity'

import type { World } from '../world'
import { earningsOf, grossOf } from './life'
import type { StoredActivity, StoredDate } from './records'
import { activityWith, seatsOn, spotsIn, ticketsOn } from './seats'
import { bandOf, iso, isoOrNull, nameOf, nextDateOf } from './view'

/** An activity among those that its host runs. */
export function hostedOf(world: World, activity: StoredActivity): HostedAdventure {
  const next = nextDateOf(world, activity)
  const { id, kind, type, title, status, capacity } = activity
  return {
    ...{ id, kind, type, title, status },
    next: next ? { startAt: iso(next.startAt), going: seatsOn(world, next).going, capacity } : null,
  }
}

/** A date as its host sees it. */
export function hostedDate(world: World, date: StoredDate): HostedSession {
  const activity = activityWith(world, date.activityId)
  const tickets = ticketsOn(world, date)
  const { going, waitlist } = seatsOn(world, date)
  const attendees = tickets.filter(
    ({ id, status }) => status === 'confirmed' || date.wereGoing.includes(id),
  )
  const { netCents, feeCents } = earningsOf(world, date)
  return {
    id: date.id,
    status: date.status,
    startAt: iso(date.startAt),
    endAt: iso(date.endAt),
    going: date.status === 'cancelled' ? spotsIn(attendees) : going,
    waitlist,
    capacity: activity.capacity,
    checkedIn: spotsIn(tickets.filter(({ checkedInAt }) => checkedInAt !== null)),
    cancelReason: date.cancelReason,
    adventure: { kind: activity.kind, title: activity.title },
    attendees: attendees.map((ticket) => ({
      ticketId: ticket.id,
      name: nameOf(world, ticket.personId),
      spots: ticket.spots,
      tierName: activity.tiers.find(({ id }) => id === ticket.tierId)?.name ?? null,
      band: bandOf(world, ticket.personId),
      handle: world.people.get(ticket.personId)?.record.handle ?? null,
      ticketRef: ticket.ref,
      checkedInAt: isoOrNull(ticket.checkedInAt),
      emergency: { name: ticket.emergencyName, phone: ticket.emergencyPhone || null },
    })),
    waitlistPeople: tickets
      .filter(({ status }) => status === 'waitlisted' || status === 'offered')
      .map(({ personId, spots, status }) => ({ name: nameOf(world, personId), spots, status })),
    expectedEarningCents: netCents,
    expectedGrossCents: grossOf(world, date),
    expectedFeeCents: feeCents,
    releasedAt: isoOrNull(date.releasedAt),
    hostEarningCents: date.hostEarningCents,
    organiserFeeCents: date.feeCents,
  }
}
