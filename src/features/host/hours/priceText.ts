import type { ManagedListing } from '@/core/api/records/listing'
import { formatKes } from '@/core/format'
import { roundHalfUpToKes } from '@/rules'

/** What an hour or day costs when it is changed by so much: "KES 1,875/hr". */
export function priceText({ pricePerHour, pricePerDay }: ManagedListing, bps = 0): string {
  const normal = pricePerHour ?? pricePerDay ?? 0
  const changed = roundHalfUpToKes(normal * (10_000 + bps), 10_000)
  return `${formatKes(changed)}/${pricePerHour == null ? 'day' : 'hr'}`
}
