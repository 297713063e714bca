import { CATEGORY_KEYS, type CategoryKey } from '@/core/ui/theme'
import { subcategoriesOf, type ListingCategory } from '@/rules'

/** The tab whose look a place's tile has. A kind that this app doesn't know yet looks like sports. */
export const groupKeyOf = (category: ListingCategory): CategoryKey =>
  CATEGORY_KEYS.find((group) => subcategoriesOf(group).includes(category)) ?? 'sports'
