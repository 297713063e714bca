import { kes, type ActivityType, type AdventureKind, type DayFromSunday } from '@/rules'

import { idOf } from '../ids'
import type { Neighbourhood } from '../listings/city/neighbourhoods'
import { RAMBLERS } from '../teams/seed'
import type { StoredActivity } from './records'

export const activityId = (key: string) => idOf(`activity:${key}`)
export const dateId = (key: string, nth = 0) => idOf(`activity-date:${key}:${nth}`)

export type Seed = {
  key: string
  kind: AdventureKind
  type: ActivityType
  title: string
  /** Left out: one that fits its type. */
  description?: string
  area: Neighbourhood
  meetingPoint: string
  priceKes: number
  capacity: number
  durationMins: number
  /** Once: so many days from today, or on the next such weekday after them, at this hour. */
  once?: { inDays: number; on?: DayFromSunday; hour: number }
  /** Every week. */
  weekly?: { weekdays: DayFromSunday[]; time: string }
  host?: string
  /** How many places of each date are taken already. */
  taken?: number
  more?: Partial<StoredActivity>
}

const ONLINE = {
  attendance: 'online',
  onlineUrl: 'https://meet.example.com/karibu',
  latitude: null,
  longitude: null,
} as const

/** Those that tests and people look for by name. */
export const NAMED: Seed[] = [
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
    more: {
      difficulty: 'moderate',
      distanceKm: 11,
      elevationM: 520,
      minAge: 12,
      teamId: RAMBLERS,
    },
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
    key: 'two-left-feet',
    kind: 'class',
    type: 'dance',
    title: 'Chakacha for two left feet',
    description: 'An hour of coast dancing for hips that have never heard of it.',
    area: 'Kilimani',
    meetingPoint: 'Galana Plaza, Kilimani',
    priceKes: 600,
    capacity: 10,
    // Whoever takes the last place finds it sold out everywhere.
    taken: 9,
    durationMins: 60,
    once: { inDays: 4, hour: 18 },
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
    once: { inDays: 3, on: 5, hour: 19 },
    more: { distanceKm: 30, difficulty: 'easy', endPoint: 'The chapati stand in Hurlingham' },
  },
  {
    key: 'wine-tasting',
    kind: 'event',
    type: 'other_event',
    title: 'Twelve chairs, six wines',
    area: 'Karen',
    meetingPoint: 'A long table in Karen',
    priceKes: 3500,
    capacity: 12,
    // Two more are a teammate's.
    taken: 10,
    durationMins: 150,
    once: { inDays: 6, hour: 18 },
  },
  {
    key: 'rainy-climb',
    kind: 'adventure',
    type: 'climbing',
    title: 'Lukenya before breakfast',
    area: 'Wilson',
    meetingPoint: 'Wilson Airport roundabout',
    priceKes: 2200,
    capacity: 10,
    taken: 1,
    durationMins: 300,
    once: { inDays: 1, hour: 6 },
    more: { minParticipants: 4, minCutoffHours: 12, difficulty: 'hard' },
  },
  {
    key: 'called-off',
    kind: 'adventure',
    type: 'water',
    title: 'Rafting on the Tana',
    area: 'CBD',
    meetingPoint: 'Nyayo House steps',
    priceKes: 6500,
    capacity: 16,
    durationMins: 660,
    once: { inDays: 5, hour: 6 },
  },
  {
    key: 'borehole',
    kind: 'event',
    type: 'fundraiser',
    title: 'A borehole for Kibwezi school',
    description:
      'The girls of Kibwezi walk four kilometres for water. With your help, they will read instead.',
    area: 'Kilimani',
    meetingPoint: 'Lenana Road garden',
    priceKes: 500,
    capacity: 150,
    taken: 31,
    durationMins: 240,
    once: { inDays: 12, hour: 15 },
    more: { cause: { open: true, goalCents: kes(400_000), review: 'approved', note: null } },
  },
  {
    key: 'school-fees',
    kind: 'event',
    type: 'fundraiser',
    title: 'Fees for Wambui’s last year at school',
    description:
      'One more year, and Wambui is a nurse. Give until the call, on which we pray and sing for her.',
    area: 'Kilimani',
    meetingPoint: 'Zoom',
    priceKes: 0,
    capacity: 5000,
    durationMins: 120,
    once: { inDays: 18, hour: 17 },
    more: {
      ...ONLINE,
      ticketing: false,
      cause: { open: true, goalCents: kes(120_000), review: 'approved', note: null },
    },
  },
  {
    key: 'shop-books',
    kind: 'event',
    type: 'workshop',
    title: 'Keep your shop’s books on your phone',
    description: 'Bring last week’s M-Pesa messages. After two hours you know what you earn.',
    area: 'CBD',
    meetingPoint: 'Google Meet',
    priceKes: 0,
    capacity: 150,
    durationMins: 120,
    once: { inDays: 5, hour: 20 },
    more: {
      ...ONLINE,
      tiers: [
        tier('shop-books', 'Watch', 0, 100, null),
        tier('shop-books', 'Ask questions', 500, 20, 'Your own books, looked at on the call'),
      ],
    },
  },
  {
    key: 'founders-evening',
    kind: 'event',
    type: 'conference',
    title: 'Founders’ evening: what went wrong',
    area: 'Westlands',
    meetingPoint: 'Mpaka Road hub, 3rd floor',
    priceKes: 700,
    capacity: 60,
    taken: 36,
    durationMins: 180,
    once: { inDays: 8, hour: 18 },
    more: { attendance: 'hybrid' },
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
