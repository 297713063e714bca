import { StyleSheet, View } from 'react-native'

import { colors, radius } from './theme'

type MeterProps = {
  /** How much of it is full, raised or used. */
  value: number
  of: number
  color: string
  /** What is left of it. */
  ground?: string
  height?: number
}

/** A bar that fills. A screen reader passes it by: the figures stand beside it. */
export const Meter = ({ value, of, color, ground = colors.border, height = 6 }: MeterProps) => (
  <View aria-hidden style={[styles.track, { height, backgroundColor: ground }]}>
    <View
      style={{
        height,
        width: `${Math.min(100, (value / Math.max(1, of)) * 100)}%`,
        borderRadius: radius.pill,
        backgroundColor: color,
      }}
    />
  </View>
)

const styles = StyleSheet.create({ track: { borderRadius: radius.pill, overflow: 'hidden' } })
