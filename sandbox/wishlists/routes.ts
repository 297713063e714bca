import { Hono } from 'hono'

import type { Wishlist as ShownList } from '@/core/api/records/wishlist'

import { bodyOf, textIn, type Body } from '../http'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { savedItem } from './items'
import {
  createList,
  isSame,
  listOf,
  listsOf,
  nameIn,
  putInto,
  takeOut,
  usualList,
  type SavedThing,
  type Wishlist,
} from './wishlists'

const itemsIn = (world: World, person: Person, { things }: Wishlist) =>
  things.flatMap((thing) => savedItem(world, person, thing) ?? [])

export const wishlistRoutes = ({ world, caller }: Sandbox) => {
  /** Something that can be saved, named by a call. */
  const thingIn = (person: Person, body: Body): SavedThing => {
    const thing: SavedThing = {
      kind: body.kind === 'listing' ? 'listing' : 'adventure',
      id: textIn(body, 'id'),
    }
    return savedItem(world, person, thing) ? thing : refuse(404, 'NOT_FOUND')
  }
  const listIn = (person: Person, body: Body) =>
    body.wishlist_id ? listOf(world, person, textIn(body, 'wishlist_id')) : null

  return new Hono()
    .get('/wishlists', (c) => {
      const person = caller(c)
      const { kind, id } = c.req.query()
      const asked = id && isSame({ kind: kind === 'listing' ? 'listing' : 'adventure', id })
      return c.json(
        listsOf(world, person).map((list) => {
          const items = itemsIn(world, person, list)
          return {
            id: list.id,
            name: list.name,
            count: items.length,
            cover: items.find(({ photo }) => photo)?.photo ?? null,
            ...(asked && { has: list.things.some(asked) }),
          } satisfies ShownList
        }),
      )
    })
    .get('/wishlists/saved-ids', (c) => {
      const saved = listsOf(world, caller(c)).flatMap(({ things }) => things)
      const idsOf = (wanted: SavedThing['kind']) => [
        ...new Set(saved.filter(({ kind }) => kind === wanted).map(({ id }) => id)),
      ]
      return c.json({ listings: idsOf('listing'), adventures: idsOf('adventure') })
    })
    .post('/wishlists/save', async (c) => {
      const person = caller(c)
      const body = await bodyOf(c)
      const thing = thingIn(person, body)
      const list = listIn(person, body) ?? usualList(world, person)
      putInto(list, thing, world.now())
      return c.json({ wishlist: { id: list.id, name: list.name } })
    })
    .post('/wishlists/unsave', async (c) => {
      const person = caller(c)
      const body = await bodyOf(c)
      const thing = thingIn(person, body)
      const list = listIn(person, body)
      for (const one of list ? [list] : listsOf(world, person)) takeOut(one, thing)
      return c.body(null, 204)
    })
    .post('/wishlists', async (c) => {
      const person = caller(c)
      const name = nameIn(textIn(await bodyOf(c), 'name'))
      return c.json({ id: createList(world, person, name).id, name, count: 0 }, 201)
    })
    .get('/wishlists/:id', (c) => {
      const person = caller(c)
      const list = listOf(world, person, c.req.param('id'))
      const items = itemsIn(world, person, list)
      return c.json({ id: list.id, name: list.name, count: items.length, items })
    })
    .patch('/wishlists/:id', async (c) => {
      const list = listOf(world, caller(c), c.req.param('id'))
      list.name = nameIn(textIn(await bodyOf(c), 'name'))
      return c.body(null, 204)
    })
    .delete('/wishlists/:id', (c) => {
      const list = listOf(world, caller(c), c.req.param('id'))
      world.wishlists.splice(world.wishlists.indexOf(list), 1)
      return c.body(null, 204)
    })
}
