import { dayLabel } from '@/core/format/dates'
import type { DateText } from '@/rules'

import { ChipRow } from './ChipRow'

type DateRowProps = {
  dates: readonly DateText[]
  /** Has a name of its own, as `tomorrow` has where it is given. */
  today: DateText
  tomorrow?: DateText
  selected: DateText | null
  /** Where the row opens when none is selected yet. */
  opensAt?: DateText
  /** Those that can't be chosen. */
  off?: ReadonlySet<DateText>
  /** Those on which something is on: they have a green edge, and end in a dot. */
  marked?: ReadonlySet<DateText>
  onPick: (date: DateText) => void
}

/** Weeks or months of dates side by side. */
export const DateRow = ({ dates, today, tomorrow, marked, ...row }: DateRowProps) => {
  const nameOf = (date: DateText) =>
    date === today ? 'Today' : date === tomorrow ? 'Tomorrow' : dayLabel(date)
  return (
    <ChipRow
      values={dates}
      labelOf={(date) => (marked?.has(date) ? `${nameOf(date)} •` : nameOf(date))}
      // "Wed, 30 Sept •"
      width={marked ? 122 : 112}
      marked={marked}
      {...row}
    />
  )
}
