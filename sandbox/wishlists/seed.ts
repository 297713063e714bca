import { DAY_MS } from '@/rules'

import { idOf } from '../ids'
import { listingId } from '../listings/place'
import { personId, type Role } from '../people/seed'
import type { Wishlist } from './wishlists'

const SAVED: { role: Role; name: string; places: string[] }[] = [
  { role: 'parent', name: 'Weekend away', places: ['karen-cottage', 'riverside-flat'] },
  {
    role: 'captain',
    name: 'For the Rovers',
    places: ['mpaka-five', 'round-the-clock', 'rhapta-turf'],
  },
]

export const seedWishlists = (now: number): Wishlist[] =>
  SAVED.map(({ role, name, places }) => ({
    id: idOf(`wishlist:${role}`),
    ownerId: personId(role),
    name,
    usedAt: now - DAY_MS,
    things: places.map((key) => ({ kind: 'listing', id: listingId(key) })),
  }))
