import { CATEGORY_KEYS, type CategoryKey } from '@/core/ui/theme'
import { subcategoriesOf, tabGroups, type ListingCategory } from '@/rules'

/**
 * The tab whose look a place's tile has. A kind that this app doesn't know yet has that of its group,
 * which its key begins with, or else looks like sports.
 */
export const groupKeyOf = (category: ListingCategory): CategoryKey =>
  CATEGORY_KEYS.find(
    (tab) =>
      subcategoriesOf(tab).includes(category) ||
      tabGroups(tab).some((group) => category.startsWith(`${group}_`)),
  ) ?? 'sports'
