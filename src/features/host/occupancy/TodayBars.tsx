import { StyleSheet, Text, View } from 'react-native'

import type { HourShare } from '@/core/api/records/figures'
import { colors, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { eatSlot, OPEN_HOURS } from '@/rules'

import { percent } from './share'

const HEIGHT = 48
const SHORTEST = 3

/** How full each hour of today is. The one that it is now stands out. */
export function TodayBars({ today }: { today: readonly HourShare[] }) {
  const { hour: thisHour } = eatSlot(useNow(60_000))
  const colorOf = ({ hour, pct }: HourShare) => {
    if (hour === thisHour) return colors.forest
    return pct > 0 ? colors.success : colors.border
  }
  return (
    <View style={styles.chart}>
      <Text style={type.caption}>Today by hour</Text>
      <View style={styles.bars}>
        {today
          .filter(({ hour }) => hour >= OPEN_HOURS.from && hour < OPEN_HOURS.to)
          .map((entry) => (
            <View
              key={entry.hour}
              accessible
              aria-label={`${entry.hour}:00 ${percent(entry.pct)} booked`}
              style={[
                styles.bar,
                {
                  height: Math.max(SHORTEST, entry.pct * HEIGHT),
                  backgroundColor: colorOf(entry),
                },
              ]}
            />
          ))}
      </View>
      <View style={styles.hours}>
        {['6am', '10am', '2pm', '6pm', '10pm'].map((label) => (
          <Text key={label} style={type.tiny}>
            {label}
          </Text>
        ))}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  chart: { gap: 4 },
  bars: { height: HEIGHT, flexDirection: 'row', alignItems: 'flex-end', gap: 2 },
  bar: { flex: 1, borderRadius: 2 },
  hours: { flexDirection: 'row', justifyContent: 'space-between' },
})
