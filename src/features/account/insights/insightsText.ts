import type { PersonalInsights, TimeOfDay } from '@/core/api/records/figures'
import { shortMonth, type MonthKey } from '@/core/months'
import { formatKes } from '@/rules'

export const METRICS = ['spent', 'count', 'earned'] as const
export type Metric = (typeof METRICS)[number]

export const METRIC_LABEL: Record<Metric, string> = {
  spent: 'Spent',
  count: 'Activities',
  earned: 'Earned',
}

type Month = PersonalInsights['series'][number]

export const valueOf = ({ spentCents, count, earnedCents }: Month, metric: Metric) =>
  ({ spent: spentCents, count, earned: earnedCents })[metric]

export const activities = (count: number) => `${count} ${count === 1 ? 'activity' : 'activities'}`

export const valueText = (month: Month, metric: Metric) =>
  metric === 'count' ? activities(month.count) : formatKes(valueOf(month, metric))

/** The value, and beside it what the chart doesn't show of the month. */
export function monthText(month: Month, metric: Metric) {
  const value = valueText(month, metric)
  if (metric !== 'count') return `${value} · ${activities(month.count)}`
  return month.spentCents === 0 ? value : `${value} · ${formatKes(month.spentCents)}`
}

/** "▲ 25% vs Dec"; nothing where there is nothing to compare with. */
export function change(current: number, previous?: number | null, month?: MonthKey) {
  if (previous == null || !month) return undefined
  const name = shortMonth(month)
  if (previous === 0) return current === 0 ? `Same as ${name}` : `New this month (none in ${name})`
  const percent = Math.round(((current - previous) / previous) * 100)
  if (percent === 0) return `Same as ${name}`
  return `${percent > 0 ? '▲' : '▼'} ${Math.abs(percent)}% vs ${name}`
}

/** Monday first. */
export const DAYS = [
  'Mondays',
  'Tuesdays',
  'Wednesdays',
  'Thursdays',
  'Fridays',
  'Saturdays',
  'Sundays',
]

export const TIMES: readonly { key: TimeOfDay; label: string; hint: string }[] = [
  { key: 'morning', label: 'Morning', hint: '5 am – noon' },
  { key: 'afternoon', label: 'Afternoon', hint: 'noon – 5 pm' },
  { key: 'evening', label: 'Evening', hint: '5 – 9 pm' },
  { key: 'night', label: 'Night', hint: '9 pm – 5 am' },
]

/** Where the largest number stands; the first of equals. */
export const indexOfMost = (counts: readonly number[]) => counts.indexOf(Math.max(...counts))

export function weekText({ weekday, weekend }: PersonalInsights['weekdays']) {
  const percent = Math.round((weekend / (weekday + weekend)) * 100)
  const text =
    percent >= 50
      ? `Mostly a weekend person — ${percent}% of your outings are on Saturday or Sunday.`
      : `Mostly weekdays — ${100 - percent}% of your outings are Monday to Friday.`
  return { percent, text }
}
