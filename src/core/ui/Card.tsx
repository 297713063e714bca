import type { ReactNode } from 'react'
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'

import { Pressable } from './Pressable'
import { cardShadow } from './shadow'
import { colors, radius, space } from './theme'

type CardProps = {
  children?: ReactNode
  style?: StyleProp<ViewStyle>
  onPress?: () => void
  /** At the first touch, before it is known to be a press: the time to start loading. */
  onPressIn?: () => void
}

/** A raised panel; with `onPress`, a button. */
export function Card({ children, style, onPress, onPressIn }: CardProps) {
  if (!onPress) return <View style={[styles.card, style]}>{children}</View>
  return (
    <Pressable
      role="button"
      onPress={onPress}
      onPressIn={onPressIn}
      style={({ pressed }) => [styles.card, pressed && styles.pressed, style]}
    >
      {children}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  card: {
    backgroundColor: colors.white,
    borderRadius: radius.lg,
    padding: space.lg,
    ...cardShadow,
  },
  pressed: { transform: [{ scale: 0.98 }] },
})
