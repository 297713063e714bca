import { formatTime, momentOf } from '@/core/format/dates'
import { ChipRow } from '@/core/ui/ChipRow'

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
