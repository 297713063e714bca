import { category as looks, type CategoryKey } from '@/core/ui/theme'
import { subcategoriesOf, type ListingCategory } from '@/rules'

/** The groups as Explore's tabs show them, in their order. */
export const GROUP_KEYS = Object.keys(looks) as CategoryKey[]

/** The tab that shows a category. One that this app doesn't know yet looks like sports. */
export const groupKeyOf = (category: ListingCategory): CategoryKey =>
  GROUP_KEYS.find((group) => subcategoriesOf(group).includes(category)) ?? 'sports'
