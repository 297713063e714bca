import { useState, type ReactNode } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { useT } from '@/core/i18n/language'

import { SheetHandle } from './BottomSheet'
import { Button } from './Button'
import { Heading } from './Heading'
import { Pressable } from './Pressable'
import { SlideUp } from './SlideUp'
import { SubChip } from './SubChip'
import { colors, space, type } from './theme'

type FilterFrameProps<Filters> = {
  visible: boolean
  /** Closes without applying. */
  onClose: () => void
  /** The filters in force. */
  value: Filters
  /** Those that let everything through. */
  none: Filters
  /** How much these filters would leave; undefined while nobody knows what there is. */
  countFor: (draft: Filters) => number | undefined
  /** What the button says then: "Show 12 places". */
  showing: (count: number) => string
  onApply: (filters: Filters) => void
  /** The choices, usually `FilterChoice` and `FilterGroup`. */
  children: (draft: Filters, change: (part: Partial<Filters>) => void) => ReactNode
}

/** A sheet to try filters out in: each shows at once how much it leaves, none is in force yet. */
export const FilterFrame = <Filters extends object>({
  visible,
  onClose,
  ...draft
}: FilterFrameProps<Filters>) => (
  <SlideUp visible={visible} onClose={onClose} closeLabel="Close filters">
    <Draft key={visible ? 'open' : 'closed'} {...draft} />
  </SlideUp>
)

function Draft<Filters extends object>({
  value,
  none,
  countFor,
  showing,
  onApply,
  children,
}: Omit<FilterFrameProps<Filters>, 'visible' | 'onClose'>) {
  const t = useT()
  const { bottom } = useSafeAreaInsets()
  const [draft, setDraft] = useState(value)
  const names = Object.keys(none) as (keyof Filters)[]
  const clean = names.every((name) => draft[name] === none[name])
  const count = countFor(draft)
  const title =
    count === undefined
      ? t('Show results')
      : count === 0
        ? t('No matches — try fewer filters')
        : showing(count)

  return (
    <>
      <SheetHandle />
      <View style={styles.head}>
        <Heading size="h2">{t('Filters')}</Heading>
        <Pressable
          role="button"
          disabled={clean}
          onPress={() => setDraft(none)}
          style={styles.clear}
        >
          <Text style={[styles.clearLabel, clean && styles.off]}>{t('Clear all')}</Text>
        </Pressable>
      </View>
      <ScrollView style={styles.choices}>
        {children(draft, (part) => setDraft({ ...draft, ...part }))}
      </ScrollView>
      <Button
        title={title}
        disabled={count === 0}
        onPress={() => onApply(draft)}
        style={[styles.apply, { marginBottom: Math.max(bottom, space.lg) }]}
      />
    </>
  )
}

type FilterGroupProps = { title: string; children: ReactNode }

export const FilterGroup = ({ title, children }: FilterGroupProps) => (
  <View role="group" aria-label={title} style={styles.group}>
    <Text style={type.label}>{title}</Text>
    <View style={styles.options}>{children}</View>
  </View>
)

type FilterChoiceProps<Value> = {
  title: string
  options: readonly (readonly [value: NoInfer<Value>, label: string])[]
  value: Value
  onChange: (value: NoInfer<Value>) => void
}

/** One of several. */
export const FilterChoice = <Value,>({
  title,
  options,
  value: chosen,
  onChange,
}: FilterChoiceProps<Value>) => (
  <FilterGroup title={title}>
    {options.map(([value, label]) => (
      <SubChip
        key={label}
        label={label}
        selected={value === chosen}
        onPress={() => onChange(value)}
      />
    ))}
  </FilterGroup>
)

type LeastRating = 0 | 4 | 4.5
type RatingChoiceProps = { value: LeastRating; onChange: (least: LeastRating) => void }

/** How many stars there have to be at least; 0 for any. */
export function RatingChoice(rating: RatingChoiceProps) {
  const t = useT()
  const options = [
    [0, t('Any')],
    [4, '★ 4.0+'],
    [4.5, '★ 4.5+'],
  ] as const
  return <FilterChoice title={t('Rating')} options={options} {...rating} />
}

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: space.lg,
  },
  clear: { minHeight: 48, justifyContent: 'center', paddingLeft: space.lg },
  clearLabel: type.link,
  off: { color: colors.disabledText, opacity: 0.6 },
  choices: { flexGrow: 0, paddingHorizontal: space.lg },
  group: { marginBottom: space.sm },
  options: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.sm },
  apply: { marginTop: space.sm, marginHorizontal: space.lg },
})
