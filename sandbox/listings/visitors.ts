import { eatDateOf } from '@/rules'

import { kept } from '../kept'
import type { Person, World } from '../world'
import type { StoredListing } from './records'
import { mayAt } from './rights'

/** Who has looked at a place on which day, once each: "{listing} 2027-01-12 {person}". */
const viewsOf = kept(() => new Map<string, number>())

/** Whoever runs a place looks at it for other reasons. */
export function noteView(world: World, listing: StoredListing, person: Person) {
  if (mayAt(world, person, 'run', listing)) return
  const key = `${listing.id} ${eatDateOf(world.now())} ${person.id}`
  if (!viewsOf(world).has(key)) viewsOf(world).set(key, world.now())
}

export const viewsSince = (world: World, { id }: StoredListing, from: number): number =>
  [...viewsOf(world)].filter(([key, at]) => key.startsWith(id) && at >= from).length
