import { DAY_MS, msOf, nairobi, startOfDay, type Instant, type Weekday } from './internal/calendar'
import { isPartOfDay, isRecord } from './internal/validation'
import { MINUTE_MS } from './time'

/**
 * A week of opening hours. Key 0 is Monday; a day holds [open, close] in minutes since midnight,
 * or null when the place stays shut. A night club closes at 1440 and opens again at 0.
 */
export type OpeningHours = Readonly<Record<Weekday, readonly [open: number, close: number] | null>>

/** A stretch of time in milliseconds; its end is the first moment outside. */
export interface Interval {
  start: number
  end: number
}

export const overlap = (one: Interval, other: Interval): boolean =>
  one.start < other.end && one.end > other.start

const WEEKDAYS = ['0', '1', '2', '3', '4', '5', '6']

export function validateOpeningHours(hours: unknown): 'HOURS_INVALID' | null {
  const valid =
    isRecord(hours) &&
    Object.keys(hours).length === WEEKDAYS.length &&
    WEEKDAYS.every((weekday) => isHoursOfDay(hours[weekday]))
  return valid ? null : 'HOURS_INVALID'
}

const isHoursOfDay = (day: unknown): boolean =>
  day === null || (Array.isArray(day) && day.length === 2 && isPartOfDay(day[0], day[1]))

/** When the place is open between two moments. Without opening hours it never closes. */
export function openIntervals(
  hours: OpeningHours | null,
  start: Instant,
  end: Instant,
): Interval[] {
  const from = msOf(start)
  const to = msOf(end)
  if (!hours) return [{ start: from, end: to }]

  const intervals: Interval[] = []
  for (let midnight = startOfDay(from); midnight < to; midnight += DAY_MS) {
    const day = hours[nairobi(midnight).weekday]
    if (!day) continue
    const opens = Math.max(from, midnight + day[0] * MINUTE_MS)
    const closes = Math.min(to, midnight + day[1] * MINUTE_MS)
    if (opens >= closes) continue

    const previous = intervals[intervals.length - 1]
    const openSinceYesterday = previous?.end === opens
    if (openSinceYesterday) previous.end = closes
    else intervals.push({ start: opens, end: closes })
  }
  return intervals
}

export function closedIntervals(
  hours: OpeningHours | null,
  start: Instant,
  end: Instant,
): Interval[] {
  const closed: Interval[] = []
  let closedSince = msOf(start)
  for (const open of openIntervals(hours, start, end)) {
    if (closedSince < open.start) closed.push({ start: closedSince, end: open.start })
    closedSince = open.end
  }
  if (closedSince < msOf(end)) closed.push({ start: closedSince, end: msOf(end) })
  return closed
}

/** Whether a booking of this time fits without a break. */
export function isOpenThrough(hours: OpeningHours | null, start: Instant, end: Instant): boolean {
  if (!hours) return true
  const [first] = openIntervals(hours, start, end)
  return first?.start === msOf(start) && first.end === msOf(end)
}

/** Whether someone can come by at this moment. The closing minute counts: a car is back in time. */
export function isOpenAt(hours: OpeningHours | null, at: Instant): boolean {
  if (!hours) return true
  const { weekday, minute } = nairobi(at)
  const day = hours[weekday]
  return !!day && day[0] <= minute && minute <= day[1]
}
