import { StyleSheet, Text, View } from 'react-native'

import { Choices } from '@/core/ui/Choices'
import { space, type } from '@/core/ui/theme'

type ChoiceProps = { color: string }

type DayChoiceProps = ChoiceProps & {
  /** Counted from today. */
  days: readonly number[]
  value: number
  onChange: (daysAhead: number) => void
}

const inDays = (days: number) =>
  days === 1 ? 'Tomorrow' : days === 7 ? 'In a week' : `In ${days} days`

export const DayChoice = ({ days, value, onChange, color }: DayChoiceProps) => (
  <Choices
    sideways
    values={days}
    labelOf={inDays}
    selected={value}
    onPick={onChange}
    color={color}
  />
)

type TimeChoiceProps = ChoiceProps & {
  times: readonly string[]
  value: string
  onChange: (time: string) => void
  /** When that comes to be, in words. */
  meaning: string
}

export const TimeChoice = ({ times, value, onChange, color, meaning }: TimeChoiceProps) => (
  <View style={styles.time}>
    <Choices
      sideways
      values={times}
      labelOf={(time) => time}
      selected={value}
      onPick={onChange}
      color={color}
    />
    <Text style={type.bodyS}>{meaning}</Text>
  </View>
)

const styles = StyleSheet.create({
  time: { gap: space.sm },
})
