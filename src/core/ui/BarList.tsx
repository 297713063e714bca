import { StyleSheet, View } from 'react-native'

import { formatKes } from '@/rules'

import { Bar } from './Bar'
import { Pressable } from './Pressable'
import { space } from './theme'

type LabelledBar = {
  key: string
  label: string
  cents: number
  onPress?: () => void
}

type BarListProps = {
  bars: readonly LabelledBar[]
  /** What a full bar stands for. Left out, the largest amount. */
  full?: number
}

/** Who or what has cost how much, each with a bar beside the others. */
export function BarList({
  bars,
  full = Math.max(...bars.map(({ cents }) => cents)),
}: BarListProps) {
  return (
    <View style={styles.list}>
      {bars.map(({ key, label, cents, onPress }) => {
        const bar = (
          <Bar
            label={onPress ? `${label} ›` : label}
            value={cents}
            most={full}
            text={formatKes(cents)}
          />
        )
        return onPress ? (
          <Pressable
            key={key}
            role="button"
            aria-label={`${label}, ${formatKes(cents)}`}
            onPress={onPress}
            style={styles.bar}
          >
            {bar}
          </Pressable>
        ) : (
          <View key={key} style={styles.bar}>
            {bar}
          </View>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  list: { gap: space.xs },
  bar: { minHeight: 40, justifyContent: 'center' },
})
