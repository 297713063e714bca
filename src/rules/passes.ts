/** Bought by the day or up front: day passes, 30-day memberships, and packs of visits or classes. */
import type { ListingCategory } from './categories'
import { DAY_MS, midnightOf, msOf, type DateText, type Instant } from './internal/calendar'
import { isWhole, type Unchecked } from './internal/validation'
import { assertCents, CENTS_PER_KES } from './money'
import { openIntervals, type OpeningHours } from './openingHours'
import { eatDateOf, isStayDate, type TimeWindow } from './stays'
import { HOUR_MS } from './time'

type Subcategory = ListingCategory | null | undefined

// Day passes

/** Where passes are counted by person. */
export const DAY_PASS_CATEGORIES: readonly ListingCategory[] = ['sports_gym', 'sports_pool']
export const DAY_PASS_MAX_ADVANCE_DAYS = 30
export const DAY_PASS_LAST_SALE_BEFORE_CLOSE_MS = HOUR_MS
/** The most passes a day that a host can put on sale. */
export const DAY_PASS_MAX_LIMIT = 1000

export const isDayPassCategory = (subcategory?: Subcategory): boolean =>
  !!subcategory && DAY_PASS_CATEGORIES.includes(subcategory)

export const venueDayPassAllowed = (subcategory?: Subcategory): boolean =>
  subcategory?.startsWith('venue_') ?? false

/** The pass holds the whole place from opening to closing, where a gym's lets its holder come by. */
export const dayPassHoldsPlace = (subcategory?: Subcategory): boolean =>
  membershipHoldsPlace(subcategory) || venueDayPassAllowed(subcategory)

/** From the day's opening to its closing, or null on a day off. */
export function dayPassWindow(date: DateText, hours: OpeningHours | null): TimeWindow | null {
  const day = daysFrom(date, 1)
  if (!day) return null
  const open = openIntervals(hours, day.start, day.end)
  const [first] = open
  const last = open[open.length - 1]
  return first && last ? { start: new Date(first.start), end: new Date(last.end) } : null
}

/** Whether a booking is a day pass in all but name. */
export function isWholeOpenDay(start: Instant, end: Instant, hours: OpeningHours | null): boolean {
  const window = dayPassWindow(eatDateOf(start), hours)
  return window?.start.getTime() === msOf(start) && window.end.getTime() === msOf(end)
}

export interface DayPassRequest {
  date: DateText
  hours: OpeningHours | null
  now: Instant
  /** Already sold for this date. */
  sold: number
  spots: number
  limit: number
}

export function dayPassProblem({ date, hours, now, sold, spots, limit }: DayPassRequest) {
  if (!isStayDate(date)) return 'INVALID_DATE'
  const window = dayPassWindow(date, hours)
  if (!window) return 'CLOSED_THAT_DAY'

  const lastSale = window.end.getTime() - DAY_PASS_LAST_SALE_BEFORE_CLOSE_MS
  if (lastSale <= msOf(now)) return 'TOO_LATE_TODAY'
  if (isFurtherThan(DAY_PASS_MAX_ADVANCE_DAYS, window, now)) return 'TOO_FAR_AHEAD'

  if (sold + spots <= limit) return null
  return sold >= limit ? 'DAY_PASSES_SOLD_OUT' : 'NOT_ENOUGH_DAY_PASSES'
}

// Memberships

export const MEMBERSHIP_DAYS = 30
export const MEMBERSHIP_MAX_ADVANCE_DAYS = 30
/** How long before the end the member is asked to renew. */
export const MEMBERSHIP_RENEW_REMINDER_MS = 72 * HOUR_MS

export const isMembershipCategory = (subcategory?: Subcategory): boolean =>
  isDayPassCategory(subcategory) || membershipHoldsPlace(subcategory)

/** A desk or a parking bay is the member's for all 30 days. */
export const membershipHoldsPlace = (subcategory?: Subcategory): boolean =>
  !!subcategory && (subcategory.startsWith('workspace_') || subcategory.startsWith('parking_'))

export const membershipWindow = (date: DateText): TimeWindow | null =>
  daysFrom(date, MEMBERSHIP_DAYS)

export interface MembershipRequest {
  /** The first day. */
  date: DateText
  now: Instant
  /** Memberships already held on that day. */
  taken: number
  spots: number
  limit: number
}

export function membershipProblem({ date, now, taken, spots, limit }: MembershipRequest) {
  const window = membershipWindow(date)
  if (!window) return 'INVALID_DATE'
  if (isFirstDayOver(window, now)) return 'DATE_IN_PAST'
  if (isFurtherThan(MEMBERSHIP_MAX_ADVANCE_DAYS, window, now)) return 'TOO_FAR_AHEAD'
  return taken + spots > limit ? 'MEMBERSHIPS_FULL' : null
}

// Packs

export const PACK_MIN_COUNT = 2
export const PACK_MAX_COUNT = 50
/** How long a pack can be used. */
export const PACK_MIN_DAYS = 7
export const PACK_MAX_DAYS = 365
export const PACK_MAX_ADVANCE_DAYS = 30

export interface PackSettings {
  /** Visits or classes. */
  count?: number | null
  priceCents?: number | null
  validDays?: number | null
}

/** A listing sells a pack when all three are set, and none when none is. */
export function packSettingsProblem({ count, priceCents, validDays }: Unchecked<PackSettings>) {
  const missing = [count, priceCents, validDays].filter((setting) => setting == null).length
  if (missing === 3) return null
  if (missing > 0) return 'PACK_INCOMPLETE'
  if (!isWhole(count, PACK_MIN_COUNT, PACK_MAX_COUNT)) return 'PACK_COUNT_INVALID'
  if (!isWhole(validDays, PACK_MIN_DAYS, PACK_MAX_DAYS)) return 'PACK_DAYS_INVALID'
  return isWhole(priceCents, CENTS_PER_KES) ? null : 'PACK_PRICE_INVALID'
}

export const packWindow = (date: DateText, days: number): TimeWindow | null => daysFrom(date, days)

export interface PackRequest {
  /** The first day. */
  date: DateText
  days: number
  now: Instant
}

export function packProblem({ date, days, now }: PackRequest) {
  const window = packWindow(date, days)
  if (!window) return 'INVALID_DATE'
  if (isFirstDayOver(window, now)) return 'DATE_IN_PAST'
  return isFurtherThan(PACK_MAX_ADVANCE_DAYS, window, now) ? 'TOO_FAR_AHEAD' : null
}

/** "10 visits · use within 30 days" */
export function packLabel(count: number, days: number, kind: 'visit' | 'class'): string {
  const [one, many] = kind === 'visit' ? ['visit', 'visits'] : ['class', 'classes']
  return `${count} ${count === 1 ? one : many} · use within ${days} days`
}

/** What a pack saves against single visits, in whole percent rounded down. */
export function packSavingPercent(
  packPriceCents: number,
  count: number,
  singlePriceCents?: number | null,
): number {
  if (!singlePriceCents || count <= 0) return 0
  const fullCents = singlePriceCents * count
  if (fullCents <= packPriceCents) return 0
  // In this order everywhere, or the server's figure could be one higher.
  return Math.floor(((fullCents - packPriceCents) / fullCents) * 100)
}

/** The share of the classes not yet taken, in whole shillings rounded down. */
export function classPackRefund(paidCents: number, count: number, used: number): number {
  assertCents(paidCents, 'paidCents')
  if (count <= 0) return 0
  const unusedCents = (paidCents * Math.max(0, count - used)) / count
  return Math.floor(unusedCents / CENTS_PER_KES) * CENTS_PER_KES
}

// Days

/** Whole days from a date's midnight; null for a date or a number of days that is none. */
function daysFrom(date: DateText, days: number): TimeWindow | null {
  if (!isStayDate(date) || !isWhole(days, 1)) return null
  const start = midnightOf(date)
  return { start: new Date(start), end: new Date(start + days * DAY_MS) }
}

const isFirstDayOver = ({ start }: TimeWindow, now: Instant): boolean =>
  start.getTime() + DAY_MS <= msOf(now)

const isFurtherThan = (days: number, { start }: TimeWindow, now: Instant): boolean =>
  start.getTime() - msOf(now) > days * DAY_MS
