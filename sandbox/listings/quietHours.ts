import type { Listing } from '@/core/api/records/listing'
import { isStayCategory, quietHourOffers } from '@/rules'

type Offering = Pick<Listing, 'category' | 'offers' | 'priceRules'>

/** The offers of a place, with its cheaper hours of the week as they are now. */
export const withQuietHours = ({ category, offers, priceRules }: Offering): Listing['offers'] => [
  ...offers.filter(({ kind }) => kind !== 'quiet_hours'),
  ...quietHourOffers(priceRules, { nights: isStayCategory(category) }),
]
