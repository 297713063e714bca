import { router, useFocusEffect, type Href } from 'expo-router'
import { BackHandler, StyleSheet, type ColorValue } from 'react-native'

import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { colors } from '@/core/ui/theme'

import { safeBack, useHasTrip } from './returnTrips'

type HomeBackProps = {
  screen: string
  to: Href
  label: string
  /** That of the header’s words, which may stand on any ground. */
  color?: ColorValue
}

/**
 * The way back from a screen that its tab was opened straight at: there is nothing below it, so
 * back leads to the tab's home, or to the other tab that people came from.
 */
export function HomeBack({ screen, to, label, color = colors.forest }: HomeBackProps) {
  const leadsElsewhere = useHasTrip(screen)
  const goBack = () => (leadsElsewhere ? safeBack(to) : router.replace(to))
  useFocusEffect(() => {
    const hardwareBack = BackHandler.addEventListener('hardwareBackPress', () => {
      goBack()
      return true
    })
    return () => hardwareBack.remove()
  })
  return (
    <Pressable
      role="button"
      aria-label={leadsElsewhere ? 'Back' : `Back to ${label}`}
      onPress={goBack}
      style={styles.button}
    >
      <Icon name="back" size={24} color={color} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  // Room for a finger as real size: a header cuts off a touch area that reaches beyond its button.
  button: { padding: 12, paddingLeft: 20 },
})
