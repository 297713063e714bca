/** Pitches and courts that can still be played on today. */
import { freeSpots, type BookedWindow } from './capacity'
import type { ListingCategory } from './categories'
import { DAY_MS, msOf, startOfDay, type Instant } from './internal/calendar'
import { openIntervals, type Interval, type OpeningHours } from './openingHours'
import { HOUR_MS, MINUTE_MS } from './time'

export const FREE_TONIGHT_CATEGORIES: readonly ListingCategory[] = ['sports_pitch', 'sports_court']
export const FREE_TONIGHT_HORIZON_MS = 8 * HOUR_MS
/** The most results shown. */
export const FREE_TONIGHT_MAX = 12

const HALF_HOUR_MS = 30 * MINUTE_MS
const nextHalfHour = (ms: number): number => Math.ceil(ms / HALF_HOUR_MS) * HALF_HOUR_MS

/** From the first half hour that can be booked, for eight hours or until midnight. */
export function freeTonightWindow(now: Instant, noticeHours: number): { from: number; to: number } {
  const nextMidnight = startOfDay(now) + DAY_MS
  return {
    from: nextHalfHour(msOf(now) + noticeHours * HOUR_MS),
    to: Math.min(msOf(now) + FREE_TONIGHT_HORIZON_MS, nextMidnight),
  }
}

export interface FreeSlotsRequest {
  hours: OpeningHours | null
  from: Instant
  to: Instant
  /** Of one booking. */
  lengthMs: number
  capacity: number
  busy: readonly BookedWindow[]
}

/** Every half hour at which a booking of this length can start, in milliseconds. */
export function freeSlotStarts(request: FreeSlotsRequest): number[] {
  const { hours, from, to, lengthMs, capacity, busy } = request
  const fits = (start: number) => freeSpots(capacity, busy, start, start + lengthMs) >= 1
  return openIntervals(hours, from, to).flatMap((open) => halfHours(open, lengthMs).filter(fits))
}

/** The half hours of an interval that leave time for one booking before its end. */
function halfHours({ start, end }: Interval, lengthMs: number): number[] {
  const starts: number[] = []
  for (let at = nextHalfHour(start); at + lengthMs <= end; at += HALF_HOUR_MS) starts.push(at)
  return starts
}
