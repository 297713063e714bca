import { useState, type ReactNode } from 'react'
import { Pressable, StyleSheet, Text, View } from 'react-native'

import { formatKes } from '@/core/format'
import { useT } from '@/core/i18n/language'
import { BottomSheet } from '@/core/ui/BottomSheet'
import { Button } from '@/core/ui/Button'
import { SubChip } from '@/core/ui/SubChip'
import { type CategoryKey, colors, space, type } from '@/core/ui/theme'

import { filterCount, GROUP_PRICE_CAPS, NO_FILTERS, type ListingFilters } from './listingFilters'

type FilterSheetProps = {
  visible: boolean
  /** The tab whose prices are meant. */
  cat: CategoryKey
  /** The filters in force. */
  value: ListingFilters
  onApply: (filters: ListingFilters) => void
  /** Closes without applying. */
  onClose: () => void
  /** How many places these filters would leave. */
  countFor: (filters: ListingFilters) => number
}

export const FilterSheet = ({ visible, onClose, ...draft }: FilterSheetProps) => (
  <BottomSheet visible={visible} onClose={onClose} closeLabel="Close filters">
    <Draft {...draft} />
  </BottomSheet>
)

/** Nothing here is in force until it is applied. */
function Draft({ cat, value, onApply, countFor }: Omit<FilterSheetProps, 'visible' | 'onClose'>) {
  const t = useT()
  const [draft, setDraft] = useState(value)
  const change = (part: Partial<ListingFilters>) => setDraft({ ...draft, ...part })

  const { per, caps } = GROUP_PRICE_CAPS[cat]
  const count = countFor(draft)
  const clean = filterCount(draft) === 0
  return (
    <>
      <View style={styles.head}>
        <Text accessibilityRole="header" style={type.h2}>
          {t('Filters')}
        </Text>
        <Pressable
          accessibilityRole="button"
          disabled={clean}
          onPress={() => setDraft(NO_FILTERS)}
          style={styles.clear}
        >
          <Text style={[styles.clearLabel, clean && styles.off]}>{t('Clear all')}</Text>
        </Pressable>
      </View>

      <Choice
        title={
          per === 'job'
            ? t('Starting price (all-in)')
            : t('Max price per {per} (all-in)', { per: t(per) })
        }
      >
        <SubChip
          label={t('Any')}
          selected={draft.maxKes === null}
          onPress={() => change({ maxKes: null })}
        />
        {caps.map((cap) => (
          <SubChip
            key={cap}
            label={t('Under {kes}', { kes: formatKes(cap * 100) })}
            selected={draft.maxKes === cap}
            onPress={() => change({ maxKes: cap })}
          />
        ))}
      </Choice>

      <Choice title={t('Rating')}>
        {([0, 4, 4.5] as const).map((rating) => (
          <SubChip
            key={rating}
            label={rating === 0 ? t('Any') : `★ ${rating.toFixed(1)}+`}
            selected={draft.minRating === rating}
            onPress={() => change({ minRating: rating })}
          />
        ))}
      </Choice>

      <Choice title={t('Deals')}>
        <SubChip
          label={t('🏷️ Offers only')}
          selected={draft.offers}
          onPress={() => change({ offers: !draft.offers })}
        />
      </Choice>

      <Button
        title={
          count === 0
            ? t('No matches — try fewer filters')
            : count === 1
              ? t('Show 1 place')
              : t('Show {n} places', { n: count })
        }
        disabled={count === 0}
        onPress={() => onApply(draft)}
        style={styles.apply}
      />
    </>
  )
}

const Choice = ({ title, children }: { title: string; children: ReactNode }) => (
  <View role="group" aria-label={title} style={styles.choice}>
    <Text style={styles.choiceTitle}>{title}</Text>
    <View style={styles.options}>{children}</View>
  </View>
)

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  clear: { minHeight: 48, justifyContent: 'center', paddingLeft: space.lg },
  clearLabel: type.link,
  off: { color: colors.disabledText, opacity: 0.6 },
  choice: { marginTop: space.sm },
  choiceTitle: type.label,
  options: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.sm },
  apply: { marginTop: space.lg },
})
