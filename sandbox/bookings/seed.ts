import type { Booking, BookingStatus } from '@/core/api/records/booking'
import { DAY_MS, eatDateAt, eatDateOf, HOUR_MS, MINUTE_MS, overtimePerMinuteCents } from '@/rules'

import { idOf } from '../ids'
import { listingId } from '../listings/place'
import { STANDING_BOOKINGS } from '../listings/seed'
import { regularId, type Regular } from '../people/hosts'
import { neighbourId } from '../people/neighbours'
import { personId } from '../people/seed'
import { comingUp } from '../soon'
import type { World } from '../world'
import { priceBooking } from './kinds/hours'
import { addSeed, type SeedBooking } from './seedBooking'
import { seedOtherKinds } from './seedKinds'
import { seedVisits } from './seedVisits'

const QUARTER_MS = 15 * MINUTE_MS

/** Of the bookings that are there from the start, by what became of them. */
export const seededBookingId = (name: BookingStatus | 'overtime' | 'car' | 'return-leg') =>
  idOf(`booking:${name}`)

type Seed = Pick<SeedBooking, 'status' | 'more'> & {
  id: string
  renterId: string
  listingId: string
  start: number
  end: number
  spots?: number
}

function addBooking(world: World, { renterId, start, end, spots = 1, ...seed }: Seed) {
  const renter = world.people.get(renterId)
  const listing = world.listings.get(seed.listingId)
  if (!renter || !listing) throw new Error('a seeded booking needs its renter and its place')
  const time = { listing, start: new Date(start), end: new Date(end), spots }
  const deal = priceBooking(world, renter, time)
  const createdAt = Math.min(world.now(), start) - DAY_MS
  addSeed(world, { ...seed, renter, deal, createdAt })
}

export function seedBookings(world: World) {
  const now = world.now()
  const today = eatDateAt(eatDateOf(now), 0)
  const at = (day: number, hour: number) => today + day * DAY_MS + hour * HOUR_MS
  const lastQuarter = Math.floor(now / QUARTER_MS) * QUARTER_MS

  STANDING_BOOKINGS.forEach(({ day, from, to, ...booking }, index) => {
    const start = at(day, 0) + from * MINUTE_MS
    const end = at(day, 0) + to * MINUTE_MS
    if (end <= now) return
    const status = start <= now ? 'active' : 'confirmed'
    addBooking(world, { ...booking, id: idOf(`standing:${index}`), start, end, status })
  })

  // One of every kind for Asha, all at Brian's places.
  const ashas = (
    status: BookingStatus,
    place: string,
    [start, end]: readonly [number, number],
    more?: Partial<Booking>,
  ) =>
    addBooking(world, {
      id: seededBookingId(status),
      renterId: personId('renter'),
      listingId: listingId(place),
      start,
      end,
      status,
      more,
    })
  const released = { fundsReleasedAt: new Date(now - DAY_MS).toISOString() }
  ashas('refunded', 'school-lane-seven', [at(-6, 10), at(-6, 11)], released)
  ashas('cancelled_owner', 'mpaka-five', [at(-5, 17), at(-5, 18)])
  ashas('cancelled_renter', 'rhapta-turf', [at(-4, 9), at(-4, 10)])
  ashas('payment_failed', 'school-lane-seven', [at(-3, 15), at(-3, 16)])
  ashas('disputed', 'rhapta-turf', [at(-1, 12), at(-1, 13)])
  ashas('completed', 'lenana-badminton', [lastQuarter - 2 * HOUR_MS, lastQuarter - HOUR_MS])
  ashas('active', 'wood-avenue-basketball', [
    lastQuarter - QUARTER_MS,
    lastQuarter + 3 * QUARTER_MS,
  ])
  ashas('confirmed', 'mpaka-five', [at(1, 16), at(1, 17)])
  ashas('pending_payment', 'lenana-badminton', [at(2, 11), at(2, 12)], {
    holdExpiresAt: new Date(now + 2 * HOUR_MS).toISOString(),
  })

  const court = listingId('wood-avenue-basketball')
  const minutesLate = 25
  const overtimeCharge =
    minutesLate *
    overtimePerMinuteCents({ pricePerHourCents: world.listings.get(court)?.pricePerHour ?? 0 })
  addBooking(world, {
    id: seededBookingId('overtime'),
    renterId: personId('latecomer'),
    listingId: court,
    start: at(-1, 18),
    end: at(-1, 19),
    status: 'completed',
    more: {
      fundsReleasedAt: new Date(at(-1, 21)).toISOString(),
      timer: {
        actualStart: new Date(at(-1, 18)).toISOString(),
        status: 'ended',
        overtimeMinutes: minutesLate,
      },
      overtimeCharge,
      overtimeFromDeposit: 0,
      overtimeOwed: overtimeCharge,
    },
  })

  // To be photographed by its owner, and signed for.
  addBooking(world, {
    id: seededBookingId('car'),
    renterId: personId('parent'),
    listingId: listingId('silver-saloon'),
    start: at(1, 8),
    end: at(1, 20),
    status: 'confirmed',
  })

  // For the return leg against Mpaka Rovers.
  const kickOff = comingUp(now, 'saturday', 16)
  addBooking(world, {
    id: seededBookingId('return-leg'),
    renterId: neighbourId('bram_wafula'),
    listingId: listingId('school-lane-seven'),
    start: kickOff,
    end: kickOff + HOUR_MS,
    status: 'confirmed',
    more: { teamId: idOf('team:united') },
  })

  // At the gate of the car park there is always somebody inside, and somebody about to come.
  const parks = (name: Regular, [start, end]: readonly [number, number], status: BookingStatus) =>
    addBooking(world, {
      id: idOf(`parking:${name}`),
      renterId: regularId(name),
      listingId: listingId('muthithi-parking'),
      start,
      end,
      status,
    })
  parks('ian', [lastQuarter - HOUR_MS, lastQuarter + 2 * HOUR_MS], 'active')
  parks('amina', [lastQuarter + QUARTER_MS, lastQuarter + 3 * HOUR_MS], 'confirmed')

  seedOtherKinds(world)
  seedVisits(world)

  for (const { id, record } of world.people.values()) {
    // Of a host's, the past weeks tell where it came from.
    if (!record.wallet_balance_cents || record.is_owner) continue
    world.walletMoves.push({
      id: idOf(`balance:${id}`),
      personId: id,
      type: 'cancellation_refund',
      amountCents: record.wallet_balance_cents,
      notes: 'Rained off',
      at: now - 3 * DAY_MS,
    })
  }
}
