import { newId } from '../ids'
import { refuse } from '../refusal'
import type { Person, World } from '../world'

export type SavedThing = { kind: 'listing' | 'adventure'; id: string }

export const isSame = (a: SavedThing) => (b: SavedThing) => a.kind === b.kind && a.id === b.id

/** A person's list of places and activities to come back to. */
export type Wishlist = {
  id: string
  ownerId: string
  name: string
  /** When something was last put into it. */
  usedAt: number
  /** The newest first. */
  things: SavedThing[]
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
  const list = { id: newId(), ownerId: person.id, name, usedAt: world.now(), things: [] }
  world.wishlists.push(list)
  return list
}

/** Where something goes that was saved by the heart alone: the list used last. */
export function usualList(world: World, person: Person): Wishlist {
  const [latest] = listsOf(world, person).sort((a, b) => b.usedAt - a.usedAt)
  return latest ?? createList(world, person, FIRST_LIST)
}

export function putInto(list: Wishlist, thing: SavedThing, now: number) {
  takeOut(list, thing)
  list.things.unshift(thing)
  list.usedAt = now
}

export function takeOut(list: Wishlist, thing: SavedThing) {
  const isIt = isSame(thing)
  list.things = list.things.filter((other) => !isIt(other))
}
