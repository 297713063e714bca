/**
 * Nairobi's calendar. Kenya keeps UTC+3 all year, so a fixed shift is exact and needs no
 * time-zone data, which Hermes may lack.
 */

/** A moment: milliseconds since the epoch, or a date value. */
export type Instant = number | Date

/** 0 is Monday. Activities and leagues count from Sunday instead; their modules say so. */
export type Weekday = 0 | 1 | 2 | 3 | 4 | 5 | 6

/** A calendar date in Nairobi, "YYYY-MM-DD". */
export type DateText = string

export const DAY_MS = 86_400_000
export const EAT_OFFSET_MS = 3 * 3_600_000

export const msOf = (at: Instant): number => (typeof at === 'number' ? at : at.getTime())

/** A day of Nairobi's calendar, by its number since 1 January 1970. */
function calendarDay(dayNumber: number) {
  const date = new Date(dayNumber * DAY_MS)
  return {
    year: date.getUTCFullYear(),
    /** 1 to 12 */
    month: date.getUTCMonth() + 1,
    day: date.getUTCDate(),
    weekday: ((date.getUTCDay() + 6) % 7) as Weekday,
    date: date.toISOString().slice(0, 10) as DateText,
  }
}

// Slots are priced one after another, so the day asked for is mostly the day asked for last.
let lastDayNumber = 0
let lastDay = calendarDay(0)

/** What a clock and a calendar on a wall in Nairobi show at this moment. */
export function nairobi(at: Instant) {
  const shifted = msOf(at) + EAT_OFFSET_MS
  const dayNumber = Math.floor(shifted / DAY_MS)
  if (dayNumber !== lastDayNumber) {
    lastDay = calendarDay(dayNumber)
    lastDayNumber = dayNumber
  }
  const { year, month, day, weekday, date } = lastDay
  /** Minutes since midnight, whole. */
  const minute = Math.floor((shifted - dayNumber * DAY_MS) / 60_000)
  return { year, month, day, weekday, date, minute }
}

/** The last midnight in Nairobi at or before this moment. */
export const startOfDay = (at: Instant): number =>
  Math.floor((msOf(at) + EAT_OFFSET_MS) / DAY_MS) * DAY_MS - EAT_OFFSET_MS

/** Midnight in Nairobi at the start of a date: midnightOf('2027-01-02') is 2027-01-01T21:00Z. */
export const midnightOf = (date: DateText): number =>
  Date.parse(`${date}T00:00:00.000Z`) - EAT_OFFSET_MS

/** The midnight in Nairobi that starts this moment's month, or the one `monthsLater`. */
export function monthStart(at: Instant, monthsLater = 0): number {
  const { year, month } = nairobi(at)
  return Date.UTC(year, month - 1 + monthsLater, 1) - EAT_OFFSET_MS
}

/** A real date in the calendar: "2027-02-29" and "2027-2-1" are not. */
export function isCalendarDate(value: unknown): value is DateText {
  if (typeof value !== 'string' || !/^\d{4}-\d{2}-\d{2}$/.test(value)) return false
  const at = new Date(`${value}T00:00:00.000Z`)
  return !Number.isNaN(at.getTime()) && at.toISOString().slice(0, 10) === value
}

/** addDays('2027-02-27', 2) is "2027-03-01". */
export const addDays = (date: DateText, days: number): DateText =>
  nairobi(midnightOf(date) + days * DAY_MS).date
