import { StyleSheet, Text, View } from 'react-native'

import { useT } from '@/core/i18n/language'
import { Live } from '@/core/ui/Live'
import { Pressable } from '@/core/ui/Pressable'
import { lightShadow } from '@/core/ui/shadow'
import { colors, emoji, font, radius, space, type } from '@/core/ui/theme'

const SORT_MODES = [
  { key: 'near', icon: '📍', label: 'Nearest', spoken: 'Sort by distance, nearest first' },
  { key: 'price', icon: '💰', label: 'Price', spoken: 'Sort by price, lowest first' },
  { key: 'rating', icon: '⭐', label: 'Rated', spoken: 'Sort by rating, top rated first' },
] as const

export type SortMode = (typeof SORT_MODES)[number]['key']

type SortBarProps = {
  value: SortMode
  /** Also called for the mode that is already chosen. */
  onChange: (mode: SortMode) => void
  /** What is being sorted: "24 results". */
  summary: string
}

export function SortBar({ value, onChange, summary }: SortBarProps) {
  const t = useT()
  return (
    <View style={styles.bar}>
      <Live style={styles.summary}>
        <Text numberOfLines={1} style={type.note}>
          {summary}
        </Text>
      </Live>
      <View role="tablist" style={styles.modes}>
        <View style={styles.track} />
        {SORT_MODES.map(({ key, icon, label, spoken }) => {
          const selected = key === value
          return (
            <Pressable
              key={key}
              role="tab"
              aria-label={spoken}
              aria-selected={selected}
              onPress={() => onChange(key)}
              style={styles.touch}
            >
              <View style={[styles.mode, selected && styles.selected]}>
                <Text style={styles.icon}>{icon}</Text>
                <Text numberOfLines={1} style={[styles.label, selected && styles.selectedLabel]}>
                  {t(label)}
                </Text>
              </View>
            </Pressable>
          )
        })}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  // With large letters or long words, the modes get a line of their own.
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: space.sm,
    paddingHorizontal: space.lg,
  },
  summary: { flexGrow: 1 },
  modes: { flexDirection: 'row', paddingHorizontal: 3 },
  track: {
    position: 'absolute',
    top: 5,
    bottom: 5,
    left: 0,
    right: 0,
    borderRadius: radius.pill,
    backgroundColor: colors.page,
  },
  touch: { minHeight: 44, justifyContent: 'center' },
  mode: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    minHeight: 28,
    paddingHorizontal: 10,
    borderRadius: radius.pill,
  },
  selected: { backgroundColor: colors.white, ...lightShadow },
  icon: emoji(12),
  label: { ...type.caption, fontFamily: font.medium },
  selectedLabel: { fontFamily: font.bold, color: colors.ink },
})
