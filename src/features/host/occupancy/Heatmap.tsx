import { ScrollView, StyleSheet, Text, View } from 'react-native'

import { space, type } from '@/core/ui/theme'
import { DOW_LABEL, OPEN_HOURS, type OccupancyCell } from '@/rules'

import { percent, shade } from './share'

const HOURS = Array.from(
  { length: OPEN_HOURS.to - OPEN_HOURS.from },
  (_, index) => OPEN_HOURS.from + index,
)

/** "6a", "12p"; only every third hour has room for its name. */
const hourName = (hour: number) =>
  hour % 3 === 0 ? `${hour % 12 || 12}${hour < 12 ? 'a' : 'p'}` : ''

/** How full the hours of a week were, from Monday down to Sunday. */
export const Heatmap = ({ cells }: { cells: readonly Pick<OccupancyCell, 'pct'>[] }) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
    style={styles.strip}
    contentContainerStyle={styles.inset}
  >
    <View>
      {['', ...DOW_LABEL].map((day) => (
        <View key={day} style={styles.name}>
          <Text style={type.tiny}>{day}</Text>
        </View>
      ))}
    </View>
    <View>
      <View style={styles.row}>
        {HOURS.map((hour) => (
          <View key={hour} style={styles.cell}>
            <Text style={styles.hour}>{hourName(hour)}</Text>
          </View>
        ))}
      </View>
      {DOW_LABEL.map((day, dow) => (
        <View key={day} style={styles.row}>
          {HOURS.map((hour) => {
            const share = cells[dow * 24 + hour]?.pct ?? 0
            return (
              <View
                key={hour}
                accessible
                aria-label={`${day} ${hour}:00 ${percent(share)} booked`}
                style={[styles.cell, { backgroundColor: shade(share) }]}
              />
            )
          })}
        </View>
      ))}
    </View>
  </ScrollView>
)

const styles = StyleSheet.create({
  // Out to the edge of its card: on a narrow phone, a cell cut in half says that there are more.
  strip: { marginRight: -space.lg },
  inset: { gap: space.sm, paddingRight: space.lg },
  // As high as a row, however large its letters are.
  name: { height: 19, justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 3, height: 19 },
  cell: { width: 16, height: 16, borderRadius: 4 },
  // Names are wider than their hours.
  hour: { ...type.tiny, width: 32 },
})
