import { refundText } from '@/rules'

import type { StoredActivity } from './records'

/** What somebody gets back for a ticket that they give up, in words. */
export function refundTerms(activity: StoredActivity): string {
  const { ticketing, priceCents, tiers, cancellationPolicy } = activity
  if (!ticketing) return 'What you give stays with the cause.'
  const costs = priceCents > 0 || tiers.some((tier) => tier.priceCents > 0)
  return costs
    ? `Refunded in full until ${refundText(cancellationPolicy, { before: 'before the start', comma: ',' })}`
    : 'You can cancel until it starts.'
}
