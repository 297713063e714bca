import type { ManagedListing } from '@/core/api/records/listing'
import { isStayCategory, roundHalfUpToKes, formatKes } from '@/rules'

/** What an hour or day costs when it is changed by so much: "KES 1,875/hr". */
export function priceText(listing: ManagedListing, bps = 0): string {
  const { category, pricePerHour, pricePerDay } = listing
  const normal = pricePerHour ?? pricePerDay ?? 0
  const changed = roundHalfUpToKes(normal * (10_000 + bps), 10_000)
  const unit = isStayCategory(category) ? 'night' : pricePerHour == null ? 'day' : 'hr'
  return `${formatKes(changed)}/${unit}`
}
