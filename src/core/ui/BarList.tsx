import { StyleSheet, Text, View } from 'react-native'

import { formatKes } from '@/rules'

import { Meter } from './Meter'
import { Pressable } from './Pressable'
import { colors, space, type } from './theme'

export type LabelledBar = {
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
        const amount = formatKes(cents)
        const bar = (
          <>
            <View style={styles.line}>
              <Text numberOfLines={1} style={styles.label}>
                {onPress ? `${label} ›` : label}
              </Text>
              <Text style={type.label}>{amount}</Text>
            </View>
            <Meter
              value={cents}
              of={full}
              color={colors.forestLight}
              ground={colors.page}
              height={8}
            />
          </>
        )
        return onPress ? (
          <Pressable
            key={key}
            accessibilityRole="button"
            accessibilityLabel={`${label}, ${amount}`}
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
  bar: { gap: 4, minHeight: 40, justifyContent: 'center' },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: space.md },
  label: { ...type.bodyS, flex: 1, color: colors.ink },
})
