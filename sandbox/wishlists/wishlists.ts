import type { Person, World } from '../world'
import { newId } from '../ids'
import { refuse } from '../refusal'

/** A person's list of places to come back to. */
export type Wishlist = {
  id: string
  ownerId: string
  name: string
  /** When something was last put into it. */
  usedAt: number
  /** The newest first. */
  listingIds: string[]
}

const NAME_MAX = 50
const FIRST_LIST = 'Favourites'

export const listsOf = (world: World, { id }: Person): Wishlist[] =>
  world.wishlists.filter(({ ownerId }) => ownerId === id)

export const listOf = (world: World, person: Person, id: string): Wishlist =>
  listsOf(world, person).find((list) => list.id === id) ?? refuse(404, 'NOT_FOUND')

export function nameIn(text: string): string {
  const name = text.trim()
  return name.length <= NAME_MAX ? name : refuse(400, 'VALIDATION_FAILED', { field: 'name' })
}

export function createList(world: World, person: Person, name: string): Wishlist {
  const list = { id: newId(), ownerId: person.id, name, usedAt: world.now(), listingIds: [] }
  world.wishlists.push(list)
  return list
}

/** Where something goes that was saved by the heart alone: the list used last. */
export function usualList(world: World, person: Person): Wishlist {
  const [latest] = listsOf(world, person).sort((a, b) => b.usedAt - a.usedAt)
  return latest ?? createList(world, person, FIRST_LIST)
}

export function putInto(list: Wishlist, listingId: string, now: number) {
  list.listingIds = [listingId, ...list.listingIds.filter((id) => id !== listingId)]
  list.usedAt = now
}

export function takeOut(list: Wishlist, listingId: string) {
  list.listingIds = list.listingIds.filter((id) => id !== listingId)
}
