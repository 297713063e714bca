import type { Listing, ListingDocument } from '@/core/api/records/listing'
import { AIRCRAFT_REQUIRED_DOCUMENTS, groupOf, verifiedBusinessRule } from '@/rules'

import { countedId, idOf } from '../ids'
import { PAPER_PATH } from './pictures/paths'

type Place = Pick<Listing, 'id' | 'category' | 'verifiedBusiness'>

function kindsFor({ category, verifiedBusiness }: Place): readonly string[] {
  const rule = verifiedBusinessRule(category)
  if (verifiedBusiness && rule.kind === 'docs') return rule.docs
  switch (groupOf(category)) {
    case 'stays':
      return ['title_deed']
    case 'aircraft':
      return AIRCRAFT_REQUIRED_DOCUMENTS
    default:
      return []
  }
}

/** What ZUVO has seen of a place that is live, or a verified business. */
export function acceptedPapers(place: Place): ListingDocument[] {
  const kinds = kindsFor(place)
  if (kinds.length === 0) return []
  const firstId = idOf(`papers:${place.id}`)
  return kinds.map((kind, index) => ({
    ...{ id: countedId(firstId, index), kind, url: PAPER_PATH },
    ...{ status: 'accepted', note: null },
  }))
}
