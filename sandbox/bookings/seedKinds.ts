import type { BookingStatus } from '@/core/api/records/booking'
import { DAY_MS, eatDateAt, eatDateOf, type DateText } from '@/rules'

import type { Body } from '../http'
import { idOf } from '../ids'
import { listingId } from '../listings/place'
import { regularId } from '../people/hosts'
import { personId } from '../people/seed'
import type { World } from '../world'
import { KINDS } from './kinds/kinds'
import { addSeed, type SeedBooking } from './seedBooking'

const SEEDS = [
  'stay',
  'weekend',
  'portrait',
  'day-pass',
  'membership',
  'pack',
  'guest',
  'delivery',
] as const
/** Of those that aren't by the hour: six for Asha, and two that keep their hosts busy. */
export const otherBookingId = (name: (typeof SEEDS)[number]) => idOf(`booking:${name}`)

/** Not by the hour or day: one of each for Asha, and something to do for their hosts. */
export function seedOtherKinds(world: World) {
  const now = world.now()
  const day = (days: number): DateText => eatDateOf(now + days * DAY_MS)
  const at = (days: number, hour: number) => new Date(eatDateAt(day(days), hour * 60)).toISOString()

  type Seed = Pick<SeedBooking, 'more'> & {
    renterId?: string
    kind: keyof typeof KINDS
    place: string
    /** As the app asked for it, so many days ago. */
    body: Body
    daysAgo?: number
    status?: BookingStatus
  }
  const add = (name: (typeof SEEDS)[number], seed: Seed) => {
    const { renterId = personId('renter'), kind, place, body, status = 'confirmed' } = seed
    const renter = world.people.get(renterId)
    if (!renter) throw new Error('a seeded booking needs its renter')
    const createdAt = now - (seed.daysAgo ?? 1) * DAY_MS
    const asked = { listing_id: listingId(place), ...body }
    const deal = KINDS[kind].deal({ ...world, now: () => createdAt }, renter, asked)
    addSeed(world, { id: otherBookingId(name), renter, deal, createdAt, status, more: seed.more })
  }

  const visits = (...daysAgo: number[]) => {
    const list = daysAgo.map((days) => ({ day: day(-days), checkedInAt: at(-days, 18) }))
    return { visits: list, visitsUsed: list.length }
  }

  add('stay', {
    kind: 'stay',
    place: 'karen-cottage',
    body: { check_in: day(3), check_out: day(5), guests: 2 },
  })
  add('weekend', {
    kind: 'stay',
    place: 'karen-cottage',
    body: { check_in: day(-12), check_out: day(-10), guests: 2 },
    daysAgo: 20,
    status: 'completed',
    more: { fundsReleasedAt: at(-8, 10) },
  })
  add('portrait', {
    kind: 'service',
    place: 'musyoka-photos',
    body: {
      item_id: idOf('item:portrait'),
      start: at(6, 14),
      at_home: true,
      address: 'Othaya Road, gate 4',
      lat: -1.2701,
      lng: 36.8003,
    },
  })
  add('day-pass', {
    kind: 'dayPass',
    place: 'school-lane-desks',
    body: { date: day(2), people: 1 },
  })
  add('membership', {
    kind: 'membership',
    place: 'parklands-pool',
    body: { date: day(-11), people: 1 },
    daysAgo: 12,
    status: 'active',
    more: visits(2, 5, 9),
  })
  add('pack', {
    kind: 'pack',
    place: 'brookside-gym',
    body: { date: day(-8), people: 1 },
    daysAgo: 9,
    status: 'active',
    more: visits(1, 4, 7),
  })

  add('guest', {
    renterId: regularId('mercy'),
    kind: 'stay',
    place: 'riverside-flat',
    body: { check_in: day(-1), check_out: day(1), guests: 1 },
    daysAgo: 3,
    status: 'active',
  })
  add('delivery', {
    renterId: regularId('felix'),
    kind: 'service',
    place: 'musyoka-photos',
    body: { item_id: idOf('item:portrait'), start: at(-1, 10), at_home: false },
    daysAgo: 3,
    status: 'completed',
    more: { fundsReleaseAt: null },
  })
}
