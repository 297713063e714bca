import type { Listing } from '@/core/api/records/listing'
import type { CurrentUser } from '@/core/api/records/user'
import { groupOf, isDayPassCategory, isEnquiryCategory } from '@/rules'

export type HowToBook = {
  /** By choosing a time, with passes only, by asking its owner, or not at all: it is one's own. */
  by: 'time' | 'pass' | 'enquiry' | 'own'
  /** The place takes bookings, and it is known who would book. */
  canBuy: boolean
  /** Under-18s book sports places that welcome them, and nothing else, on their own. */
  tooYoung: boolean
}

/** How this person can get into this place. */
export function howToBook(listing: Listing, me: CurrentUser | null): HowToBook {
  const { category, status, ownerId, pricePerHour, dayPassPrice, minorsWelcome } = listing
  const onlyPasses = isDayPassCategory(category) && !pricePerHour && !!dayPassPrice
  return {
    by:
      me?.id === ownerId
        ? 'own'
        : isEnquiryCategory(category)
          ? 'enquiry'
          : onlyPasses
            ? 'pass'
            : 'time',
    canBuy: status === 'active' && me !== null,
    tooYoung: !!me?.teen && !(groupOf(category) === 'sports' && minorsWelcome),
  }
}
