import { DAY_MS, eatDateAt, eatDateOf, HOUR_MS, kes } from '@/rules'

import { idOf } from '../ids'
import { listingId } from '../listings/place'
import { regularId, type Regular } from '../people/hosts'
import type { World } from '../world'
import type { StoredEnquiry } from './records'

type Asked = Omit<
  StoredEnquiry,
  | 'id'
  | 'status'
  | 'listingId'
  | 'ownerId'
  | 'renterId'
  | 'createdAt'
  | 'startDatetime'
  | 'endDatetime'
  | 'quotes'
  | 'events'
  | 'isReminded'
> & { place: string; renter: Regular; hoursAgo: number; inDays: number; from: number; to: number }

/** For the host of venues and the host of aircraft to answer on their first morning. */
const WAITING: Asked[] = [
  {
    place: 'venue_garden-0',
    renter: 'mercy',
    hoursAgo: 5,
    inDays: 36,
    from: 11,
    to: 18,
    eventType: 'wedding',
    guestCount: 180,
    cateringPlan: 'external',
    alcoholPlanned: false,
    budgetMaxCents: kes(120_000),
    message: 'We’d bring our own tents and a choir of twenty. Can we set up the evening before?',
  },
  {
    place: 'aircraft_plane-0',
    renter: 'felix',
    hoursAgo: 2,
    inDays: 16,
    from: 8,
    to: 16,
    eventType: 'return',
    routeFrom: 'Wilson Airport',
    routeTo: 'Kisumu',
    guestCount: 3,
    alcoholPlanned: false,
    message: 'Three of us for a meeting in town, back the same day.',
  },
]

export function seedEnquiries(world: World): [string, StoredEnquiry][] {
  return WAITING.map(({ place, renter, hoursAgo, inDays, from, to, ...request }) => {
    const listing = world.listings.get(listingId(place))
    if (!listing) throw new Error('a seeded enquiry needs its place')
    const createdAt = world.now() - hoursAgo * HOUR_MS
    const day = eatDateOf(world.now() + inDays * DAY_MS)
    const at = (hour: number) => new Date(eatDateAt(day, hour * 60)).toISOString()
    const enquiry: StoredEnquiry = {
      ...request,
      id: idOf(`enquiry:${place}`),
      status: 'pending',
      listingId: listing.id,
      ownerId: listing.ownerId,
      renterId: regularId(renter),
      createdAt,
      startDatetime: at(from),
      endDatetime: at(to),
      quotes: [],
      events: [],
      isReminded: false,
    }
    return [enquiry.id, enquiry]
  })
}
