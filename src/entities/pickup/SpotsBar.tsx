import { StyleSheet, View } from 'react-native'

import { countOf } from '@/core/format/figures'
import { Meter } from '@/core/ui/Meter'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'

/** How many of the players that a team needs have been found. */
export function SpotsBar({ filled, needed }: { filled: number; needed: number }) {
  const left = Math.max(0, needed - filled)
  return (
    <View style={styles.spots}>
      <Meter value={filled} of={needed} color={colors.forest} />
      <Prose style={[type.caption, left > 0 && styles.open]}>
        {left > 0 ? `${countOf(left, 'spot')} left · ${filled}/${needed} filled` : 'Full'}
      </Prose>
    </View>
  )
}

const styles = StyleSheet.create({
  spots: { gap: space.xs },
  open: { color: colors.forest },
})
