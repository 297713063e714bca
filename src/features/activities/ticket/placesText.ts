import type { AdventureTicket } from '@/core/api/records/ticket'
import { countOf } from '@/core/format/figures'
import { spotNoun } from '@/entities/activity/looks'

/** "2 VIP tickets", "1 spot" */
export const placesText = ({ adventure, spots, tierName }: AdventureTicket) =>
  countOf(spots, [tierName, spotNoun(adventure.kind)].filter(Boolean).join(' '))
