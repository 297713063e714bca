import { DAY_MS, nairobi, startOfDay, type Instant } from './calendar'

/** Activities and leagues number the days of a week from Sunday: 0 is Sunday, 6 Saturday. */
export type DayFromSunday = 0 | 1 | 2 | 3 | 4 | 5 | 6

const TIME_OF_DAY = /^([01]\d|2[0-3]):([0-5]\d)$/

export const isTimeOfDay = (text: string): boolean => TIME_OF_DAY.test(text)

/** How far into its day "18:30" lies, in ms. Not a number when the text is no time of day. */
function sinceMidnightMs(time: string): number {
  const [, hours, minutes] = TIME_OF_DAY.exec(time) ?? []
  return (Number(hours) * 60 + Number(minutes)) * 60_000
}

/**
 * One moment a day, at `time` in Nairobi, starting on the date of `from` (so the first may
 * already be over), each with its weekday.
 */
export function dailyAt(time: string, from: Instant, days: number) {
  const first = startOfDay(from) + sinceMidnightMs(time)
  const firstWeekday = nairobi(from).weekday + 1
  return Array.from({ length: days }, (_, day) => ({
    at: first + day * DAY_MS,
    weekday: ((firstWeekday + day) % 7) as DayFromSunday,
  }))
}
