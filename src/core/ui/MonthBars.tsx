import { View } from 'react-native'

import { shortMonth, type MonthKey } from '@/core/months'
import { formatKes } from '@/rules'

import { Columns } from './Columns'

type MonthBarsProps = {
  /** What a screen reader says before the amounts: "Spend by month". */
  label: string
  /** The oldest first. */
  months: readonly { month: MonthKey; spentCents: number }[]
}

/** What was spent in each month. The current one, at the end, stands out. */
export function MonthBars({ label, months }: MonthBarsProps) {
  const columns = months.map(({ month, spentCents }) => ({
    key: month,
    label: shortMonth(month),
    value: spentCents,
    // A month without any is told from one that is missing.
    least: 2,
    told: `${shortMonth(month)} ${formatKes(spentCents)}`,
  }))
  const told = columns.map((column) => column.told).join(', ')
  return (
    <View accessible role="img" aria-label={`${label}: ${told}`}>
      <Columns columns={columns} chosen={columns.length - 1} />
    </View>
  )
}
