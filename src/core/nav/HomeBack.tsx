import { router, useFocusEffect, type Href } from 'expo-router'
import { BackHandler, Pressable, Text } from 'react-native'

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
      hitSlop={12}
      onPress={() => router.replace(to)}
    >
      <Text style={{ fontSize: 34, lineHeight: 36, color: colors.forest }}>‹</Text>
    </Pressable>
  )
}
