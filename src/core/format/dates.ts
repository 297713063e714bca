import { serverNow } from '@/core/api/serverClock'
import { eatDateAt, HOUR_MS, minuteLabel, type DateText } from '@/rules'

export type Instant = string | number | Date

/** Kenya keeps UTC+3 all year, so the phone needs no time-zone data, which it may lack. */
const NAIROBI_OFFSET_MS = 3 * HOUR_MS

/** By number, counted from Sunday (0) as activities and leagues do. */
export const DAY_SHORT = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'] as const
export const WEEKDAYS = 'Sunday Monday Tuesday Wednesday Thursday Friday Saturday'.split(' ')
export const MONTHS = 'Jan Feb Mar Apr May Jun Jul Aug Sept Oct Nov Dec'.split(' ')

/** A date whose UTC fields read what a clock in Nairobi shows. */
export const inNairobi = (at: Instant) => new Date(new Date(at).getTime() + NAIROBI_OFFSET_MS)

const dayOfMonth = (date: Date) => `${date.getUTCDate()} ${MONTHS[date.getUTCMonth()]}`

/** "3 Feb", in Nairobi. */
export const shortDate = (at: Instant) => dayOfMonth(inNairobi(at))

/** "Mon, 3 Feb", in Nairobi. */
export function formatDate(at: Instant): string {
  const date = inNairobi(at)
  return `${DAY_SHORT[date.getUTCDay()]}, ${dayOfMonth(date)}`
}

/** "Monday", in Nairobi. */
export const weekdayOf = (at: Instant) => WEEKDAYS[inNairobi(at).getUTCDay()] ?? ''

/** "Monday, 3 Feb", in Nairobi. */
export const longDate = (at: Instant) => `${weekdayOf(at)}, ${dayOfMonth(inNairobi(at))}`

/** "Feb 2027", in Nairobi. */
export function monthText(at: Instant): string {
  const date = inNairobi(at)
  return `${MONTHS[date.getUTCMonth()]} ${date.getUTCFullYear()}`
}

/** "05", for clocks and dates. */
export const twoDigits = (value: number) => String(value).padStart(2, '0')

/** "09:05", in Nairobi. */
export function formatTime(at: Instant): string {
  const date = inNairobi(at)
  return `${twoDigits(date.getUTCHours())}:${twoDigits(date.getUTCMinutes())}`
}

/** "Mon, 3 Feb · 09:05", in Nairobi. */
export const whenText = (at: Instant) => `${formatDate(at)} · ${formatTime(at)}`

/** "Mon, 3 Feb, 09:05": within a sentence. */
export const dateAndTime = (at: Instant) => `${formatDate(at)}, ${formatTime(at)}`

/** "19:00", or "Sun, 3 Jan 19:00" of what began on another day. */
export function endText(start: Instant, end: Instant): string {
  const day = formatDate(end)
  return day === formatDate(start) ? formatTime(end) : `${day} ${formatTime(end)}`
}

/** "18:00 – 19:00", or "09:00 – Sun, 3 Jan 09:00". */
export const hoursText = (start: Instant, end: Instant) =>
  `${formatTime(start)} – ${endText(start, end)}`

/** "Sat, 2 Jan · 18:00 – 19:00", or "Sat, 2 Jan · 09:00 – Sun, 3 Jan 09:00". */
export const rangeText = (start: Instant, end: Instant) =>
  `${formatDate(start)} · ${hoursText(start, end)}`

/** "Mon, 3 Feb" of a date in Nairobi, "2027-02-03". */
export const dayLabel = (date: DateText) => formatDate(`${date}T12:00:00+03:00`)

/** A minute of the day: "9:00", "18:30". */
export const timeOfDay = (minutes: number) =>
  `${Math.floor(minutes / 60)}:${twoDigits(minutes % 60)}`

/** Where a day's opening or a price ends or begins: "6pm", "7:30am", "midnight" at the end of it. */
export const shortClock = (minutes: number) =>
  minutes === 1440 ? 'midnight' : minuteLabel(minutes)

/** How long ago: "now", "5m", "3h", "6d", then the date. */
export function timeAgo(at: Instant, now: Instant = serverNow()): string {
  const seconds = Math.round((new Date(now).getTime() - new Date(at).getTime()) / 1000)
  const minutes = Math.floor(seconds / 60)
  const hours = Math.floor(minutes / 60)
  const days = Math.floor(hours / 24)
  if (minutes < 1) return 'now'
  if (hours < 1) return `${minutes}m`
  if (days < 1) return `${hours}h`
  return days < 7 ? `${days}d` : formatDate(at)
}

/** The moment at which it is `hour` o’clock in Nairobi, so many days after today there. */
export function eatSlot(dayOffset: number, hour: number, now: Instant = serverNow()): Date {
  const midnight = inNairobi(now).setUTCHours(0, 0, 0, 0) - NAIROBI_OFFSET_MS
  return new Date(midnight + (dayOffset * 24 + hour) * HOUR_MS)
}

/** This hour of a date in Nairobi. */
export const momentOf = (date: DateText, hour: number) => new Date(eatDateAt(date, hour * 60))

/** "9:05", and "72:00" for more than an hour. */
export function countdown(ms: number): string {
  const seconds = Math.floor(ms / 1000)
  return `${Math.floor(seconds / 60)}:${twoDigits(seconds % 60)}`
}
