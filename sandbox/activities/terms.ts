import type { CancellationPolicy } from '@/rules'

import type { StoredActivity } from './records'

const TERMS: Partial<Record<CancellationPolicy, string>> = {
  flexible: 'Refunded in full until 24 h before the start; no refund after.',
  standard: 'Refunded in full until 48 h before the start, 70% until 24 h; no refund after.',
  strict: 'Refunded in full until 7 days before the start, 50% until 48 h; no refund after.',
}

/** What somebody gets back for a ticket that they give up, in words. */
export function refundTerms(activity: StoredActivity): string {
  const { ticketing, priceCents, tiers, cancellationPolicy } = activity
  if (!ticketing) return 'What you give stays with the cause.'
  const costs = priceCents > 0 || tiers.some((tier) => tier.priceCents > 0)
  return costs ? (TERMS[cancellationPolicy] ?? '') : 'You can cancel until it starts.'
}
