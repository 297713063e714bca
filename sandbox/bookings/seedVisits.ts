import { DAY_MS, eatDateAt, eatDateOf, HOUR_MS } from '@/rules'

import { idOf } from '../ids'
import { listingId } from '../listings/place'
import { PEOPLE, personId, type Role } from '../people/seed'
import type { World } from '../world'
import { priceBooking } from './kinds/hours'
import { addSeed } from './seedBooking'

/** Where somebody goes; the others leave their car somewhere. Nobody who can sign in owns any of it. */
const HAUNTS: Partial<Record<Role, string>> = {
  renter: 'round-the-clock',
  latecomer: 'round-the-clock',
  captain: 'round-the-clock',
  striker: 'round-the-clock',
  keeper: 'round-the-clock',
}

/** As many bookings in everybody's past as their profile counts: a week apart. */
export function seedVisits(world: World) {
  PEOPLE.forEach(({ role, record }, nth) => {
    // What a teen has been to, her family has paid for.
    if ('teen' in record && record.teen) return
    const renter = world.people.get(personId(role))
    const listing = world.listings.get(listingId(HAUNTS[role] ?? 'muthithi-parking'))
    if (!renter || !listing) throw new Error('a seeded visit needs its renter and its place')
    const told = [...world.bookings.values()].filter(
      ({ renterId, status }) => renterId === renter.id && status === 'completed',
    ).length
    for (let week = 0; week < record.completed_bookings - told; week++) {
      const day = eatDateOf(world.now() - (10 + (nth % 7) + 7 * week) * DAY_MS)
      const start = eatDateAt(day, (17 + Math.floor(nth / 7)) * 60)
      const time = { start: new Date(start), end: new Date(start + HOUR_MS) }
      addSeed(world, {
        id: idOf(`visit:${role}:${week}`),
        renter,
        deal: priceBooking(world, renter, { listing, spots: 1, ...time }),
        createdAt: start - DAY_MS,
        status: 'completed',
        more: { fundsReleasedAt: new Date(start + 3 * HOUR_MS).toISOString() },
      })
    }
  })
}
