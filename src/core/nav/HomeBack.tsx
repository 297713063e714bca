import { router, useFocusEffect, type Href } from 'expo-router'
import { BackHandler, Pressable, StyleSheet, Text } from 'react-native'

import { colors } from '@/core/ui/theme'

/**
 * The way back from a screen that its tab was opened straight at: there is nothing below it, so
 * back leads to the tab's home.
 */
export function HomeBack({ to, label }: { to: Href; label: string }) {
  useFocusEffect(() => {
    const hardwareBack = BackHandler.addEventListener('hardwareBackPress', () => {
      router.replace(to)
      return true
    })
    return () => hardwareBack.remove()
  })
  return (
    <Pressable
      role="button"
      accessibilityLabel={`Back to ${label}`}
      onPress={() => router.replace(to)}
      style={styles.button}
    >
      <Text style={styles.arrow}>‹</Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  // Room for a finger as real size: a header cuts off a touch area that reaches beyond its button.
  button: { paddingHorizontal: 18, paddingVertical: 6 },
  arrow: { fontSize: 34, lineHeight: 36, color: colors.forest },
})
