import {
  formatKes,
  groupOf,
  isAircraftCategory,
  isServiceCategory,
  isStayCategory,
  tabOf,
  type ListingCategory,
} from '@/rules'

import { joined } from './lines'

/** A price for a map pin or a chip, without its currency: "450", "1.5K", "12K". */
export function compactKes(cents?: number | null): string {
  if (!cents) return ''
  const shillings = Math.round(cents / 100)
  if (shillings < 1000) return String(shillings)
  const thousands = shillings / 1000
  return `${thousands < 10 ? Math.round(shillings / 100) / 10 : Math.round(thousands)}K`
}

/** The Explore tab that shows this category. */
export const categoryKey = (category: ListingCategory) => tabOf(groupOf(category))

/** Lists of listings come in snake case, a single listing in camel case; all in cents. */
type PricedListing = {
  category: ListingCategory
  price_per_day?: number | null
  pricePerDay?: number | null
  price_per_hour?: number | null
  pricePerHour?: number | null
}

/** The owner’s price in one line: "KES 2,500/hr · KES 15,000/day". */
export function priceLabel(listing: PricedListing): string {
  const { category } = listing
  const perDay = listing.price_per_day ?? listing.pricePerDay
  const perHour = listing.price_per_hour ?? listing.pricePerHour

  if (isServiceCategory(category)) return 'Menu prices'
  if (isAircraftCategory(category)) {
    return perHour ? `from ${formatKes(perHour)}/flight hr` : 'Quote on request'
  }
  const day = perDay ? `${formatKes(perDay)}/${isStayCategory(category) ? 'night' : 'day'}` : ''
  const hour = perHour ? `${formatKes(perHour)}/hr` : ''
  return joined(hour, day)
}
