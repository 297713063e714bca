import { StyleSheet, Text, View } from 'react-native'

import { DateRow } from '@/core/ui/DateRow'
import { space, type } from '@/core/ui/theme'
import { addDays, eatDateOf, type DateText } from '@/rules'

import { HourRow, numbersFrom } from '../HourRow'

/** Two days ahead there is time for an answer, whatever the hour. */
export const FIRST_DAY = 2
const DAYS = numbersFrom(FIRST_DAY, 91)
export const HOURS = numbersFrom(6, 23)

export type When = { date: DateText; hour: number }

type WhenPickerProps = {
  now: number
  labels: { date: string; hour: string }
  when: When
  onPick: (when: When) => void
}

/** The day and the hour at which something is to begin. */
export function WhenPicker({ now, labels, when, onPick }: WhenPickerProps) {
  const today = eatDateOf(now)
  return (
    <>
      <View style={styles.row}>
        <Text style={type.label}>{labels.date}</Text>
        <DateRow
          dates={DAYS.map((days) => addDays(today, days))}
          today={today}
          selected={when.date}
          onPick={(date) => onPick({ ...when, date })}
        />
      </View>
      <View style={styles.row}>
        <Text style={type.label}>{labels.hour}</Text>
        <HourRow hours={HOURS} selected={when.hour} onPick={(hour) => onPick({ ...when, hour })} />
      </View>
    </>
  )
}

const styles = StyleSheet.create({ row: { gap: space.sm } })
