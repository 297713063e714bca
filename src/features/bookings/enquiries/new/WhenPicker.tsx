import { StyleSheet, Text, View } from 'react-native'

import { datesToChoose } from '@/core/forms/chosenTime'
import { DateRow } from '@/core/ui/DateRow'
import { space, type } from '@/core/ui/theme'
import { useToday } from '@/core/ui/useNow'
import type { DateText } from '@/rules'

import { HourRow, numbersFrom } from '../HourRow'

/** Two days ahead there is time for an answer, whatever the hour. */
const FIRST_DAY = 2
const DAYS = numbersFrom(FIRST_DAY, 91)
export const HOURS = numbersFrom(6, 23)

export type When = { date: DateText; hour: number }

type WhenPickerProps = {
  labels: { date: string; hour: string }
  when: When
  onPick: (when: When) => void
}

/** The day and the hour at which something is to begin. */
export function WhenPicker({ labels, when, onPick }: WhenPickerProps) {
  const today = useToday()
  return (
    <>
      <View style={styles.row}>
        <Text style={type.label}>{labels.date}</Text>
        <DateRow
          dates={datesToChoose(today, DAYS, when.date)}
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
