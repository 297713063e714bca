import { StyleSheet, View } from 'react-native'

import { ChipRow } from '@/core/ui/ChipRow'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'

type DayChoiceProps = {
  /** Counted from today. */
  days: readonly number[]
  value: number
  onChange: (daysAhead: number) => void
  color: string
}

const inDays = (days: number) =>
  days === 1 ? 'Tomorrow' : days === 7 ? 'In a week' : `In ${days} days`

export const DayChoice = ({ days, value, onChange, color }: DayChoiceProps) => (
  <ChipRow
    values={days}
    labelOf={inDays}
    // "In 30 days"
    width={106}
    selected={value}
    onPick={onChange}
    color={color}
  />
)

type TimeChoiceProps = {
  times: readonly string[]
  value: string
  onChange: (time: string) => void
  color: string
  /** When that comes to be, in words. */
  meaning: string
}

export const TimeChoice = ({ times, value, onChange, color, meaning }: TimeChoiceProps) => (
  <View style={styles.time}>
    <ChipRow
      values={times}
      labelOf={(time) => time}
      width={84}
      selected={value}
      onPick={onChange}
      color={color}
    />
    <Prose style={type.bodyS}>{meaning}</Prose>
  </View>
)

const styles = StyleSheet.create({
  time: { gap: space.sm },
})
