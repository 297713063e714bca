import { Text } from 'react-native'

import { formatTime } from '@/core/format/dates'
import { Choices } from '@/core/ui/Choices'
import { DateRow } from '@/core/ui/DateRow'
import { Heading } from '@/core/ui/Heading'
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
      <Heading size="h2">When</Heading>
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
