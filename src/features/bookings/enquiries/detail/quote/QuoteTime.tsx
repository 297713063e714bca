import { StyleSheet, View } from 'react-native'

import type { Enquiry } from '@/core/api/records/enquiry'
import { formatDate, rangeText } from '@/core/format/dates'
import { Choices } from '@/core/ui/Choices'
import { DateRow } from '@/core/ui/DateRow'
import { ErrorText } from '@/core/ui/ErrorText'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { useToday } from '@/core/ui/useNow'
import { addDays } from '@/rules'

import { HourRow, numbersFrom } from '../../HourRow'
import { spanOf, type OtherTime, type QuoteDraft } from './quoteDraft'

const DAYS = numbersFrom(1, 60)
const HOURS = numbersFrom(6, 22)
const LENGTHS = [2, 3, 4, 5, 6, 8, 10, 12]

type QuoteTimeProps = {
  e: Enquiry
  draft: QuoteDraft
  onChange: (changes: Pick<QuoteDraft, 'isOtherTime'> | Pick<QuoteDraft, 'time'>) => void
}

/** Whether the quote is for the time that was asked for, or for which other one. */
export function QuoteTime({ e, draft: { isOtherTime, time }, onChange }: QuoteTimeProps) {
  const why = e.availability?.requested
  return (
    <View style={styles.time}>
      {why ? (
        <ErrorText>
          {`${why === 'SLOT_BLOCKED' ? 'You blocked the requested time.' : 'The requested time is already booked.'} Propose another time.`}
        </ErrorText>
      ) : null}
      <Choices
        values={[false, true]}
        labelOf={(other) =>
          other ? 'Propose another time' : `As requested · ${formatDate(e.startDatetime)}`
        }
        isOff={(other) => !other && Boolean(why)}
        selected={isOtherTime}
        onPick={(other) => onChange({ isOtherTime: other })}
      />
      {isOtherTime ? (
        <OtherTimePicker time={time} onPick={(next) => onChange({ time: next })} />
      ) : null}
    </View>
  )
}

type OtherTimePickerProps = { time: OtherTime; onPick: (time: OtherTime) => void }

function OtherTimePicker({ time, onPick }: OtherTimePickerProps) {
  const today = useToday()
  const { start, end } = spanOf(time)
  return (
    <>
      <DateRow
        dates={DAYS.map((days) => addDays(today, days))}
        today={today}
        selected={time.date}
        onPick={(date) => onPick({ ...time, date })}
      />
      <HourRow hours={HOURS} selected={time.hour} onPick={(hour) => onPick({ ...time, hour })} />
      <Choices
        values={LENGTHS}
        labelOf={(hours) => `${hours} hrs`}
        selected={time.hours}
        onPick={(hours) => onPick({ ...time, hours })}
      />
      <Prose style={type.label}>{`Proposed: ${rangeText(start, end)}`}</Prose>
    </>
  )
}

const styles = StyleSheet.create({
  time: { gap: space.md },
})
