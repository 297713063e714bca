import { StyleSheet, Text, View } from 'react-native'

import { Pressable } from './Pressable'
import { shadow } from './shadow'
import { colors, font, radius, space } from './theme'

type FloatingButtonProps = {
  label: string
  onPress: () => void
  /** How far above the bottom edge of what it floats over. */
  bottom: number
}

/** The way between a map and its list, over either. */
export const FloatingButton = ({ label, onPress, bottom }: FloatingButtonProps) => (
  <View style={[styles.place, { bottom }]}>
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [styles.pill, pressed && styles.pressed]}
    >
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
    </Pressable>
  </View>
)

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: space.lg,
    right: space.lg,
    alignItems: 'center',
    // It may stand before what it floats over.
    zIndex: 1,
    pointerEvents: 'box-none',
  },
  pill: {
    minHeight: 48,
    justifyContent: 'center',
    paddingHorizontal: space.xl,
    borderRadius: radius.pill,
    backgroundColor: colors.ink,
    ...shadow,
  },
  pressed: { transform: [{ scale: 0.97 }] },
  label: { fontFamily: font.semibold, fontSize: 14, lineHeight: 20, color: colors.white },
})
