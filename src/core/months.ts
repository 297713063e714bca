import { serverNow } from '@/core/api/serverClock'
import { inNairobi, twoDigits, type Instant } from '@/core/format/dates'

/** A month of Nairobi's calendar, as statements name it: "2027-01". */
export type MonthKey = string

/** This month and those before it, the latest first. */
export function latestMonths(count: number, now: Instant = serverNow()): MonthKey[] {
  const today = inNairobi(now)
  return Array.from({ length: count }, (_, back) => {
    const first = new Date(Date.UTC(today.getUTCFullYear(), today.getUTCMonth() - back, 1))
    return `${first.getUTCFullYear()}-${twoDigits(first.getUTCMonth() + 1)}`
  })
}

const LONG = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
]

const nameOf = (month: MonthKey) => LONG[Number(month.slice(5, 7)) - 1] ?? month

/** "Jan" */
export const shortMonth = (month: MonthKey) => nameOf(month).slice(0, 3)

/** "January 2027" */
export const longMonth = (month: MonthKey) => `${nameOf(month)} ${month.slice(0, 4)}`
