import type { ListingCategory } from './categories'
import {
  addDays,
  DAY_MS,
  EAT_OFFSET_MS,
  isCalendarDate,
  nairobi,
  type DateText,
  type Instant,
} from './internal/calendar'
import { assertCents, CENTS_PER_KES, roundHalfUpToKes } from './money'
import { adjustmentAt, type PriceRule } from './priceRules'
import { HOUR_MS, MINUTE_MS } from './time'
import { LOWEST_SCORE, type ScoreBand } from './trust'

// Times of day are minutes since midnight.

export const STAY_CHECK_IN_DEFAULT = 14 * 60
export const STAY_CHECK_OUT_DEFAULT = 10 * 60
export const STAY_CHECK_IN_RANGE = [12 * 60, 18 * 60] as const
export const STAY_CHECK_OUT_RANGE = [9 * 60, 12 * 60] as const

export const STAY_MAX_NIGHTS = 28
export const STAY_MAX_GUESTS = 16
export const STAY_ROOM_MAX_GUESTS = 2
export const STAY_MAX_DISCOUNT_BPS = 4000
const MINUTES_PER_HOUR = 60
export const WEEKLY_DISCOUNT_NIGHTS = 7
export const MONTHLY_DISCOUNT_NIGHTS = 28

/** How long an unpaid booking keeps its nights. */
export const STAY_HOLD_MS = 15 * MINUTE_MS
export const STAY_MAX_ADVANCE_DAYS = 365
/** Where a host takes no same-day guests, tomorrow's are taken until noon. */
export const STAY_NEXT_DAY_CUTOFF = 12 * 60
export const STAY_SAME_DAY_UNTIL = 18 * 60
export const STAY_SAME_DAY_BANDS: readonly ScoreBand[] = [
  'elite',
  'trusted',
  'reliable',
  'developing',
  'neutral',
]
export const STAY_SAME_DAY_SCORE = Math.min(
  ...STAY_SAME_DAY_BANDS.map((band) => LOWEST_SCORE[band]),
)
export const STAY_NEW_GUEST_MAX_NIGHTS = 3
export const STAY_NEW_GUEST_MAX_GUESTS = 4
/** Other booking sites tell of their guests late, so their calendars need days of notice. */
export const STAY_SYNCED_MIN_ADVANCE_DAYS = 2

/** The address and the way in show this long before check-in. */
export const STAY_ACCESS_REVEAL_MS = 24 * HOUR_MS
export const STAY_GPS_CHECKIN_RADIUS_M = 200
/** A guest who hasn't checked in by this hour of the check-in day is reminded to. */
export const STAY_CHECK_IN_REMINDER_HOUR = 20
/** A guest not there by this hour on the day after check-in is a no-show. */
export const STAY_NO_SHOW_HOUR = 8
/** An hour of late check-out costs this fraction of a night: an eighth. */
export const STAY_LATE_CHECKOUT_NIGHT_FRACTION = 8

/** The host of a long stay is paid for its first nights before it is over. */
export const STAY_EARLY_RELEASE_AFTER_MS = 24 * HOUR_MS
export const STAY_EARLY_RELEASE_NIGHTS = 7

export const STAY_SAFETY_ITEMS = [
  'smoke_alarm',
  'fire_extinguisher',
  'first_aid',
  'security_guard',
  'cctv_outdoor',
] as const
export type StaySafetyItem = (typeof STAY_SAFETY_ITEMS)[number]

export const STAY_SAFETY_LABEL: Record<StaySafetyItem, string> = {
  smoke_alarm: 'Smoke alarm',
  fire_extinguisher: 'Fire extinguisher',
  first_aid: 'First-aid kit',
  security_guard: 'Security guard / gate',
  cctv_outdoor: 'CCTV outside or in common areas (none inside)',
}

/** Any one of these proves that the host may let the place. */
export const STAY_RIGHT_TO_LET = [
  'title_deed',
  'lease',
  'management_agreement',
  'owner_letter',
] as const
export const STAY_DOCUMENT_KINDS = [...STAY_RIGHT_TO_LET, 'utility_bill'] as const
export type StayDocumentKind = (typeof STAY_DOCUMENT_KINDS)[number]

export const STAY_DOCUMENT_LABEL: Record<StayDocumentKind, string> = {
  title_deed: 'Title deed',
  lease: 'Lease that allows sub-letting',
  management_agreement: 'Management agreement',
  owner_letter: 'Letter from the owner or their agent',
  utility_bill: 'Utility bill or service-charge statement',
}

export const isStayCategory = (subcategory?: ListingCategory | null): boolean =>
  subcategory?.startsWith('stays_') ?? false

// Dates

/** The moment at this minute of a date in Nairobi. 30 February counts as the day after the 29th. */
export function eatDateAt(date: DateText, minute: number): number {
  const [year = NaN, month = NaN, day = NaN] = date.split('-').map(Number)
  return Date.UTC(year, month - 1, day, 0, minute) - EAT_OFFSET_MS
}

export const eatDateOf = (at: Instant): DateText => nairobi(at).date

export const isStayDate = (value: unknown): value is DateText => isCalendarDate(value)

/** Negative when the check-out comes first. */
export const nightsBetween = (checkIn: DateText, checkOut: DateText): number =>
  Math.round((eatDateAt(checkOut, 0) - eatDateAt(checkIn, 0)) / DAY_MS)

export interface TimeWindow {
  start: Date
  end: Date
}

export const stayWindow = (
  checkIn: DateText,
  checkOut: DateText,
  checkInMin = STAY_CHECK_IN_DEFAULT,
  checkOutMin = STAY_CHECK_OUT_DEFAULT,
): TimeWindow => ({
  start: new Date(eatDateAt(checkIn, checkInMin)),
  end: new Date(eatDateAt(checkOut, checkOutMin)),
})

/** The date on which each night begins. */
export const stayNights = (checkIn: DateText, nights: number): DateText[] =>
  Array.from({ length: Math.max(0, nights) }, (_, night) => addDays(checkIn, night))

// Price

export interface StaySettings {
  category: ListingCategory
  nightlyCents: number
  maxGuests: number
  /** Guests whom the nightly price includes. */
  baseGuests: number
  /** 0 is a studio. */
  bedrooms?: number | null
  /** For each guest beyond `baseGuests`, a night. */
  extraGuestCents: number
  /** Once for the whole stay. */
  cleaningCents: number
  minNights: number
  maxNights: number
  /** From 7 nights. */
  weeklyDiscountBps?: number | null
  /** From 28 nights. */
  monthlyDiscountBps?: number | null
  checkInMin: number
  checkOutMin: number
  priceRules?: readonly PriceRule[] | null
}

export interface NightLine {
  date: DateText
  cents: number
  adjustBps: number
  label?: string
}

export interface NightsPrice {
  nights: number
  /** Nights and extra guests less the discount. The cleaning fee comes on top. */
  baseCents: number
  cleaningCents: number
  discountCents: number
  extraGuestsCents: number
  lines: NightLine[]
}

/** A night costs what the price rules say for its evening, so a Friday rule is for Friday night. */
export const NIGHT_PRICED_AT_MIN = 18 * 60

export function priceNights(
  settings: StaySettings,
  checkIn: DateText,
  checkOut: DateText,
  guests: number,
): NightsPrice {
  const { nightlyCents, extraGuestCents, cleaningCents } = settings
  assertCents(nightlyCents, 'nightlyCents')
  assertCents(extraGuestCents, 'extraGuestCents')
  assertCents(cleaningCents, 'cleaningCents')

  const nights = nightsBetween(checkIn, checkOut)
  const lines = stayNights(checkIn, nights).map((date): NightLine => {
    const evening = eatDateAt(date, NIGHT_PRICED_AT_MIN)
    const { bps, label } = adjustmentAt(settings.priceRules ?? [], evening)
    const cents = roundHalfUpToKes(nightlyCents * (10_000 + bps), 10_000)
    return { date, cents, adjustBps: bps, ...(label && { label }) }
  })

  const extraGuests = Math.max(0, guests - settings.baseGuests)
  const extraGuestsCents = extraGuests * extraGuestCents * lines.length
  const fullCents = lines.reduce((sum, line) => sum + line.cents, extraGuestsCents)
  const discountCents = roundHalfUpToKes(fullCents * lengthDiscountBps(settings, nights), 10_000)
  const baseCents = fullCents - discountCents
  return { nights, baseCents, cleaningCents, discountCents, extraGuestsCents, lines }
}

/** A host who set no monthly discount gives the weekly one for a month as well. */
function lengthDiscountBps(
  { weeklyDiscountBps, monthlyDiscountBps }: StaySettings,
  nights: number,
): number {
  if (nights >= MONTHLY_DISCOUNT_NIGHTS && monthlyDiscountBps) return monthlyDiscountBps
  return nights >= WEEKLY_DISCOUNT_NIGHTS ? (weeklyDiscountBps ?? 0) : 0
}

/** What the host of a long stay is paid early: the share of the first seven nights. */
export function stayEarlyReleaseCents(amountCents: number, nights: number): number {
  assertCents(amountCents)
  if (nights <= STAY_EARLY_RELEASE_NIGHTS) return amountCents
  const shareCents = (amountCents * STAY_EARLY_RELEASE_NIGHTS) / nights
  return Math.floor(shareCents / CENTS_PER_KES) * CENTS_PER_KES
}

/** In whole shillings, at least one: KES 4,800 a night gives KES 10 a minute. */
export function stayLateCheckoutPerMinute(nightlyCents: number): number {
  assertCents(nightlyCents, 'nightlyCents')
  const nightInMinutes = STAY_LATE_CHECKOUT_NIGHT_FRACTION * MINUTES_PER_HOUR
  return Math.max(CENTS_PER_KES, roundHalfUpToKes(nightlyCents, nightInMinutes))
}
