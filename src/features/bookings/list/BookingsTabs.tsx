import { StyleSheet, Text, View } from 'react-native'

import { useT } from '@/core/i18n/language'
import { Pressable } from '@/core/ui/Pressable'
import { colors, font, radius, space, type } from '@/core/ui/theme'

const LABELS = { upcoming: 'Upcoming', hosting: 'Hosting', history: 'History' } as const
export type BookingsTab = keyof typeof LABELS

type BookingsTabsProps = {
  tabs: readonly BookingsTab[]
  selected: BookingsTab
  onSelect: (tab: BookingsTab) => void
  counts: Partial<Record<BookingsTab, number>>
}

export function BookingsTabs({ tabs, selected, onSelect, counts }: BookingsTabsProps) {
  const t = useT()
  return (
    <View role="tablist" style={styles.track}>
      {tabs.map((tab) => {
        const count = counts[tab]
        return (
          <Pressable
            key={tab}
            role="tab"
            aria-selected={tab === selected}
            onPress={() => onSelect(tab)}
            style={[styles.tab, tab === selected && styles.selected]}
          >
            <Text numberOfLines={1} style={[styles.label, tab === selected && styles.chosen]}>
              {t(LABELS[tab])}
              {count ? <Text style={styles.count}>{`  ${count}`}</Text> : null}
            </Text>
          </Pressable>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  track: {
    flexDirection: 'row',
    marginHorizontal: space.lg,
    padding: space.xs,
    borderRadius: radius.md,
    backgroundColor: colors.page,
  },
  tab: {
    flex: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.sm,
    paddingHorizontal: space.xs,
  },
  selected: { backgroundColor: colors.white },
  label: { ...type.label, color: colors.muted },
  chosen: { fontFamily: font.semibold, color: colors.ink },
  count: type.tiny,
})
