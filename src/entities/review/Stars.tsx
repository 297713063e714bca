import { StyleSheet, Text } from 'react-native'

import { colors } from '@/core/ui/theme'

type StarsProps = {
  /** A rating or an average, from 0 to 5. */
  value: number
  size?: number
}

export function Stars({ value, size = 16 }: StarsProps) {
  const filled = Math.round(value)
  return (
    <Text
      role="img"
      aria-label={`${value} out of 5 stars`}
      style={[styles.stars, { fontSize: size, lineHeight: size * 1.3 }]}
    >
      {'★'.repeat(filled)}
      <Text style={styles.rest}>{'★'.repeat(5 - filled)}</Text>
    </Text>
  )
}

const styles = StyleSheet.create({
  stars: { color: colors.star },
  rest: { color: colors.noStar },
})
