import { formatTime } from '@/core/format'
import { ChipRow } from '@/core/ui/ChipRow'
import { addDays, eatDateAt, eatDateOf, type DateText } from '@/rules'

/** This hour of a date in Nairobi. */
export const momentOf = (date: DateText, hour: number) => new Date(eatDateAt(date, hour * 60))

/** A form that was kept for some days may ask for one that can't be had any more. */
export function stillAhead<Time extends { date: DateText }>(
  time: Time,
  now: number,
  daysAhead: number,
): Time {
  const first = addDays(eatDateOf(now), daysAhead)
  return time.date < first ? { ...time, date: first } : time
}

/** From the first number to the last, both included. */
export const numbersFrom = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => first + index)

type HourRowProps = {
  hours: readonly number[]
  selected: number
  onPick: (hour: number) => void
}

/** The hours of a day at which something can begin. */
export const HourRow = ({ hours, ...row }: HourRowProps) => (
  <ChipRow
    values={hours}
    labelOf={(hour) => formatTime(momentOf('2027-01-01', hour))}
    width={76}
    {...row}
  />
)
