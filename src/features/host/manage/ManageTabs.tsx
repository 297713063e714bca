import { StyleSheet, Text, View } from 'react-native'

import { Pressable } from '@/core/ui/Pressable'
import { colors, font, radius, space, type } from '@/core/ui/theme'

import { Details } from './details/Details'
import { HoursEditor } from './hours/HoursEditor'
import { Schedule } from './schedule/Schedule'

/** What a host changes most, in the order of the tabs. */
export const TABS = {
  schedule: { label: 'Schedule', Tab: Schedule },
  hours: { label: 'Hours & prices', Tab: HoursEditor },
  details: { label: 'Details', Tab: Details },
}
export type TabKey = keyof typeof TABS

type ManageTabsProps = { selected: TabKey; onSelect: (tab: TabKey) => void }

export const ManageTabs = ({ selected, onSelect }: ManageTabsProps) => (
  <View role="tablist" style={styles.track}>
    {(Object.keys(TABS) as TabKey[]).map((key) => (
      <Pressable
        key={key}
        role="tab"
        aria-selected={key === selected}
        onPress={() => onSelect(key)}
        style={[
          styles.tab,
          key === selected && styles.selected,
          TABS[key].label.includes(' ') && styles.breaks,
        ]}
      >
        <Text numberOfLines={2} style={[styles.label, key === selected && styles.chosen]}>
          {TABS[key].label}
        </Text>
      </Pressable>
    ))}
  </View>
)

const styles = StyleSheet.create({
  track: {
    flexDirection: 'row',
    padding: space.xs,
    borderRadius: radius.md,
    backgroundColor: colors.white,
  },
  tab: {
    flexGrow: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.sm,
    paddingHorizontal: space.sm,
  },
  selected: { backgroundColor: colors.brandGreen },
  // Large letters don’t all fit in one line.
  breaks: { flexShrink: 1 },
  label: { ...type.label, color: colors.muted, textAlign: 'center' },
  chosen: { fontFamily: font.bold, color: colors.white },
})
