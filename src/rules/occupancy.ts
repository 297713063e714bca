/** How full a listing is, as a week of 7 days by 24 hours, and what stands out in it. */
import { DAY_MS, msOf, nairobi, startOfDay, type Instant, type Weekday } from './internal/calendar'
import { DOW_LABEL, minuteLabel } from './internal/weekLabels'
import { HOUR_MS } from './time'

export { DOW_LABEL }

/** The hours that count for utilisation and insights; the last one starts at 22:00. */
export const OPEN_HOURS = { from: 6, to: 23 } as const

/** The weekday and hour that a clock in Nairobi shows. */
export function eatSlot(at: Instant): { dow: Weekday; hour: number } {
  const { weekday, minute } = nairobi(at)
  return { dow: weekday, hour: Math.floor(minute / 60) }
}

type Span = { start: Instant; end: Instant }

export type OccupancyCell = {
  dow: Weekday
  hour: number
  /** Place-hours: two places for half an hour are 1. */
  booked: number
  available: number
  /** 0 to 1; 0 when nothing was available. */
  pct: number
}

/**
 * The 168 hours of a week from Monday 0:00, each added up over all weeks of the period. Time that
 * the owner closed isn't available, and overbooking never counts for more than full.
 */
export function occupancyHeatmap(
  bookings: readonly (Span & { spots: number })[],
  blocks: readonly Span[],
  capacity: number,
  from: Instant,
  to: Instant,
): OccupancyCell[] {
  const period = { start: msOf(from), end: msOf(to) }
  const taken = bookings.filter((booking) => overlapMs(booking, period) > 0)
  const closed = joined(blocks.filter((block) => overlapMs(block, period) > 0))
  const monday = startOfDay(from) - nairobi(from).weekday * DAY_MS

  return Array.from({ length: 7 * 24 }, (_, hourOfWeek) => {
    let booked = 0
    let available = 0
    const first = monday + hourOfWeek * HOUR_MS
    for (let start = first; start < period.end; start += 7 * DAY_MS) {
      const hour = {
        start: Math.max(start, period.start),
        end: Math.min(start + HOUR_MS, period.end),
      }
      if (hour.start >= hour.end) continue

      const closedMs = sum(closed.map((block) => overlapMs(block, hour)))
      const takenMs = sum(taken.map((booking) => booking.spots * overlapMs(booking, hour)))
      const offered = (capacity * (hour.end - hour.start - closedMs)) / HOUR_MS
      available += offered
      booked += Math.min(takenMs / HOUR_MS, offered)
    }
    return {
      ...eatSlot(first),
      booked,
      available,
      pct: available > 0 ? Math.min(1, booked / available) : 0,
    }
  })
}

const sum = (values: readonly number[]): number => values.reduce((total, value) => total + value, 0)

const overlapMs = (one: Span, other: Span): number =>
  Math.max(
    0,
    Math.min(msOf(one.end), msOf(other.end)) - Math.max(msOf(one.start), msOf(other.start)),
  )

/** Spans that overlap become one, so that no closed minute is counted twice. */
function joined(spans: readonly Span[]): Span[] {
  const inOrder = spans
    .map(({ start, end }) => ({ start: msOf(start), end: msOf(end) }))
    .sort((a, b) => a.start - b.start)

  const result: { start: number; end: number }[] = []
  for (const span of inOrder) {
    const last = result[result.length - 1]
    if (last && span.start <= last.end) last.end = Math.max(last.end, span.end)
    else result.push(span)
  }
  return result
}

const inOpenHours = ({ hour }: OccupancyCell): boolean =>
  hour >= OPEN_HOURS.from && hour < OPEN_HOURS.to

/** The share of the open hours that was booked, 0 to 1. */
export function utilisation(heatmap: readonly OccupancyCell[]): number {
  const open = heatmap.filter(inOpenHours)
  const available = sum(open.map((cell) => cell.available))
  return available > 0 ? sum(open.map((cell) => cell.booked)) / available : 0
}

// What stands out

const PEAK_FROM_PCT = 0.75
const QUIET_UP_TO_PCT = 0.2
const SLOT_MIN_HOURS = 2
const SLOTS_SHOWN = 3

/** Whole hours of one weekday, `to` excluded. */
export type WeekSlot = { dow: Weekday; from: number; to: number; pct: number }

/** The three busiest and the three quietest stretches: the longer and the clearer, the higher. */
export function slotInsights(heatmap: readonly OccupancyCell[]): {
  peak: WeekSlot[]
  quiet: WeekSlot[]
} {
  const peak = stretches(heatmap, (pct) => pct >= PEAK_FROM_PCT)
  const quiet = stretches(heatmap, (pct) => pct <= QUIET_UP_TO_PCT)
  return {
    peak: strongest(peak, (slot) => (slot.to - slot.from) * slot.pct),
    quiet: strongest(quiet, (slot) => (slot.to - slot.from) * (1 - slot.pct)),
  }
}

/** Runs of neighbouring open hours of one day that all pass, from two hours on. */
function stretches(
  heatmap: readonly OccupancyCell[],
  passes: (pct: number) => boolean,
): WeekSlot[] {
  const runs: OccupancyCell[][] = []
  let previous: OccupancyCell | undefined
  for (const cell of heatmap) {
    if (!inOpenHours(cell) || cell.available <= 0 || !passes(cell.pct)) continue
    const goesOn = previous?.dow === cell.dow && previous.hour + 1 === cell.hour
    if (goesOn) runs[runs.length - 1]?.push(cell)
    else runs.push([cell])
    previous = cell
  }

  return runs.flatMap((run) => {
    const [first] = run
    if (!first || run.length < SLOT_MIN_HOURS) return []
    const pct = sum(run.map((cell) => cell.pct)) / run.length
    return [{ dow: first.dow, from: first.hour, to: first.hour + run.length, pct }]
  })
}

const strongest = (slots: readonly WeekSlot[], strength: (slot: WeekSlot) => number): WeekSlot[] =>
  [...slots].sort((a, b) => strength(b) - strength(a)).slice(0, SLOTS_SHOWN)

/** "Fri 6pm–9pm" */
export const slotLabel = ({ dow, from, to }: Pick<WeekSlot, 'dow' | 'from' | 'to'>): string =>
  `${DOW_LABEL[dow]} ${minuteLabel(from * 60)}–${minuteLabel(to * 60)}`
