import type { PersonConnection } from '@/core/api/records/people'

import { ticketsOn } from '../activities/seats'
import { activitiesOf } from '../activities/store'
import { iso } from '../http'
import { kept } from '../kept'
import { playedBy } from '../matches/played'
import type { Person, World } from '../world'
import { peopleSeenBy } from './sight'

/** What people have been to together. */
type Gathering = { kind: string; title: string; at: number; people: ReadonlySet<string> }

function activityDates(world: World): Gathering[] {
  const { activities, dates } = activitiesOf(world)
  return [...dates.values()].flatMap((date) => {
    const activity = activities.get(date.activityId)
    if (!activity || date.status === 'cancelled' || date.startAt > world.now()) return []
    const going = ticketsOn(world, date).filter(({ status }) => status === 'confirmed')
    const people = new Set([activity.hostId, ...going.map(({ personId }) => personId)])
    return [{ kind: activity.kind, title: activity.title, at: date.startAt, people }]
  })
}

/** With those of a team who have checked in. */
const teamBookings = (world: World): Gathering[] =>
  [...world.bookings.values()]
    .filter(({ teamId }) => teamId)
    .map(({ startDatetime, listing, inside }) => ({
      kind: 'booking',
      title: listing?.title ?? '',
      at: Date.parse(startDatetime),
      people: new Set(Object.keys(inside.arrivals)),
    }))

const matches = (world: World, me: Person): Gathering[] =>
  playedBy(world, me).map(({ title, startAt, people }) => ({
    kind: 'match',
    title,
    people,
    at: startAt,
  }))

/** Whom people have taken off their connections, by "who:whom". */
const removedOf = kept(() => new Set<string>())

export const removeConnection = (world: World, { id }: Person, other: string) =>
  void removedOf(world).add(`${id}:${other}`)

/**
 * Those whom somebody has been to something with, whom they saw last first. Teens have none, and
 * whoever shows up with nobody finds nobody.
 */
export function connectionsOf(world: World, me: Person): PersonConnection[] {
  if (me.record.teen || me.record.hide_from_connections) return []
  const shared = [...activityDates(world), ...teamBookings(world), ...matches(world, me)]
    .filter(({ people }) => people.has(me.id))
    .sort((one, other) => other.at - one.at)
  return peopleSeenBy(world, me)
    .flatMap(({ id, record }) => {
      const together = shared.filter(({ people }) => people.has(id))
      const [last] = together
      const isGone = record.hide_from_connections || removedOf(world).has(`${me.id}:${id}`)
      if (!last || id === me.id || isGone) return []
      return {
        id,
        name: record.full_name ?? '',
        handle: record.handle ?? undefined,
        shared: together.length,
        lastKind: last.kind,
        lastTitle: last.title,
        lastAt: iso(last.at),
      }
    })
    .sort((one, other) => other.lastAt.localeCompare(one.lastAt))
}
