import type { ComponentProps } from 'react'

import { useT } from '@/core/i18n/language'
import { FilterChoice, FilterFrame, FilterGroup, RatingChoice } from '@/core/ui/FilterFrame'
import { SubChip } from '@/core/ui/SubChip'
import type { CategoryKey } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { GROUP_PRICE_CAPS, NO_FILTERS, type ListingFilters } from './listingFilters'

type FilterSheetProps = Pick<
  ComponentProps<typeof FilterFrame<ListingFilters>>,
  'visible' | 'value' | 'onApply' | 'onClose' | 'countFor'
> & {
  /** The tab whose prices are meant. */
  cat: CategoryKey
}

/** What places must be like. */
export function FilterSheet({ cat, ...sheet }: FilterSheetProps) {
  const t = useT()
  const { per, caps } = GROUP_PRICE_CAPS[cat]
  return (
    <FilterFrame
      {...sheet}
      none={NO_FILTERS}
      showing={(n) => (n === 1 ? t('Show 1 place') : t('Show {n} places', { n }))}
    >
      {({ maxKes, minRating, offers }, change) => (
        <>
          <FilterChoice
            title={
              per === 'job'
                ? t('Starting price (all-in)')
                : t('Max price per {per} (all-in)', { per: t(per) })
            }
            options={[
              [null, t('Any')],
              ...caps.map((cap) => [cap, t('Under {kes}', { kes: formatKes(cap * 100) })] as const),
            ]}
            value={maxKes}
            onChange={(cap) => change({ maxKes: cap })}
          />
          <RatingChoice value={minRating} onChange={(rating) => change({ minRating: rating })} />
          <FilterGroup title={t('Deals')}>
            <SubChip
              label={t('🏷️ Offers only')}
              selected={offers}
              onPress={() => change({ offers: !offers })}
            />
          </FilterGroup>
        </>
      )}
    </FilterFrame>
  )
}
