import { StyleSheet, Text, View } from 'react-native'

import { formatTime } from '@/core/format'
import { Chip } from '@/core/ui/Chip'
import { DateRow } from '@/core/ui/DateRow'
import { LoadState } from '@/core/ui/LoadState'
import { space, type } from '@/core/ui/theme'
import { stayNights } from '@/rules'

import type { ServiceChoice } from './useServiceChoice'

const DAYS_ON_OFFER = 21

/** Chooses the day and the start of an appointment. */
export function StartPicker({ choice }: { choice: ServiceChoice }) {
  const { today, date, starts, start, pickDate, pickStart } = choice
  return (
    <>
      <Text accessibilityRole="header" style={type.h2}>
        When
      </Text>
      <DateRow
        dates={stayNights(today, DAYS_ON_OFFER)}
        today={today}
        selected={date}
        onPick={pickDate}
      />
      <LoadState
        query={starts}
        empty={<Text style={type.bodyS}>No free times that day — try another.</Text>}
      >
        {(times) => (
          <View style={styles.times}>
            {times.map((time) => (
              <Chip
                key={time}
                label={formatTime(time)}
                selected={time === start}
                onPress={() => pickStart(time)}
              />
            ))}
          </View>
        )}
      </LoadState>
    </>
  )
}

const styles = StyleSheet.create({
  times: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
})
