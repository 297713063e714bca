import type {
  ListingBlock,
  ListingSchedule,
  ManagedListing,
  ScheduledBooking,
} from '@/core/api/records/listing'
import { formatDate, formatTime } from '@/core/format/dates'
import { unbroken } from '@/core/format/lines'
import {
  addDays,
  type DateText,
  DAY_MS,
  eatDateAt,
  eatDateOf,
  groupOf,
  HOUR_MS,
  type Interval,
  isStayCategory,
  overlap,
  stayWindow,
} from '@/rules'

/* What a host's schedule shows of the next two weeks. Every instant is in milliseconds. */

const DAYS = 14
const FIRST_HOUR = 6
const HOURS = 17
/** How long a booking that is over stays in sight. */
const AFTERWARDS_MS = 12 * HOUR_MS

/** From today. */
export const datesAhead = (now: number): DateText[] =>
  Array.from({ length: DAYS }, (_, day) => addDays(eatDateOf(now), day))

const wholeDay = (date: DateText): Interval => ({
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

/**
 * From when to when: "17:00–19:00" of one day, "Sat, 2 Jan – Mon, 4 Jan" of whole ones, and else
 * "Sat, 2 Jan 14:00 – Mon, 4 Jan 10:00".
 */
export function spanText({ start, end }: Interval | ListingBlock | ScheduledBooking): string {
  const first = formatDate(start)
  const last = formatDate(new Date(end).getTime() - 1)
  const [from, to] = [formatTime(start), formatTime(end)]
  if (from === '00:00' && to === '00:00') return first === last ? first : `${first} – ${last}`
  return first === last
    ? `${from}–${to}`
    : `${unbroken(`${first} ${from}`)} – ${unbroken(`${formatDate(end)} ${to}`)}`
}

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

/** What is blocked at once: cars go for whole days, homes for whole nights. */
export type Unit = 'hour' | 'day' | 'night'

export const unitOf = ({ category }: Pick<ManagedListing, 'category'>): Unit =>
  isStayCategory(category) ? 'night' : groupOf(category) === 'car' ? 'day' : 'hour'

/** From check-in to check-out, so that guests can still leave that day, or come when it is over. */
function nightOf(date: DateText, stay: ManagedListing['stay']): Interval {
  const next = addDays(date, 1)
  const { start, end } = stayWindow(date, next, stay?.checkInMin, stay?.checkOutMin)
  return { start: start.getTime(), end: end.getTime() }
}

type Shown = { listing: ManagedListing; date: DateText; now: number }

function timesFrom({ listing, date, now }: Shown): Interval[] {
  const unit = unitOf(listing)
  if (unit === 'hour') {
    const first = wholeDay(date).start + FIRST_HOUR * HOUR_MS
    return Array.from({ length: HOURS }, (_, hour) => ({
      start: first + hour * HOUR_MS,
      end: first + (hour + 1) * HOUR_MS,
    }))
  }
  return datesAhead(now)
    .filter((later) => later >= date)
    .map((later) => (unit === 'night' ? nightOf(later, listing.stay) : wholeDay(later)))
}

/** The hours of a day, or the days or nights from then on. */
export function cellsFrom(schedule: ListingSchedule | undefined, shown: Shown): Cell[] {
  const booked = (schedule?.bookings ?? []).filter(keepsOthersOut).map(timeOf)
  const blocked = (schedule?.blocks ?? []).map(timeOf)
  const isIn = (times: Interval[], cell: Interval) => times.some((time) => overlap(time, cell))
  return timesFrom(shown).map((cell) => ({
    ...cell,
    state:
      cell.end <= shown.now
        ? 'past'
        : isIn(booked, cell)
          ? 'booked'
          : isIn(blocked, cell)
            ? 'blocked'
            : 'free',
  }))
}

const keepsOthersOut = ({ status, keepsTime }: ScheduledBooking) =>
  keepsTime ?? (status === 'pending_payment' || status === 'confirmed' || status === 'active')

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
