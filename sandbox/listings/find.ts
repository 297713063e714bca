import type { Context } from 'hono'

import type { ListingSummary } from '@/core/api/records/listing'
import { groupOf, tabGroups, type ListingGroup } from '@/rules'

import { refuse } from '../refusal'
import type { Person, World } from '../world'
import type { StoredListing } from './records'
import { summaryOf, type Point } from './view'

export type Search = {
  group: string
  /** One category of the group, or all of them. */
  type?: string
  from: Point
  radiusKm: number
}

function numberFrom(c: Context, name: string): number {
  const value = Number(c.req.query(name) || NaN)
  return Number.isFinite(value) ? value : refuse(400, 'VALIDATION_FAILED', { field: name })
}

/** What a call asks for. `group` is how it names the group. */
export const searchFrom = (c: Context, group: 'category' | 'group'): Search => ({
  group: c.req.query(group) ?? refuse(400, 'VALIDATION_FAILED', { field: group }),
  type: c.req.query('type'),
  from: { lat: numberFrom(c, 'lat'), lng: numberFrom(c, 'lng') },
  radiusKm: numberFrom(c, 'radius_km'),
})

export const listingOf = (world: World, id: string): StoredListing =>
  world.listings.get(id) ?? refuse(404, 'LISTING_NOT_FOUND')

/** What people can book around a point, the nearest first. Cars come with aircraft. */
export function placesNear(
  world: World,
  { group, type, from, radiusKm }: Search,
  viewer?: Person,
): ListingSummary[] {
  const groups: string[] = tabGroups(group as ListingGroup)
  return [...world.listings.values()]
    .filter(
      ({ status, category }) =>
        status === 'active' && groups.includes(groupOf(category)) && (!type || type === category),
    )
    .map((listing) => summaryOf(world, listing, from, viewer))
    .filter(({ distance_m }) => distance_m <= radiusKm * 1000)
    .sort((a, b) => a.distance_m - b.distance_m)
}
