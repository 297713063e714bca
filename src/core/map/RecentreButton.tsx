import { StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native'

import { Pressable } from '@/core/ui/Pressable'
import { shadow } from '@/core/ui/shadow'
import { colors, emoji } from '@/core/ui/theme'

type RecentreButtonProps = { onPress: () => void; style?: StyleProp<ViewStyle> }

/** On a map: takes it back to where the person is. */
export const RecentreButton = ({ onPress, style }: RecentreButtonProps) => (
  <Pressable
    role="button"
    aria-label="Centre on my location"
    onPress={onPress}
    style={({ pressed }) => [styles.button, style, pressed && styles.pressed]}
  >
    <Text style={emoji(18)}>📍</Text>
  </Pressable>
)

const styles = StyleSheet.create({
  button: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.white,
    ...shadow,
  },
  pressed: { opacity: 0.8 },
})
