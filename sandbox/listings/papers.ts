import type { Listing, ListingDocument } from '@/core/api/records/listing'
import {
  AIRCRAFT_REQUIRED_DOCUMENTS,
  groupOf,
  verifiedBusinessRule,
  verifiedBusinessStatus,
} from '@/rules'

import { countedId, idOf } from '../ids'
import type { World } from '../world'
import { PAPER_PATH } from './pictures/paths'
import type { StoredListing } from './records'

type Place = Pick<Listing, 'id' | 'category'>

function kindsFor({ category }: Place, isBusiness: boolean): readonly string[] {
  const rule = verifiedBusinessRule(category)
  if (isBusiness && rule.kind === 'docs') return rule.docs
  switch (groupOf(category)) {
    case 'stays':
      return ['title_deed']
    case 'aircraft':
      return AIRCRAFT_REQUIRED_DOCUMENTS
    default:
      return []
  }
}

/** What ZUVO has seen of a place that is live, and of one that has sent what a business needs. */
export function acceptedPapers(place: Place, isBusiness: boolean): ListingDocument[] {
  const kinds = kindsFor(place, isBusiness)
  if (kinds.length === 0) return []
  const firstId = idOf(`papers:${place.id}`)
  return kinds.map((kind, index) => ({
    id: countedId(firstId, index),
    kind,
    url: PAPER_PATH,
    status: 'accepted',
    note: null,
  }))
}

/** Whether families and companies may pay there: its papers decide, or its owner's ID. */
export function isVerifiedBusiness(
  world: World,
  { category, ownerId, inside }: StoredListing,
): boolean {
  const accepted = inside.papers
    .filter(({ status }) => status === 'accepted')
    .map(({ kind }) => kind)
  const isIdChecked = world.people.get(ownerId)?.record.kyc_status === 'verified'
  return verifiedBusinessStatus(category, accepted, isIdChecked).verified
}
