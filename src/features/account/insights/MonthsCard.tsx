import { useState } from 'react'

import type { PersonalInsights } from '@/core/api/records/figures'
import { longMonth, shortMonth } from '@/core/months'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { Columns } from '@/core/ui/Columns'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'

import { METRIC_LABEL, METRICS, monthText, valueOf, valueText, type Metric } from './insightsText'
import { styles } from './styles'

/** From so many months on, only the first letter of each has room. */
const MANY_MONTHS = 12
const LEAST_PERCENT = 4

type MonthsCardProps = Pick<PersonalInsights, 'series' | 'earns'> & {
  metric: Metric
  onMetric: (metric: Metric) => void
}

/** Month by month, with one of them told in words. */
export function MonthsCard({ series, earns, metric, onMetric }: MonthsCardProps) {
  const [picked, setPicked] = useState(series.length - 1)
  const month = series[picked]
  return (
    <Card style={styles.card}>
      <Heading>By month</Heading>
      <Choices
        values={METRICS.filter((one) => one !== 'earned' || earns)}
        labelOf={(one) => METRIC_LABEL[one]}
        selected={metric}
        onPick={onMetric}
      />
      {month ? (
        <Prose style={type.label}>
          {longMonth(month.month)} · {monthText(month, metric)}
        </Prose>
      ) : null}
      <Columns
        columns={series.map((one) => ({
          key: one.month,
          label: shortMonth(one.month).slice(0, series.length >= MANY_MONTHS ? 1 : 3),
          value: valueOf(one, metric),
          least: valueOf(one, metric) > 0 ? LEAST_PERCENT : 0,
          told: `${longMonth(one.month)}: ${valueText(one, metric)}`,
        }))}
        chosen={picked}
        onPick={setPicked}
      />
    </Card>
  )
}
