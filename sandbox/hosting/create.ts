import {
  defaultNoticeMinutes,
  GROUP_RULES,
  groupOf,
  hidesExactLocation,
  LISTING_CATEGORIES,
} from '@/rules'

import { choiceIn, degreesIn, type Body } from '../http'
import { newId } from '../ids'
import { insideOf } from '../listings/inside'
import type { StoredListing } from '../listings/records'
import type { Person, World } from '../world'
import { withFields } from './fields'

/** A place of somebody's own, which nobody else sees before it has its photos and a yes. */
export function createListing(world: World, person: Person, body: Body): StoredListing {
  const category = choiceIn(body, 'category', LISTING_CATEGORIES)
  const group = groupOf(category)
  const empty = {
    id: newId(),
    category,
    title: '',
    description: '',
    status: 'draft',
    ownerId: person.id,
    images: [],
    latitude: degreesIn(body, 'latitude', 90),
    longitude: degreesIn(body, 'longitude', 180),
    locationApprox: hidesExactLocation(category),
    noticeMinutes: defaultNoticeMinutes(category),
    openingHours: null,
    priceRules: null,
    depositRequired: true,
    minorsWelcome: false,
    insuranceTier: GROUP_RULES[group].defaultInsuranceTier,
    cancellationPolicy: 'standard',
    reviewCount: 0,
  } satisfies Omit<StoredListing, 'inside'>
  const listing = withFields({ ...empty, inside: insideOf(empty, world.now()) }, body)
  world.listings.set(listing.id, listing)
  person.record.is_owner = true
  return listing
}
