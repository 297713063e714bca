import type { HappeningFeed, HappeningItem } from '@/core/api/records/happening'
import { DAY_MS, distanceMetres, NAIROBI } from '@/rules'

import { datesOf, holdsSeats, seatsOn, ticketsOn } from '../activities/seats'
import { activitiesOf } from '../activities/store'
import { summaryOf } from '../activities/view'
import type { Point } from '../listings/view'
import type { Person, World } from '../world'
import { freeTonight } from './freeTonight'
import { sportAhead } from './sport'

/** The next date of each activity within some days, as one person sees it. */
function activitiesAhead(world: World, viewer: Person, until: number): HappeningItem[] {
  return [...activitiesOf(world).activities.values()].flatMap((activity) => {
    const date = datesOf(world, activity.id).find(
      ({ status, startAt }) => status === 'scheduled' && startAt > world.now() && startAt <= until,
    )
    if (activity.status !== 'active' || !date) return []
    const { kind, id, title, type, typeLabel, cover, priceCents, tiered, ticketing } = summaryOf(
      world,
      activity,
      null,
    )
    const { spotsLeft, going } = seatsOn(world, date)
    const isGoing = ticketsOn(world, date).some(
      (ticket) => ticket.personId === viewer.id && holdsSeats(ticket),
    )
    const isTheirs = activity.hostId === viewer.id || isGoing
    return [
      {
        kind,
        id,
        title,
        going,
        ticketing,
        priceCents,
        subtitle: typeLabel,
        startAt: new Date(date.startAt).toISOString(),
        place: activity.meetingPoint || null,
        lat: activity.latitude,
        lng: activity.longitude,
        distanceM: null,
        photo: cover?.thumb ?? null,
        adventureType: type,
        priceFrom: tiered,
        spotsLeft,
        action: isTheirs ? 'mine' : spotsLeft > 0 ? 'join' : 'full',
      },
    ]
  })
}

function countKinds(items: HappeningItem[]) {
  const counts = { event: 0, adventure: 0, class: 0, game: 0, match: 0, league: 0 }
  for (const { kind } of items) counts[kind]++
  return counts
}

/** What has no date yet comes last. */
const startOf = ({ startAt }: HappeningItem) =>
  startAt ? Date.parse(startAt) : Number.MAX_SAFE_INTEGER

type Wanted = { kind: string; days: number; from: Point | null; radiusKm: number }

/** What is on soon, the earliest first. What has no place yet is never too far. */
export function happening(
  world: World,
  viewer: Person,
  { kind, days, from, radiusKm }: Wanted,
): HappeningFeed {
  const until = world.now() + days * DAY_MS
  const all = [...activitiesAhead(world, viewer, until), ...sportAhead(world, viewer)]
    .filter(({ startAt }) => !startAt || Date.parse(startAt) <= until)
    .map((item) => {
      const isPlaced = from !== null && item.lat != null && item.lng != null
      const distanceM = isPlaced
        ? Math.round(distanceMetres(from, { lat: item.lat ?? 0, lng: item.lng ?? 0 }))
        : null
      return { ...item, distanceM }
    })
    .sort((a, b) => startOf(a) - startOf(b))
  const isNear = ({ distanceM }: HappeningItem) => distanceM == null || distanceM <= radiusKm * 1000
  const near = all.filter(isNear)
  return {
    items: near.filter((item) => kind === 'all' || item.kind === kind),
    counts: countKinds(near),
    farther: countKinds(all.filter((item) => !isNear(item))),
    freeTonight: freeTonight(world, viewer, from ?? NAIROBI, from ? radiusKm : 30),
  }
}
