import { useT } from '@/core/i18n/language'
import { SubChip } from '@/core/ui/SubChip'
import {
  AdventureTypeChips,
  ClassTypeChips,
  EventCategoryChips,
} from '@/entities/activity/TypeChips'
import { CATEGORY_LABEL, subcategoriesOf } from '@/rules'

import type { ExploreState } from './useExplore'

const ACTIVITY_CHIPS = {
  adventure: AdventureTypeChips,
  event: EventCategoryChips,
  class: ClassTypeChips,
}

/** What the open tab can be narrowed down to. */
export function TabChips({ explore }: { explore: ExploreState }) {
  const { tab, activities } = explore
  switch (tab) {
    case 'happening':
      return null
    case 'adventure':
    case 'event':
    case 'class': {
      const Chips = ACTIVITY_CHIPS[tab]
      return (
        <Chips value={activities.types[tab]} onChange={(type) => activities.pickType(tab, type)} />
      )
    }
    default:
      return <KindChips explore={explore} />
  }
}

function KindChips({ explore: { choice, narrow } }: { explore: ExploreState }) {
  const t = useT()
  const { group, sub, filters } = choice
  const withOffers = (offers: boolean) => ({ ...filters, offers })
  return (
    <>
      <SubChip
        label={t('All')}
        selected={sub === null && !filters.offers}
        onPress={() => narrow({ sub: null, filters: withOffers(false) })}
      />
      {/* Always there: coming with the results, it would slip under a finger meant for the next. */}
      <SubChip
        label={t('🏷️ Offers')}
        selected={filters.offers}
        onPress={() => narrow({ sub: null, filters: withOffers(!filters.offers) })}
      />
      {subcategoriesOf(group).map((kind) => (
        <SubChip
          key={kind}
          label={t(CATEGORY_LABEL[kind])}
          selected={kind === sub}
          onPress={() => narrow({ sub: kind, filters: withOffers(false) })}
        />
      ))}
    </>
  )
}
