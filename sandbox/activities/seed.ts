import {
  kes,
  type AdventureKind,
  type ActivityType,
  type CancellationPolicy,
  type DayFromSunday,
} from '@/rules'

import { idOf } from '../ids'
import { AREAS, type Area } from '../listings/areas'
import { personId } from '../people/seed'
import type { World } from '../world'
import { addWeeklyDates, newDate } from './dates'
import { addDate, noActivities, type Activities, type StoredActivity } from './records'

const DAY_MS = 86_400_000
const HOUR_MS = 3_600_000
const NAIROBI_OFFSET_MS = 3 * HOUR_MS

export const activityId = (key: string) => idOf(`activity:${key}`)
export const dateId = (key: string, nth = 0) => idOf(`activity-date:${key}:${nth}`)

type Seed = {
  key: string
  kind: AdventureKind
  type: ActivityType
  title: string
  description: string
  area: Area
  meetingPoint: string
  priceKes: number
  capacity: number
  durationMins: number
  /** Once: so many days from today, at this hour. */
  once?: { inDays: number; hour: number }
  /** Every week. */
  weekly?: { weekdays: DayFromSunday[]; time: string }
  more?: Partial<StoredActivity>
}

/** Those that tests and people look for by name. */
const NAMED: Seed[] = [
  {
    key: 'ngong-hike',
    kind: 'adventure',
    type: 'hike',
    title: 'Ngong Hills seven peaks',
    description: 'All seven hills, with tea on the last one. We walk at the pace of the slowest.',
    area: 'Karen',
    meetingPoint: 'KWS gate, Ngong Hills',
    priceKes: 1200,
    capacity: 20,
    durationMins: 300,
    weekly: { weekdays: [6], time: '06:30' },
    more: { difficulty: 'moderate', distanceKm: 11, elevationM: 520, minAge: 12 },
  },
  {
    key: 'sunrise-yoga',
    kind: 'class',
    type: 'yoga',
    title: 'Sunrise yoga on the lawn',
    description: 'Breathe, stretch, and be at your desk by eight. Mats are there.',
    area: 'Westlands',
    meetingPoint: 'Brookside Drive gardens',
    priceKes: 800,
    capacity: 12,
    durationMins: 60,
    weekly: { weekdays: [1, 3, 5], time: '06:30' },
    more: {
      passPriceCents: kes(5000),
      pack: { classes: 8, priceCents: kes(5200), validDays: 60 },
      minorsWelcome: true,
    },
  },
  {
    key: 'rooftop-night',
    kind: 'event',
    type: 'concert',
    title: 'Rooftop sessions: benga and beyond',
    description: 'Three bands, one roof, and the city below. Doors open at six.',
    area: 'Kilimani',
    meetingPoint: 'Lenana Road rooftop',
    priceKes: 0,
    capacity: 120,
    durationMins: 300,
    once: { inDays: 9, hour: 19 },
    more: {
      tiers: [
        tier('rooftop-night', 'Regular', 1000, 100, null),
        tier('rooftop-night', 'VIP', 2500, 20, 'A table by the stage and a first drink'),
      ],
    },
  },
  {
    key: 'river-cleanup',
    kind: 'event',
    type: 'other_event',
    title: 'Nairobi River clean-up',
    description: 'Gloves and bags are there. Bring boots, and a friend.',
    area: 'Parklands',
    meetingPoint: 'Museum Hill bridge',
    priceKes: 0,
    capacity: 200,
    durationMins: 180,
    once: { inDays: 4, hour: 9 },
  },
  {
    key: 'night-ride',
    kind: 'adventure',
    type: 'cycling',
    title: 'Friday night ride',
    description: 'Thirty flat kilometres with lights on, and chapati at the end.',
    area: 'Lavington',
    meetingPoint: 'Lavington Mall car park',
    priceKes: 300,
    capacity: 2,
    durationMins: 120,
    once: { inDays: 3, hour: 19 },
    more: { distanceKm: 30, difficulty: 'easy' },
  },
]

function tier(key: string, name: string, priceKes: number, capacity: number, perks: string | null) {
  return {
    id: idOf(`tier:${key}:${name}`),
    name,
    priceCents: kes(priceKes),
    capacity,
    perks,
    active: true,
    salesEndAt: null,
  }
}

const POLICY: CancellationPolicy = 'flexible'

function build({ world, seed }: { world: World; seed: Seed }): StoredActivity {
  const { key, kind, area, weekly, once, priceKes, more, ...told } = seed
  return {
    id: activityId(key),
    hostId: personId('activityHost'),
    createdAt: world.now() - 90 * DAY_MS,
    status: 'active',
    kind,
    ...told,
    includes: null,
    bring: null,
    minAge: null,
    difficulty: 'moderate',
    recurrence: weekly ? 'weekly' : 'none',
    weekdays: weekly?.weekdays ?? [],
    startTime: weekly?.time ?? `${String(once?.hour ?? 9).padStart(2, '0')}:00`,
    distanceKm: null,
    elevationM: null,
    attendance: 'in_person',
    onlineUrl: null,
    endPoint: null,
    latitude: AREAS[area].lat,
    longitude: AREAS[area].lng,
    minParticipants: null,
    minCutoffHours: 12,
    priceCents: priceKes * 100,
    ticketing: true,
    minorsWelcome: false,
    cancellationPolicy: POLICY,
    photos: [],
    teamId: null,
    tiers: [],
    passPriceCents: null,
    pack: null,
    cause: null,
    reviews: [],
    ...more,
  }
}

export function seedActivities(world: World): Activities {
  const now = world.now()
  const today = Math.floor((now + NAIROBI_OFFSET_MS) / DAY_MS) * DAY_MS - NAIROBI_OFFSET_MS
  const activities = noActivities()
  for (const seed of NAMED) {
    const activity = build({ world, seed })
    activities.activities.set(activity.id, activity)
    addWeeklyDates(activities, activity, now)
    if (!seed.once) continue
    const startAt = today + seed.once.inDays * DAY_MS + seed.once.hour * HOUR_MS
    addDate(activities, newDate(dateId(seed.key), activity, startAt))
  }
  return activities
}
