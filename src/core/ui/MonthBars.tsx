import { StyleSheet, Text, View } from 'react-native'

import { shortMonth, type MonthKey } from '@/core/months'
import { formatKes } from '@/rules'

import { colors, type } from './theme'

const HEIGHT = 110
const SHORTEST = 2

type MonthBarsProps = {
  /** What a screen reader says before the amounts: "Spend by month". */
  label: string
  /** The oldest first. */
  months: readonly { month: MonthKey; spentCents: number }[]
}

/** What was spent in each month. The current one, at the end, stands out. */
export function MonthBars({ label, months }: MonthBarsProps) {
  const most = Math.max(1, ...months.map(({ spentCents }) => spentCents))
  const told = months.map(
    ({ month, spentCents }) => `${shortMonth(month)} ${formatKes(spentCents)}`,
  )
  return (
    <View accessible accessibilityRole="image" accessibilityLabel={`${label}: ${told.join(', ')}`}>
      <View style={styles.plot}>
        {months.map(({ month, spentCents }, index) => (
          <View key={month} style={styles.column}>
            <View
              style={[
                styles.bar,
                index === months.length - 1 && styles.current,
                { height: Math.max(SHORTEST, (spentCents / most) * HEIGHT) },
              ]}
            />
          </View>
        ))}
      </View>
      <View style={styles.names}>
        {months.map(({ month }) => (
          <Text key={month} numberOfLines={1} style={[type.tiny, styles.name]}>
            {shortMonth(month)}
          </Text>
        ))}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  plot: {
    height: HEIGHT,
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 6,
    borderBottomWidth: 1,
    borderBottomColor: colors.border,
  },
  column: { flex: 1, alignItems: 'center' },
  bar: { width: '70%', borderRadius: 2, backgroundColor: colors.forestLight },
  current: { backgroundColor: colors.forest },
  names: { flexDirection: 'row', gap: 6, paddingTop: 4 },
  name: { flex: 1, textAlign: 'center' },
})
