import type { HostedAdventure, HostedEvent, HostedSession } from '@/core/api/records/activity'
import { activityTypeLabel } from '@/rules'

import { iso, isoOrNull } from '../http'
import type { World } from '../world'
import { awaitsReview, causeOf } from './gifts'
import { earningsOf, grossOf } from './life'
import type { StoredActivity, StoredDate } from './records'
import { activityWith, datesAhead, datesOf, goesWith, seatsOn, spotsIn, ticketsOn } from './seats'
import { bandOf, nameOf } from './view'

/** An activity among those that its host runs. */
function hostedOf(world: World, activity: StoredActivity): HostedAdventure {
  const [next] = datesAhead(world, activity.id)
  const { id, kind, type, title, status, capacity } = activity
  return {
    id,
    kind,
    type,
    title,
    status,
    next: next ? { startAt: iso(next.startAt), going: seatsOn(world, next).going, capacity } : null,
  }
}

/** All that somebody hosts, the next date first. */
export const hostedActivities = (world: World, own: StoredActivity[]) => {
  const startOf = ({ next }: HostedAdventure) => next?.startAt ?? 'none'
  return own
    .map((activity) => hostedOf(world, activity))
    .sort((a, b) => startOf(a).localeCompare(startOf(b)))
}

/** An event with what it has sold, raised and earned, over all its dates. */
function hostedEvent(world: World, activity: StoredActivity): HostedEvent {
  const { id, kind, type, title, status, attendance, ticketing, capacity, cause } = activity
  const dates = datesOf(world, id).filter((date) => date.status === 'scheduled')
  const ahead = datesAhead(world, id)
  const [next] = ahead
  const tickets = dates
    .flatMap((date) => ticketsOn(world, date))
    .filter((ticket) => ticket.status === 'confirmed')
  const given = causeOf(world, activity)
  const sum = (amounts: number[]) => amounts.reduce((total, cents) => total + cents, 0)
  const waiting = dates
    .filter(({ releasedAt }) => releasedAt === null)
    .map((date) => earningsOf(world, date))
  return {
    id,
    kind,
    type,
    title,
    status,
    attendance,
    ticketing,
    typeLabel: activityTypeLabel(kind, type),
    contributionsOpen: cause?.open ?? false,
    goalCents: cause?.goalCents ?? null,
    stats: {
      seats: ticketing ? capacity * dates.length : 0,
      ticketsSold: spotsIn(tickets),
      checkedIn: spotsIn(tickets.filter(({ checkedInAt }) => checkedInAt !== null)),
      nextStartAt: next ? iso(next.startAt) : null,
      nextSessionId: next?.id ?? null,
      upcomingDates: ahead.length,
      raisedCents: given?.raisedCents ?? 0,
      contributors: given?.contributors ?? 0,
      toBePaidCents: sum(waiting.map(({ netCents }) => netCents)),
      paidOutCents: sum(dates.map(({ hostEarningCents }) => hostEarningCents)),
      toBePaidFeeCents: sum(waiting.map(({ feeCents }) => feeCents)),
      feesPaidCents: sum(dates.map(({ feeCents }) => feeCents)),
    },
  }
}

/** The events among somebody's activities, the next one first. */
export function hostedEvents(world: World, own: StoredActivity[]): HostedEvent[] {
  const startOf = ({ stats }: HostedEvent) => stats.nextStartAt ?? 'none'
  return own
    .filter(({ kind }) => kind === 'event')
    .map((activity) => hostedEvent(world, activity))
    .sort((a, b) => startOf(a).localeCompare(startOf(b)))
}

/** A date as its host sees it. */
export function hostedDate(world: World, date: StoredDate): HostedSession {
  const activity = activityWith(world, date.activityId)
  const tickets = ticketsOn(world, date)
  const { going, waitlist } = seatsOn(world, date)
  const attendees = tickets.filter((ticket) => goesWith(ticket, date))
  const { netCents, feeCents } = earningsOf(world, date)
  return {
    id: date.id,
    status: date.status,
    startAt: iso(date.startAt),
    endAt: iso(date.endAt),
    going,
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
    awaitsReview: awaitsReview(world, date),
    releasedAt: isoOrNull(date.releasedAt),
    hostEarningCents: date.hostEarningCents,
    organiserFeeCents: date.feeCents,
  }
}
