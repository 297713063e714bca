import type { ListingSummary } from '@/core/api/records/listing'
import type { CategoryKey } from '@/core/ui/theme'
import type { AllIn } from '@/entities/listing/useRenterPrice'

/** Applied on the phone, to places already loaded. */
export type ListingFilters = {
  /** The most it may cost, in whole shillings and fees included; null for any price. */
  maxKes: number | null
  minRating: 0 | 4 | 4.5
  /** Only places with an offer. */
  offers: boolean
}

export const NO_FILTERS: ListingFilters = { maxKes: null, minRating: 0, offers: false }

type PriceUnit = 'hour' | 'day' | 'night' | 'job'

/** What a tab's prices are for, and the caps on them that people can choose from. */
export const GROUP_PRICE_CAPS: Record<CategoryKey, { per: PriceUnit; caps: readonly number[] }> = {
  sports: { per: 'hour', caps: [1000, 2500, 5000] },
  car: { per: 'day', caps: [3000, 5000, 10_000] },
  parking: { per: 'hour', caps: [100, 200, 500] },
  workspace: { per: 'hour', caps: [500, 1000, 2500] },
  venue: { per: 'hour', caps: [5000, 10_000, 25_000] },
  stays: { per: 'night', caps: [3000, 6000, 12_000] },
  services: { per: 'job', caps: [1000, 3000, 5000] },
}

export const filterCount = ({ maxKes, minRating, offers }: ListingFilters): number =>
  [maxKes, minRating, offers].filter(Boolean).length

type Prices = Pick<ListingSummary, 'price_per_hour' | 'price_per_day' | 'price_from'>

/** The owner's prices in the order in which they speak for a place on this tab, in cents. */
export function pricesFor(tab: CategoryKey, listing: Prices): (number | null | undefined)[] {
  const { price_per_hour: hour, price_per_day: day, price_from: from } = listing
  const { per } = GROUP_PRICE_CAPS[tab]
  if (per === 'job') return [from]
  return per === 'hour' ? [hour, day] : [day, hour]
}

export function matchesFilters(
  listing: ListingSummary,
  { maxKes, minRating, offers }: ListingFilters,
  allIn: AllIn,
  tab: CategoryKey,
): boolean {
  if (offers && !listing.offer_percent) return false
  if ((listing.rating ?? 0) < minRating) return false
  if (!maxKes) return true

  const price = pricesFor(tab, listing).find(Boolean)
  if (!price) return true
  // Renters pay no fees on top of a service's menu.
  const cents = GROUP_PRICE_CAPS[tab].per === 'job' ? price : allIn(price, listing)
  return cents <= maxKes * 100
}
