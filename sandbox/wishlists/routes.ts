import { Hono } from 'hono'

import type { Listing } from '@/core/api/records/listing'
import { areaOnly, CATEGORY_LABEL } from '@/rules'

import { bodyOf, textIn, type Body } from '../http'
import { listingOf } from '../listings/find'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'
import {
  createList,
  listOf,
  listsOf,
  nameIn,
  putInto,
  takeOut,
  usualList,
  type Wishlist,
} from './wishlists'

const coverOf = (listing?: Listing) => listing?.images[0]?.cloudinaryVersions.card ?? null

const savedPlace = (listing: Listing) => ({
  kind: 'listing',
  id: listing.id,
  title: listing.title,
  subtitle: [CATEGORY_LABEL[listing.category], areaOnly(listing.addressText)]
    .filter(Boolean)
    .join(' · '),
  photo: coverOf(listing),
  rating: listing.avgRating ?? null,
  available: listing.status === 'active',
  pricePerHour: listing.pricePerHour ?? null,
  pricePerDay: listing.pricePerDay ?? null,
  category: listing.category,
})

const placesIn = (world: World, { listingIds }: Wishlist): Listing[] =>
  listingIds.flatMap((id) => world.listings.get(id) ?? [])

/** There are no activities to save yet. */
function placeIn(world: World, body: Body): string {
  if (body.kind !== 'listing') refuse(404, 'NOT_FOUND')
  return listingOf(world, textIn(body, 'id')).id
}

export const wishlistRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/wishlists', (c) => {
      const asked = c.req.query('id')
      return c.json(
        listsOf(world, caller(c)).map((list) => ({
          id: list.id,
          name: list.name,
          count: list.listingIds.length,
          cover: coverOf(placesIn(world, list)[0]),
          ...(asked && { has: list.listingIds.includes(asked) }),
        })),
      )
    })
    .get('/wishlists/saved-ids', (c) => {
      const saved = listsOf(world, caller(c)).flatMap(({ listingIds }) => listingIds)
      return c.json({ listings: [...new Set(saved)], adventures: [] })
    })
    .post('/wishlists/save', async (c) => {
      const person = caller(c)
      const body = await bodyOf(c)
      const placeId = placeIn(world, body)
      const list = body.wishlist_id
        ? listOf(world, person, textIn(body, 'wishlist_id'))
        : usualList(world, person)
      putInto(list, placeId, world.now())
      return c.json({ wishlist: { id: list.id, name: list.name } })
    })
    .post('/wishlists/unsave', async (c) => {
      const person = caller(c)
      const body = await bodyOf(c)
      const placeId = placeIn(world, body)
      const lists = body.wishlist_id
        ? [listOf(world, person, textIn(body, 'wishlist_id'))]
        : listsOf(world, person)
      for (const list of lists) takeOut(list, placeId)
      return c.body(null, 204)
    })
    .post('/wishlists', async (c) => {
      const person = caller(c)
      const name = nameIn(textIn(await bodyOf(c), 'name'))
      return c.json({ id: createList(world, person, name).id, name, count: 0 }, 201)
    })
    .get('/wishlists/:id', (c) => {
      const list = listOf(world, caller(c), c.req.param('id'))
      return c.json({
        id: list.id,
        name: list.name,
        count: list.listingIds.length,
        items: placesIn(world, list).map(savedPlace),
      })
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
