/** The price before a discount has to be a real one. */
import { isEnquiryCategory, type ListingCategory } from './categories'
import { DAY_MS, msOf, type Instant } from './internal/calendar'

/** No offer starts this soon after a price rise: a discount on a raised price isn't one. */
export const OFFER_HONEST_PRICE_DAYS = 30

const PRICES = [
  'pricePerHour',
  'pricePerDay',
  'pricePerMonth',
  'dayPassPrice',
  'packPrice',
] as const

type Priced = { [price in (typeof PRICES)[number]]?: number | null } & {
  /** The menu of somebody who offers services. */
  service?: { items: readonly { id?: string; priceCents: number }[] } | null
}

/**
 * Whether a price goes up for which people could book. That ends all offers of the place, and bars
 * new ones for a while. What was never live has raised nothing.
 */
export function raisesPrice(
  before: Priced & { category: ListingCategory; status: string },
  after: Priced,
): boolean {
  const wasLive = before.status === 'active' || before.status === 'paused'
  if (!wasLive || isEnquiryCategory(before.category)) return false
  const menu = new Map(before.service?.items.map(({ id, priceCents }) => [id, priceCents]))
  return (
    PRICES.some((price) => (after[price] || 0) > (before[price] || Infinity)) ||
    (after.service?.items ?? []).some(
      ({ id, priceCents }) => priceCents > (menu.get(id) || Infinity),
    )
  )
}

export const isRaisedLately = (priceRaisedAt: Instant | null, now: Instant): boolean =>
  priceRaisedAt !== null && msOf(now) - msOf(priceRaisedAt) < OFFER_HONEST_PRICE_DAYS * DAY_MS
