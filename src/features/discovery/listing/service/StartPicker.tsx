import { Text } from 'react-native'

import { formatTime } from '@/core/format'
import { Choices } from '@/core/ui/Choices'
import { DateRow } from '@/core/ui/DateRow'
import { LoadState } from '@/core/ui/LoadState'
import { type } from '@/core/ui/theme'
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
          <Choices
            values={times}
            labelOf={formatTime}
            selected={start ?? undefined}
            onPick={pickStart}
          />
        )}
      </LoadState>
    </>
  )
}
