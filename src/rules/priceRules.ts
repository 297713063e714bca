import { kenyaHoliday } from './holidays'
import {
  DAY_MS,
  isCalendarDate,
  msOf,
  nairobi,
  startOfDay,
  type DateText,
  type Instant,
  type Weekday,
} from './internal/calendar'
import { isPartOfDay, isRecord, isWhole } from './internal/validation'
import { assertCents, roundHalfUpToKes } from './money'
import { MINUTE_MS } from './time'

/** A host's change to the normal price at some hours: dearer evenings, cheaper mornings. */
export type PriceRule = {
  /** Minutes since midnight, in half hours; the price is normal again at `to`. */
  from: number
  to: number
  /** 2000 is 20% dearer, −2000 is 20% cheaper. */
  adjustBps: number
  label?: string | null
} & (
  | { kind: 'weekly'; days: readonly Weekday[] }
  | { kind: 'date'; date: DateText }
  | { kind: 'holiday' }
)

/** The change in force at a moment, and why. */
export interface PriceAdjustment {
  bps: number
  label?: string
}

/** A line of a price breakdown: so long at this rate. */
export interface PriceLine {
  minutes: number
  /** For one hour or day in one place. */
  rateCents: number
  adjustBps: number
  label?: string
  unit: 'hour' | 'day'
  /** The day price stands in for dearer hours. */
  capped?: true
}

export interface PricedTime {
  baseCents: number
  lines: PriceLine[]
}

export interface StayPricing {
  pricePerHourCents?: number | null
  pricePerDayCents?: number | null
  rules: readonly PriceRule[]
  start: Instant
  end: Instant
  places?: number
  /** A car's day is 24 hours from the pick-up; everyone else's ends at midnight. */
  blocks: 'rolling' | 'calendar'
}

export const MAX_PRICE_RULES = 20
export const PRICE_ADJUST_MIN_BPS = -5000
export const PRICE_ADJUST_MAX_BPS = 10_000
const PRICE_ADJUST_STEP_BPS = 500

/** The normal price, in basis points. */
const FULL_BPS = 10_000
const HALF_HOUR_MS = 30 * MINUTE_MS
const MINUTES_PER_DAY = 1440

export function validatePriceRules(
  rules: unknown,
): 'PRICE_RULES_INVALID' | 'PRICE_RULES_OVERLAP' | null {
  if (!Array.isArray(rules) || rules.length > MAX_PRICE_RULES || !rules.every(isPriceRule)) {
    return 'PRICE_RULES_INVALID'
  }
  const overlap = rules.some((rule, i) => rules.slice(i + 1).some((later) => compete(rule, later)))
  return overlap ? 'PRICE_RULES_OVERLAP' : null
}

function isPriceRule(rule: unknown): rule is PriceRule {
  return (
    isRecord(rule) &&
    isPartOfDay(rule.from, rule.to) &&
    isWhole(rule.adjustBps, PRICE_ADJUST_MIN_BPS, PRICE_ADJUST_MAX_BPS) &&
    rule.adjustBps !== 0 &&
    rule.adjustBps % PRICE_ADJUST_STEP_BPS === 0 &&
    (rule.label == null || typeof rule.label === 'string') &&
    saysWhichDays(rule)
  )
}

function saysWhichDays({ kind, days, date }: Record<string, unknown>): boolean {
  switch (kind) {
    case 'weekly':
      return Array.isArray(days) && days.length > 0 && days.every((day) => isWhole(day, 0, 6))
    case 'date':
      return isCalendarDate(date)
    default:
      return kind === 'holiday'
  }
}

/** Whether two rules of one kind want to set the price of the same moment. */
function compete(a: PriceRule, b: PriceRule): boolean {
  if (a.from >= b.to || b.from >= a.to) return false
  if (a.kind === 'date') return b.kind === 'date' && a.date === b.date
  if (a.kind === 'weekly') return b.kind === 'weekly' && a.days.some((day) => b.days.includes(day))
  return b.kind === 'holiday'
}

/** A rule for the date beats one for holidays, which beats a weekly one; then the first listed. */
export function adjustmentAt(rules: readonly PriceRule[], at: Instant): PriceAdjustment {
  const { date, weekday, minute } = nairobi(at)
  const covering = rules.filter((rule) => rule.from <= minute && minute < rule.to)

  const forDate = covering.find((rule) => rule.kind === 'date' && rule.date === date)
  if (forDate) return adjustment(forDate)

  const forHolidays = covering.find((rule) => rule.kind === 'holiday')
  const holiday = forHolidays && kenyaHoliday(date)
  if (holiday) return adjustment(forHolidays, holiday)

  const forWeekday = covering.find((rule) => rule.kind === 'weekly' && rule.days.includes(weekday))
  return forWeekday ? adjustment(forWeekday) : { bps: 0 }
}

function adjustment(rule: PriceRule, holiday?: string): PriceAdjustment {
  const label = rule.label || holiday
  return label ? { bps: rule.adjustBps, label } : { bps: rule.adjustBps }
}

/**
 * The price of some hours: each half hour at the rate of its first minute, rounded once at the end.
 * KES 1,000 an hour from 17:30 to 19:00, 20% dearer from 18:00: 500 + 1,200 = KES 1,700.
 */
export function priceHours(
  pricePerHourCents: number,
  rules: readonly PriceRule[],
  start: Instant,
  end: Instant,
  places = 1,
): PricedTime {
  assertCents(pricePerHourCents, 'pricePerHourCents')
  const from = msOf(start)
  const to = msOf(end)
  const stepMs = (to - from) % HALF_HOUR_MS === 0 ? HALF_HOUR_MS : MINUTE_MS

  const lines: PriceLine[] = []
  let minutesTimesBps = 0
  for (let at = from; at < to; at += stepMs) {
    const minutes = Math.min(stepMs, to - at) / MINUTE_MS
    const change = adjustmentAt(rules, at)
    minutesTimesBps += minutes * (FULL_BPS + change.bps)
    addLine(lines, priceLine('hour', minutes, pricePerHourCents, change))
  }
  const baseCents = roundHalfUpToKes(pricePerHourCents * places * minutesTimesBps, FULL_BPS * 60)
  return { baseCents, lines }
}

/** The price of whole days, each at the rate in force at the booking's time of day. */
export function priceDays(
  pricePerDayCents: number,
  rules: readonly PriceRule[],
  start: Instant,
  days: number,
  places = 1,
): PricedTime {
  assertCents(pricePerDayCents, 'pricePerDayCents')
  const lines: PriceLine[] = []
  let daysTimesBps = 0
  for (let day = 0; day < days; day++) {
    const change = adjustmentAt(rules, msOf(start) + day * DAY_MS)
    daysTimesBps += FULL_BPS + change.bps
    addLine(lines, priceLine('day', MINUTES_PER_DAY, pricePerDayCents, change))
  }
  return { baseCents: roundHalfUpToKes(pricePerDayCents * places * daysTimesBps, FULL_BPS), lines }
}

/**
 * The price of a booking by the hour, the day or both: every day costs its hours, but never more
 * than the day price. Where there is only a day price, a part of a day costs a whole one.
 */
export function priceStay({
  pricePerHourCents = null,
  pricePerDayCents = null,
  rules,
  start,
  end,
  places = 1,
  blocks,
}: StayPricing): PricedTime {
  if (pricePerHourCents === null && pricePerDayCents === null) {
    throw new Error('listing has no price')
  }
  const total: PricedTime = { baseCents: 0, lines: [] }
  const to = msOf(end)
  let from = msOf(start)
  while (from < to) {
    const dayEnds = (blocks === 'rolling' ? from : startOfDay(from)) + DAY_MS
    const blockEnd = Math.min(dayEnds, to)
    const hours =
      pricePerHourCents !== null && priceHours(pricePerHourCents, rules, from, blockEnd, places)
    const day = pricePerDayCents !== null && priceDays(pricePerDayCents, rules, from, 1, places)

    if (hours && (!day || hours.baseCents <= day.baseCents)) {
      total.baseCents += hours.baseCents
      for (const line of hours.lines) addLine(total.lines, line)
    } else if (day) {
      total.baseCents += day.baseCents
      const minutes = (blockEnd - from) / MINUTE_MS
      for (const line of day.lines) {
        addLine(total.lines, { ...line, minutes, ...(hours && { capped: true }) })
      }
    }
    from = blockEnd
  }
  return total
}

function priceLine(
  unit: PriceLine['unit'],
  minutes: number,
  priceCents: number,
  { bps, label }: PriceAdjustment,
): PriceLine {
  const rateCents = roundHalfUpToKes(priceCents * (FULL_BPS + bps), FULL_BPS)
  return { minutes, rateCents, adjustBps: bps, ...(label && { label }), unit }
}

/** Adds to the last line where only the time differs; that line keeps its label. */
function addLine(lines: PriceLine[], line: PriceLine): void {
  const last = lines[lines.length - 1]
  const continues =
    last?.unit === line.unit && last.adjustBps === line.adjustBps && last.capped === line.capped
  if (continues) last.minutes += line.minutes
  else lines.push(line)
}

/** How many days a line stands for; a day begun counts whole. */
export const lineDays = (line: PriceLine, minutesPerDay = MINUTES_PER_DAY): number =>
  // Dividing minutes can leave a trace above a whole number.
  Math.max(1, Math.ceil(line.minutes / minutesPerDay - 1e-9))
