import type { ListingBlock, ListingSchedule, ScheduledBooking } from '@/core/api/records/listing'
import { formatDate } from '@/core/format'
import { addDays, eatDateAt, eatDateOf, HOUR_MS, type DateText, type Interval } from '@/rules'

/* What a host's schedule shows of the next two weeks. Every instant is in milliseconds. */

const DAY_MS = 24 * HOUR_MS
const DAYS = 14
const FIRST_HOUR = 6
const HOURS = 17
/** How long a booking that is over stays in sight. */
const AFTERWARDS_MS = 12 * HOUR_MS

/** From today. */
export const datesAhead = (now: number): DateText[] =>
  Array.from({ length: DAYS }, (_, day) => addDays(eatDateOf(now), day))

export const wholeDay = (date: DateText): Interval => ({
  start: eatDateAt(date, 0),
  end: eatDateAt(date, 0) + DAY_MS,
})

/** All that is shown, as it is asked of the server. */
export const windowOf = (today: DateText): Interval => ({
  start: eatDateAt(today, 0),
  end: eatDateAt(today, 0) + DAYS * DAY_MS,
})

const timeOf = ({ start, end }: ScheduledBooking | ListingBlock): Interval => ({
  start: Date.parse(start),
  end: Date.parse(end),
})

/** From the first to the last of some whole days: "Mon, 4 Jan – Wed, 6 Jan". */
export const daysText = ({ start, end }: Interval | ListingBlock): string =>
  `${formatDate(start)} – ${formatDate(new Date(end).getTime() - 1)}`

const overlap = (one: Interval, other: Interval) => one.start < other.end && one.end > other.start

/** The days on which something begins. */
export const busyDates = ({ bookings, blocks }: ListingSchedule): ReadonlySet<DateText> =>
  new Set([...bookings, ...blocks].map(({ start }) => eatDateOf(new Date(start))))

export type Entry = ({ kind: 'booking' } & ScheduledBooking) | ({ kind: 'block' } & ListingBlock)

/** What is on that day, in the order in which it begins. */
export function entriesOn(
  { bookings, blocks }: ListingSchedule,
  date: DateText,
  now: number,
): Entry[] {
  const isOver = ({ status, end }: ScheduledBooking) =>
    status === 'completed' && Date.parse(end) + AFTERWARDS_MS <= now
  return [
    ...bookings
      .filter((booking) => !isOver(booking))
      .map((booking) => ({ kind: 'booking' as const, ...booking })),
    ...blocks.map((block) => ({ kind: 'block' as const, ...block })),
  ]
    .filter((entry) => overlap(timeOf(entry), wholeDay(date)))
    .sort((a, b) => Date.parse(a.start) - Date.parse(b.start))
}

// What can be blocked

export type Cell = Interval & { state: 'past' | 'booked' | 'blocked' | 'free' }

/** The hours of a day, or where a place is let by the day, the days from then on. */
export function cellsFrom(
  schedule: ListingSchedule | undefined,
  { date, byTheDay, now }: { date: DateText; byTheDay: boolean; now: number },
): Cell[] {
  const { start } = wholeDay(date)
  const cells = byTheDay
    ? datesAhead(now)
        .filter((later) => later >= date)
        .map(wholeDay)
    : Array.from({ length: HOURS }, (_, cell) => ({
        start: start + (FIRST_HOUR + cell) * HOUR_MS,
        end: start + (FIRST_HOUR + cell + 1) * HOUR_MS,
      }))
  const booked = (schedule?.bookings ?? []).filter(keepsOthersOut).map(timeOf)
  const blocked = (schedule?.blocks ?? []).map(timeOf)
  const isIn = (times: Interval[], cell: Interval) => times.some((time) => overlap(time, cell))
  return cells.map((cell) => ({
    ...cell,
    state:
      cell.end <= now
        ? 'past'
        : isIn(booked, cell)
          ? 'booked'
          : isIn(blocked, cell)
            ? 'blocked'
            : 'free',
  }))
}

const keepsOthersOut = ({ status }: ScheduledBooking) =>
  status === 'pending_payment' || status === 'confirmed' || status === 'active'

/** The cells from the first to the last one chosen. */
export type Selection = { first: Interval; last: Interval }

/** A second tap names the other end, a third begins anew. */
export function select(before: Selection | null, { start, end }: Interval): Selection {
  const cell = { start, end }
  if (!before || before.first.start !== before.last.start) return { first: cell, last: cell }
  return start < before.first.start
    ? { first: cell, last: before.last }
    : { first: before.first, last: cell }
}

export const timeSelected = ({ first, last }: Selection): Interval => ({
  start: first.start,
  end: last.end,
})
