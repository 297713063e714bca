import type { BookedWindow, Listing } from '@/core/api/records/listing'
import { eatSlot } from '@/core/format/dates'
import {
  DAY_MS,
  freeSpots,
  groupOf,
  HOUR_MS,
  isOpenAt,
  isOpenThrough,
  isSharedCategory,
  MAX_SPOTS_PER_BOOKING,
  MINUTE_MS,
  type BookedWindow as TakenTime,
  type Interval,
  type OpeningHours,
} from '@/rules'

import { adjustmentOf } from './offers'

/*
 * What can be booked at a place by the hour or by the day, and when. Every instant is in
 * milliseconds. The server checks again before anything is held.
 */

const QUARTER_MS = 15 * MINUTE_MS
/** Somebody who books the next quarter hour needs a moment to do so. */
const LEAD_MS = MINUTE_MS

const DAYS_AHEAD = 7
const FIRST_HOUR = 6
const LAST_HOUR = 22
const CAR_PICK_UP_HOUR = 9
export const MAX_CAR_DAYS = 14
const DEFAULT_NOTICE_MIN = 120

const LENGTHS = [1, 2, 3, 4, 5, 6, 8]
/** Where a long booking ends up at the price of a day. */
const LENGTHS_UP_TO_A_DAY = [1, 2, 3, 4, 6, 8, 10, 12]

/** All that decides on a place's times, made ready once for each reply of the server. */
export type Timetable = {
  listing: Listing
  isCar: boolean
  /** Several renters at the same time. */
  isShared: boolean
  capacity: number
  maxSpots: number
  noticeMin: number
  hours: OpeningHours | null
  taken: TakenTime[]
  /** In hours. */
  lengths: readonly number[]
}

export function timetableOf(listing: Listing, booked: readonly BookedWindow[]): Timetable {
  const { category, pricePerDay, minimumHours = 1 } = listing
  const capacity = listing.capacity ?? 1
  const isShared = capacity > 1 && isSharedCategory(category)
  const isCar = groupOf(category) === 'car'
  return {
    listing,
    isCar,
    isShared,
    capacity,
    maxSpots: Math.min(capacity, MAX_SPOTS_PER_BOOKING),
    noticeMin: listing.noticeMinutes ?? DEFAULT_NOTICE_MIN,
    hours: listing.openingHours ?? null,
    taken: booked.map(({ start, end, spots, full }) => ({
      start: Date.parse(start),
      end: Date.parse(end),
      spots: full || !isShared ? capacity : (spots ?? 1),
    })),
    lengths: (isCar || pricePerDay ? LENGTHS_UP_TO_A_DAY : LENGTHS).filter(
      (hours) => hours >= minimumHours,
    ),
  }
}

/** What somebody has chosen so far. Days are instants too, so that midnight moves no booking. */
export type Choice = {
  /** The midnight in Nairobi that begins the day; null until somebody picks one. */
  day: number | null
  /** "now" is the next quarter hour that can be booked, and moves with the clock. */
  start: number | 'now' | null
  /** Whole hours, or whole days of a car. */
  length: number
  /** Cars only. */
  byTheDay: boolean
  spots: number
}

/**
 * What is left of a choice that went on to a booking: its time may be theirs by now. A car by the
 * day, which always has a time, begins anew.
 */
export const afterBooking = (choice: Choice): Choice =>
  choice.start === null ? FIRST_CHOICE : { ...choice, start: null }

const today = (now: number) => eatSlot(0, 0, now).getTime()

export const FIRST_CHOICE: Choice = {
  day: null,
  start: null,
  length: 1,
  byTheDay: true,
  spots: 1,
}

/** The midnights of the days on offer, today's first. */
export const daysOnOffer = (now: number): number[] =>
  Array.from({ length: DAYS_AHEAD }, (_, day) => today(now) + day * DAY_MS)

/**
 * The chosen day; one that ended while the screen was open becomes today. A car, which needs no hour
 * chosen, is offered from the first day on which it can be had.
 */
export function dayOf(table: Timetable, choice: Choice, now: number): number {
  if (choice.day !== null) return Math.max(choice.day, today(now))
  if (!rentsByTheDay(table, choice)) return today(now)
  const aDay = { ...choice, length: 1 }
  const isFree = (day: number) => !problemWith(table, carDays(day, 1), aDay, now)
  return daysOnOffer(now).find(isFree) ?? today(now)
}

export const rentsByTheDay = ({ isCar, listing }: Timetable, { byTheDay }: Choice) =>
  isCar && (byTheDay || !listing.pricePerHour)

/** The choice as the place takes it: no shorter than its host wants. */
export function longEnough(table: Timetable, choice: Choice): Choice {
  const least = rentsByTheDay(table, choice) ? 1 : (table.lengths[0] ?? 1)
  return choice.length < least ? { ...choice, length: least } : choice
}

export const spotsNeeded = ({ isShared }: Timetable, { spots }: Pick<Choice, 'spots'>) =>
  isShared ? spots : 1

const freeDuring = ({ capacity, taken }: Timetable, { start, end }: Interval) =>
  freeSpots(capacity, taken, start, end)

const hoursFrom = (start: number, hours: number): Interval => ({
  start,
  end: start + hours * HOUR_MS,
})

const carDays = (day: number, days: number) =>
  hoursFrom(day + CAR_PICK_UP_HOUR * HOUR_MS, days * 24)

const isTooSoon = ({ noticeMin }: Timetable, start: number, now: number) =>
  start < now + noticeMin * MINUTE_MS

const nowStart = ({ noticeMin }: Timetable, now: number) =>
  Math.ceil((now + noticeMin * MINUTE_MS + LEAD_MS) / QUARTER_MS) * QUARTER_MS

/** The time that the choice comes to; null until there is a start. */
export function chosenTime(table: Timetable, choice: Choice, now: number): Interval | null {
  if (rentsByTheDay(table, choice)) {
    return carDays(dayOf(table, choice, now), choice.length)
  }
  if (choice.start === null) return null
  return hoursFrom(choice.start === 'now' ? nowStart(table, now) : choice.start, choice.length)
}

/** A car is picked up and brought back in opening hours; any other place is used in them. */
export const isOpenFor = ({ isCar, hours }: Timetable, { start, end }: Interval) =>
  isCar ? isOpenAt(hours, start) && isOpenAt(hours, end) : isOpenThrough(hours, start, end)

// Why not

export type Problem = { kind: 'closed' | 'taken' } | { kind: 'too few'; free: number }

/** What stands in the way of booking this time, if anything does. */
export function problemWith(
  table: Timetable,
  time: Interval,
  choice: Choice,
  now: number,
): Problem | null {
  if (!isOpenFor(table, time)) return { kind: 'closed' }
  if (isTooSoon(table, time.start, now)) return { kind: 'taken' }
  const free = freeDuring(table, time)
  if (free >= spotsNeeded(table, choice)) return null
  return free > 0 ? { kind: 'too few', free } : { kind: 'taken' }
}

// The hours of a day

export type HourSlot = {
  start: number
  free: number
  /** So few that it is worth saying. */
  isScarce: boolean
  /** What the hour costs more or less than usual. */
  adjustBps: number
  canStart: boolean
}

/** The hours of the chosen day at which the place is open, free or not. */
export function hourSlots(table: Timetable, day: number, spots: number, now: number): HourSlot[] {
  const { hours, capacity, isShared } = table
  const scarce = isShared ? Math.max(2, Math.ceil(capacity / 4)) : 0

  const slots: HourSlot[] = []
  for (let hour = FIRST_HOUR; hour <= LAST_HOUR; hour++) {
    const time = hoursFrom(day + hour * HOUR_MS, 1)
    const { start } = time
    if (!isOpenThrough(hours, start, time.end)) continue
    const free = freeDuring(table, time)
    const tooSoon = isTooSoon(table, start, now)
    slots.push({
      start,
      free,
      isScarce: !tooSoon && free > 0 && free < capacity && free <= scarce,
      adjustBps: adjustmentOf(table.listing, start, now),
      canStart: !tooSoon && free >= spotsNeeded(table, { spots }),
    })
  }
  return slots
}

/** When somebody who comes by right now could start, if the place takes them. */
export function startRightNow(
  table: Timetable,
  day: number,
  spots: number,
  now: number,
): number | null {
  if (table.noticeMin > 0 || day !== today(now)) return null
  const time = hoursFrom(nowStart(table, now), 1)
  const takesThem =
    isOpenThrough(table.hours, time.start, time.end) &&
    freeDuring(table, time) >= spotsNeeded(table, { spots })
  return takesThem ? time.start : null
}

// Lengths

/** Whether a booking from the chosen start can be this long. Without a start, any length may do. */
export function lengthFits(table: Timetable, choice: Choice, hours: number, now: number): boolean {
  const time = chosenTime(table, { ...choice, length: hours }, now)
  if (!time || rentsByTheDay(table, choice)) return true
  return (
    isOpenThrough(table.hours, time.start, time.end) &&
    freeDuring(table, time) >= spotsNeeded(table, choice)
  )
}

/** The choice with this start, shortened to what fits there. */
export function startingAt(
  table: Timetable,
  choice: Choice,
  start: number | 'now',
  now: number,
): Choice {
  const moved = { ...choice, start }
  const fits = (hours: number) => lengthFits(table, moved, hours, now)
  if (fits(choice.length)) return moved
  const shorter = table.lengths.filter((hours) => hours < choice.length && fits(hours))
  return { ...moved, length: shorter.at(-1) ?? table.lengths[0] ?? 1 }
}

// How full it gets

type Occupancy = {
  /** Places free in the fullest hour. */
  free: number
  /** That hour, where the others differ. */
  busiestAt: number | null
}

export function occupancyDuring(table: Timetable, { start, end }: Interval): Occupancy {
  const steps = Array.from({ length: Math.round((end - start) / HOUR_MS) }, (_, hour) => {
    const time = hoursFrom(start + hour * HOUR_MS, 1)
    return { at: time.start, free: freeDuring(table, time) }
  })
  const free = Math.min(...steps.map((step) => step.free))
  const varies = steps.some((step) => step.free !== free)
  const busiest = steps.find((step) => step.free === free)
  return { free, busiestAt: varies && busiest ? busiest.at : null }
}
