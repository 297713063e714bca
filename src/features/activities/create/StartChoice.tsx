import { StyleSheet, View } from 'react-native'

import { datesToChoose } from '@/core/forms/chosenTime'
import { ChipRow } from '@/core/ui/ChipRow'
import { ErrorText } from '@/core/ui/ErrorText'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { useToday } from '@/core/ui/useNow'
import { nightsBetween, type DateText } from '@/rules'

type DayChoiceProps = {
  /** Those on offer, counted from today. */
  days: readonly number[]
  value: DateText
  onChange: (date: DateText) => void
  color: string
}

function inDays(days: number): string {
  if (days === 0) return 'Today'
  if (days === 1) return 'Tomorrow'
  return days === 7 ? 'In a week' : `In ${days} days`
}

export function DayChoice({ days, value, onChange, color }: DayChoiceProps) {
  const today = useToday()
  return (
    <ChipRow
      values={datesToChoose(today, days, value)}
      labelOf={(date) => inDays(nightsBetween(today, date))}
      // "In 30 days"
      width={106}
      selected={value}
      onPick={onChange}
      color={color}
    />
  )
}

type TimeChoiceProps = {
  times: readonly string[]
  value: string
  onChange: (time: string) => void
  color: string
  /** When that comes to be, in words. */
  meaning: string
  /** Why it can't be then. */
  problem?: string
}

export const TimeChoice = ({
  times,
  value,
  onChange,
  color,
  meaning,
  problem,
}: TimeChoiceProps) => (
  <View style={styles.time}>
    <ChipRow
      values={times}
      labelOf={(time) => time}
      width={84}
      selected={value}
      onPick={onChange}
      color={color}
    />
    {problem ? <ErrorText>{problem}</ErrorText> : <Prose style={type.bodyS}>{meaning}</Prose>}
  </View>
)

const styles = StyleSheet.create({
  time: { gap: space.sm },
})
