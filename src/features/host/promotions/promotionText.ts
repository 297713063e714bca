import type { Promotion } from '@/core/api/records/promotion'
import { joined } from '@/core/format/lines'
import { colors } from '@/core/ui/theme'
import { formatKes } from '@/rules'

const ENDED = { label: 'ENDED', color: colors.muted }
const LOOKS: Partial<Record<string, typeof ENDED | { label: string; color: string }>> = {
  active: { label: 'LIVE', color: colors.good },
  paused: { label: 'PAUSED', color: colors.amber },
  pending_payment: { label: 'WAITING FOR M-PESA', color: colors.amber },
  cancelled: { label: 'CANCELLED', color: colors.muted },
}
export const lookOf = ({ status }: Promotion) => LOOKS[status] ?? ENDED

/** "FEATURED 2 WK", "PAY PER TAP KES 20". */
export function kindOf({ kind, weeks, bidCents, boostLabel }: Promotion): string {
  if (kind === 'cpc') return `PAY PER TAP ${formatKes(bidCents ?? 0)}`
  if (kind === 'boost') return `BOOST ${boostLabel}`
  if (kind !== 'featured') return String(kind).replaceAll('_', ' ').toUpperCase()
  return weeks ? `FEATURED ${weeks} WK` : 'FEATURED EVENT'
}

/** What it has cost its owner so far. */
export function costOf({ kind, priceCents, spentCents, boostFeesCents }: Promotion): number {
  if (kind === 'featured') return priceCents
  return kind === 'cpc' ? spentCents : boostFeesCents
}

/** "KES 6,000 booked · KES 1,500 paid · 4.0× return" */
export function balanceText(promotion: Promotion): string {
  const { kind, bookedCents, chargedTaps } = promotion
  const costCents = costOf(promotion)
  const words = { featured: 'paid', cpc: `for ${chargedTaps} taps`, boost: 'in Boost fees' }
  return joined(
    `${formatKes(bookedCents)} booked`,
    `${formatKes(costCents)} ${words[kind] ?? 'paid'}`,
    costCents > 0 && bookedCents > 0 && `${(bookedCents / costCents).toFixed(1)}× return`,
  )
}
