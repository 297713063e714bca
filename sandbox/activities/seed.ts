import { DAY_MS, eatDateAt, eatDateOf, eatSlot, HOUR_MS, kes, type AdventureKind } from '@/rules'

import { countedId } from '../ids'
import { NEIGHBOURHOODS } from '../listings/city/neighbourhoods'
import { diceFor } from '../listings/dice'
import { activityPicturePaths } from '../listings/pictures/paths'
import { hostId, REGULARS, regularId, type Regular } from '../people/hosts'
import { personId } from '../people/seed'
import type { World } from '../world'
import { inventActivities } from './city'
import { addWeeklyDates, newDate } from './dates'
import { activityId, dateId, NAMED, type Seed } from './named'
import {
  addDate,
  addTicket,
  newTicket,
  noActivities,
  type Activities,
  type StoredActivity,
  type StoredDate,
} from './records'
import { seedPraise } from './seedPraise'
import { seedFullDinner, seedGatherings, seedPastTickets } from './seedTickets'

/** Of those that tell nothing of themselves. */
const DESCRIPTIONS: Record<AdventureKind, string[]> = {
  adventure: [
    'A small group, an easy start, and somebody who knows the way. Come ten minutes early.',
    'We go whatever the sky says, unless it says thunder. Water and a snack are yours to bring.',
    'No race, no heroes: we leave together and come back together.',
  ],
  class: [
    'First time? Stand at the back, and ask. Everybody here once did.',
    'The same hour every week, the same faces, and a little more each time.',
    'Come as you are. What you need is there.',
  ],
  event: [
    'Doors open half an hour before. Bring a friend, and your ticket on your phone.',
    'A good evening out, close to home and back before the last matatu.',
    'Made by people from around the corner, for people from all over the city.',
  ],
}

/** What a title says of it already. */
function levelOf(title: string) {
  if (/beginner|basics|first|zero|newcomer|curious|slowly|learn|kids|birds/i.test(title))
    return 'easy'
  return /hard|marathon|champion|45 km|squad/i.test(title) ? 'hard' : undefined
}

function build(world: World, seed: Seed): StoredActivity {
  const { key, kind, area, weekly, once, priceKes, host, taken: _, more, ...told } = seed
  const id = activityId(key)
  const dice = diceFor(key)
  const photo = (index: number) => ({
    id: countedId(id, index),
    isCover: index === 0,
    versions: activityPicturePaths(id, index),
  })
  const { lat, lng, radiusKm } = NEIGHBOURHOODS[area]
  const away = () => ((dice.next() - 0.5) * radiusKm) / 80
  return {
    id,
    hostId: host ?? personId('activityHost'),
    createdAt: world.now() - 90 * DAY_MS,
    status: 'active',
    kind,
    description: dice.pick(DESCRIPTIONS[kind]),
    ...told,
    includes: null,
    bring: kind === 'adventure' ? 'Water, a hat and closed shoes' : null,
    minAge: null,
    difficulty: levelOf(told.title) ?? dice.pick(['easy', 'moderate']),
    recurrence: weekly ? 'weekly' : 'none',
    weekdays: weekly?.weekdays ?? [],
    startTime: weekly?.time ?? `${String(once?.hour ?? 9).padStart(2, '0')}:00`,
    distanceKm: null,
    elevationM: null,
    attendance: 'in_person',
    onlineUrl: null,
    endPoint: null,
    latitude: lat + away(),
    longitude: lng + away(),
    minParticipants: null,
    minCutoffHours: 12,
    priceCents: kes(priceKes),
    ticketing: true,
    minorsWelcome: kind === 'class',
    cancellationPolicy: 'flexible',
    photos: Array.from({ length: dice.between(1, 3) }, (_, index) => photo(index)),
    teamId: null,
    tiers: [],
    passPriceCents: null,
    pack: null,
    cause: null,
    reviews: [],
    ...more,
  }
}

/** Fills some places of a date with people who can't sign in. */
function fill(activities: Activities, world: World, date: StoredDate, taken: number) {
  const activity = activities.activities.get(date.activityId)
  const regulars = Object.keys(REGULARS) as Regular[]
  const tierOf = activity?.tiers[0]
  const each = Math.ceil(taken / regulars.length)
  regulars.forEach((regular, nth) => {
    const spots = Math.min(each, taken - nth * each)
    if (spots <= 0) return
    const totalCents = (tierOf?.priceCents ?? activity?.priceCents ?? 0) * spots
    const at = world.now() - (nth + 1) * DAY_MS
    const personId = regularId(regular)
    addTicket(activities, {
      ...newTicket(date, personId, { spots, totalCents, at }),
      ref: `TK-${String(activities.tickets.size + 1).padStart(5, '0')}`,
      tierId: tierOf?.id ?? null,
      status: 'confirmed',
      paidAt: at,
      payments:
        totalCents > 0
          ? [
              {
                at,
                by: 'mpesa',
                payerId: personId,
                amountCents: totalCents,
                reference: 'TA7K1QX9M2',
              },
            ]
          : [],
    })
  })
}

export function seedActivities(world: World): Activities {
  const now = world.now()
  const today = eatDateAt(eatDateOf(now), 0)
  const activities = noActivities()
  // Whoever signs in as a host of places finds nothing but places.
  const organisers = (['njoki', 'hassan', 'wambui'] as const).map(hostId)
  const hosts = [...organisers, ...organisers, ...organisers, personId('activityHost')]
  const others = inventActivities().map((seed, nth) => ({
    ...seed,
    host: hosts[nth % hosts.length],
  }))

  for (const seed of [...NAMED, ...others] as Seed[]) {
    // What changes here begins anew in the next world.
    const activity = build(world, structuredClone(seed))
    activities.activities.set(activity.id, activity)
    addWeeklyDates(activities, activity, now)
    if (seed.once) {
      const { inDays, on, hour } = seed.once
      const day = today + inDays * DAY_MS
      const dayFromSunday = eatSlot(day).dow + 1
      const wait = on === undefined ? 0 : (on - dayFromSunday + 7) % 7
      const startAt = day + wait * DAY_MS + hour * HOUR_MS
      addDate(activities, newDate(dateId(seed.key), activity, startAt, now))
    }
    const dice = diceFor(`seats ${seed.key}`)
    for (const date of activities.datesOf.get(activity.id) ?? []) {
      const isNamed = NAMED.includes(seed)
      const taken = seed.taken ?? (isNamed ? 0 : dice.between(0, Math.floor(seed.capacity * 0.6)))
      fill(activities, world, date, taken)
    }
  }
  const calledOff = activities.dates.get(dateId('called-off'))
  Object.assign(calledOff ?? {}, { status: 'cancelled', cancelReason: 'The river is too high' })
  seedPastTickets(activities, world)
  seedGatherings(activities, world)
  seedFullDinner(activities, world)
  seedPraise(activities, world)
  return activities
}
