import type { AdventureSummary } from '@/core/api/records/activity'
import { countOf, formatDistance } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { durationLabel, formatKes } from '@/rules'

import { spotNoun } from './looks'

/** "KES 1,500 / person", or "Free". */
export const priceText = (cents?: number | null) =>
  cents && cents > 0 ? `${formatKes(cents)} / person` : 'Free'

type Priced = Pick<AdventureSummary, 'ticketing' | 'tiered' | 'priceCents'>

/** What one ticket costs, where there are tickets; `anyAmount` stands in for a price where not. */
export function priceLine({ ticketing, tiered, priceCents }: Priced, anyAmount: string): string {
  if (!ticketing) return anyAmount
  return tiered && priceCents > 0 ? `From ${formatKes(priceCents)}` : priceText(priceCents)
}

/** "Hike · 6h · 12 km · ↑800 m · 4.2 km away" */
export function factsLine(a: AdventureSummary): string {
  const facts = [
    ...(a.kind === 'event' ? [a.meetingPoint] : [a.typeLabel, durationLabel(a.durationMins)]),
    a.distanceKm && `${a.distanceKm} km`,
    a.elevationM && `↑${a.elevationM} m`,
    a.distance_m != null && `${formatDistance(a.distance_m)} away`,
  ]
  return joined(...facts)
}

/** An event with more tickets than this doesn't count them. */
const FEW_TICKETS = 20

/** How many can still come to the next date; empty where that says nothing. */
export function roomText({ kind, ticketing, next }: AdventureSummary): string {
  const isEvent = kind === 'event'
  if (!next || (isEvent && !ticketing)) return ''
  const left = next.spotsLeft
  if (left == null) return ''
  if (left <= 0) return isEvent ? 'Sold out' : 'Full — waitlist open'
  if (isEvent && left > FEW_TICKETS) return ''
  return `${countOf(left, spotNoun(kind))} left`
}
