import { StyleSheet, Text, View } from 'react-native'

import { Pressable } from './Pressable'
import { colors, font, radius, space, type } from './theme'

type TabRowProps<Key extends string> = {
  /** A count that waits for an answer stands out. */
  tabs: readonly { key: Key; label: string; count?: number; waits?: boolean }[]
  selected: Key
  onSelect: (key: Key) => void
}

/** The few parts of a page, of which one is shown below. */
export const TabRow = <Key extends string>({ tabs, selected, onSelect }: TabRowProps<Key>) => (
  <View role="tablist" style={styles.track}>
    {tabs.map(({ key, label, count, waits }) => {
      const isOn = key === selected
      return (
        <Pressable
          key={key}
          role="tab"
          aria-selected={isOn}
          onPress={() => onSelect(key)}
          // Large letters don’t all fit in one line.
          style={[styles.tab, isOn && styles.selected, label.includes(' ') && styles.breaks]}
        >
          <Text numberOfLines={2} style={[styles.label, isOn && styles.chosen]}>
            {label}
            {count ? (
              <Text style={[styles.count, isOn && styles.chosen]}>
                {'  '}
                {waits ? <Text style={styles.waits}>{` ${count} `}</Text> : count}
              </Text>
            ) : null}
          </Text>
        </Pressable>
      )
    })}
  </View>
)

const styles = StyleSheet.create({
  track: {
    flexDirection: 'row',
    padding: space.xs,
    borderWidth: 1,
    borderColor: colors.border,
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
  selected: { backgroundColor: colors.forest },
  breaks: { flexShrink: 1 },
  label: { ...type.label, color: colors.muted, textAlign: 'center' },
  chosen: { fontFamily: font.bold, color: colors.white },
  count: type.tiny,
  waits: { fontFamily: font.bold, color: colors.white, backgroundColor: colors.error },
})
