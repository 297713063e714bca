import type { PastTicketsPage } from '@/core/api/records/past'
import { ADVENTURE_KINDS, activityTypeLabel } from '@/rules'

import type { Person, World } from '../world'
import { canReview, reviewOf } from './changes'
import { activityWith, dateWith } from './seats'
import { activitiesOf } from './store'
import { nextDateOf } from './view'

const PAGE = 20

/** The dates that somebody had a ticket for, the latest first. */
export function pastTickets(
  world: World,
  { id }: Person,
  { kind, before }: { kind?: string; before?: string },
): PastTicketsPage {
  const past = [...activitiesOf(world).tickets.values()]
    .filter(({ personId, status }) => personId === id && status === 'confirmed')
    .map((ticket) => ({
      ticket,
      activity: activityWith(world, ticket.activityId),
      date: dateWith(world, ticket.dateId),
    }))
    .filter(({ date }) => date.status === 'scheduled' && date.endAt <= world.now())
    .sort((a, b) => b.date.startAt - a.date.startAt)

  const wanted = past.filter(
    ({ activity, date }) =>
      (!kind || activity.kind === kind) && (!before || date.startAt < Date.parse(before)),
  )
  const page = wanted.slice(0, PAGE)
  const last = page.at(-1)
  const countOf = (one: string) => past.filter(({ activity }) => activity.kind === one).length
  return {
    items: page.map(({ ticket, activity, date }) => {
      const next = nextDateOf(world, activity)
      return {
        ticketId: ticket.id,
        adventureId: activity.id,
        type: activity.type,
        typeLabel: activityTypeLabel(activity.kind, activity.type),
        title: activity.title,
        place: activity.meetingPoint,
        spots: ticket.spots,
        cover: activity.photos[0]?.versions.thumb ?? null,
        startAt: new Date(date.startAt).toISOString(),
        attended: ticket.checkedInAt !== null,
        myRating: reviewOf(activity, ticket)?.rating ?? null,
        canReview: canReview(world, activity, ticket),
        nextAt: next ? new Date(next.startAt).toISOString() : null,
      }
    }),
    nextBefore: last && wanted.length > PAGE ? new Date(last.date.startAt).toISOString() : null,
    total: past.length,
    byKind: Object.fromEntries(ADVENTURE_KINDS.map((one) => [one, countOf(one)])),
  }
}
