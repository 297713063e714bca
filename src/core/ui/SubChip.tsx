import { StyleSheet, Text, View } from 'react-native'

import { Pressable } from './Pressable'
import { colors, font, radius, space } from './theme'

type SubChipProps = { label: string; selected: boolean; onPress: () => void }

/** One of a row of choices. The pill is low, the finger has 44 points. */
export const SubChip = ({ label, selected, onPress }: SubChipProps) => (
  <Pressable
    role="button"
    aria-selected={selected}
    repeats
    onPress={onPress}
    style={({ pressed }) => [styles.touch, pressed && styles.pressed]}
  >
    <View style={[styles.pill, selected && styles.selected]}>
      <Text numberOfLines={1} style={[styles.label, selected && styles.selectedLabel]}>
        {label}
      </Text>
    </View>
  </Pressable>
)

const styles = StyleSheet.create({
  touch: { minHeight: 44, justifyContent: 'center' },
  pressed: { opacity: 0.7 },
  pill: {
    minHeight: 32,
    justifyContent: 'center',
    paddingHorizontal: space.md,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.pill,
    backgroundColor: colors.white,
  },
  selected: { borderColor: colors.ink, backgroundColor: colors.ink },
  label: { fontFamily: font.medium, fontSize: 13, lineHeight: 18, color: colors.ink },
  selectedLabel: { color: colors.white },
})
