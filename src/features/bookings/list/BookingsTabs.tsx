import { StyleSheet, View } from 'react-native'

import { useT } from '@/core/i18n/language'
import { TabRow } from '@/core/ui/TabRow'
import { space } from '@/core/ui/theme'

const LABELS = { upcoming: 'Upcoming', hosting: 'Hosting', history: 'History' } as const
export type BookingsTab = keyof typeof LABELS

type BookingsTabsProps = {
  tabs: readonly BookingsTab[]
  selected: BookingsTab
  onSelect: (tab: BookingsTab) => void
  counts: Partial<Record<BookingsTab, number>>
}

export function BookingsTabs({ tabs, counts, ...choice }: BookingsTabsProps) {
  const t = useT()
  return (
    <View style={styles.tabs}>
      <TabRow
        tabs={tabs.map((key) => ({ key, label: t(LABELS[key]), count: counts[key] }))}
        {...choice}
      />
    </View>
  )
}

const styles = StyleSheet.create({ tabs: { marginHorizontal: space.lg } })
