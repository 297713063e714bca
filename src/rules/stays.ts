import { groupOf, type ListingCategory } from './categories'
import {
  addDays,
  DAY_MS,
  EAT_OFFSET_MS,
  isCalendarDate,
  msOf,
  nairobi,
  type DateText,
  type Instant,
} from './internal/calendar'
import { isWhole, type Unchecked } from './internal/validation'
import { assertCents, CENTS_PER_KES, roundHalfUpToKes } from './money'
import { adjustmentAt, type PriceRule } from './priceRules'
import { HOUR_MS, MINUTE_MS } from './time'
import { SCORE_BANDS, type ScoreBand } from './trust'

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
const WEEKLY_DISCOUNT_NIGHTS = 7
const MONTHLY_DISCOUNT_NIGHTS = 28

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
export const STAY_NEW_GUEST_MAX_NIGHTS = 3
export const STAY_NEW_GUEST_MAX_GUESTS = 4
/** Other booking sites tell of their guests late, so their calendars need days of notice. */
export const STAY_SYNCED_MIN_ADVANCE_DAYS = 2

/** The address and the way in show this long before check-in. */
export const STAY_ACCESS_REVEAL_MS = 24 * HOUR_MS
export const STAY_GPS_CHECKIN_RADIUS_M = 200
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
const NIGHT_PRICED_AT_MIN = 18 * 60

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

// Checks

export type StaySettingsProblem =
  | 'NIGHTLY_PRICE_REQUIRED'
  | 'ROOM_TOO_BIG'
  | 'INVALID_GUESTS'
  | 'INVALID_FEES'
  | 'INVALID_NIGHTS'
  | 'INVALID_DISCOUNT'
  | 'INVALID_CHECK_IN_TIME'
  | 'INVALID_CHECK_OUT_TIME'

export function validateStaySettings(
  settings: Unchecked<StaySettings>,
): StaySettingsProblem | null {
  const { category, nightlyCents, maxGuests, baseGuests, minNights, maxNights } = settings

  if (!isWhole(nightlyCents, 1)) return 'NIGHTLY_PRICE_REQUIRED'

  const isRoom = category === 'stays_room'
  const sleepsTooMany = Number(maxGuests) > STAY_ROOM_MAX_GUESTS
  if (isRoom && (sleepsTooMany || Number(settings.bedrooms ?? 1) > 1)) return 'ROOM_TOO_BIG'

  if (!isWhole(maxGuests, 1, STAY_MAX_GUESTS) || !isWhole(baseGuests, 1, maxGuests)) {
    return 'INVALID_GUESTS'
  }
  if (!isWhole(settings.extraGuestCents, 0) || !isWhole(settings.cleaningCents, 0, nightlyCents)) {
    return 'INVALID_FEES'
  }
  if (!isWhole(maxNights, 1, STAY_MAX_NIGHTS) || !isWhole(minNights, 1, maxNights)) {
    return 'INVALID_NIGHTS'
  }
  const discounts = [settings.weeklyDiscountBps ?? 0, settings.monthlyDiscountBps ?? 0]
  if (!discounts.every((bps) => isWhole(bps, 0, STAY_MAX_DISCOUNT_BPS))) return 'INVALID_DISCOUNT'

  if (!isWhole(settings.checkInMin, ...STAY_CHECK_IN_RANGE)) return 'INVALID_CHECK_IN_TIME'
  if (!isWhole(settings.checkOutMin, ...STAY_CHECK_OUT_RANGE)) return 'INVALID_CHECK_OUT_TIME'
  return null
}

export interface StayBookingRequest {
  checkIn: DateText
  checkOut: DateText
  guests: number
  settings: Pick<StaySettings, 'minNights' | 'maxNights' | 'maxGuests'>
  band: ScoreBand
  /** The lowest band that the host takes. */
  minBand?: ScoreBand | null
  now: Instant
  /** Of this guest, as a guest. */
  completedBookings: number
  /** The listing's calendar is filled from other booking sites too. */
  calendarSynced: boolean
  /** Only `false` turns same-day guests away. */
  sameDay?: boolean | null
}

export type StayBookingProblem =
  | 'INVALID_DATES'
  | 'BELOW_MINIMUM_NIGHTS'
  | 'TOO_LONG'
  | 'TOO_MANY_GUESTS'
  | 'SCORE_RESTRICTED'
  | 'HOST_REQUIRES_HIGHER_SCORE'
  | 'TOO_FAR_AHEAD'
  | 'NEW_GUEST_LIMIT'
  | 'TOO_SOON'

export function stayBookingProblem(request: StayBookingRequest): StayBookingProblem | null {
  const { checkIn, checkOut, guests, settings, band, minBand, completedBookings } = request

  if (!isStayDate(checkIn) || !isStayDate(checkOut)) return 'INVALID_DATES'
  const nights = nightsBetween(checkIn, checkOut)
  if (nights < 1) return 'INVALID_DATES'
  if (nights < settings.minNights) return 'BELOW_MINIMUM_NIGHTS'
  if (nights > settings.maxNights) return 'TOO_LONG'
  if (!isWhole(guests, 1, settings.maxGuests)) return 'TOO_MANY_GUESTS'

  if (band === 'restricted') return 'SCORE_RESTRICTED'
  const isWorse = (a: ScoreBand, b: ScoreBand) => SCORE_BANDS.indexOf(a) > SCORE_BANDS.indexOf(b)
  if (minBand && isWorse(band, minBand)) return 'HOST_REQUIRES_HIGHER_SCORE'

  const daysAhead = nightsBetween(eatDateOf(request.now), checkIn)
  if (daysAhead < 0) return 'INVALID_DATES'
  if (daysAhead > STAY_MAX_ADVANCE_DAYS) return 'TOO_FAR_AHEAD'

  const isBigForFirstStay = nights > STAY_NEW_GUEST_MAX_NIGHTS || guests > STAY_NEW_GUEST_MAX_GUESTS
  if (completedBookings === 0 && isBigForFirstStay) return 'NEW_GUEST_LIMIT'

  return isTooSoon(request, daysAhead) ? 'TOO_SOON' : null
}

function isTooSoon(
  { calendarSynced, sameDay, band, now }: StayBookingRequest,
  daysAhead: number,
): boolean {
  if (calendarSynced && daysAhead < STAY_SYNCED_MIN_ADVANCE_DAYS) return true

  const { minute } = nairobi(now)
  if (daysAhead === 0) {
    return sameDay === false || !STAY_SAME_DAY_BANDS.includes(band) || minute >= STAY_SAME_DAY_UNTIL
  }
  return daysAhead === 1 && sameDay === false && minute >= STAY_NEXT_DAY_CUTOFF
}

/** Eight in the morning after the check-in day. */
export const stayNoShowAt = (checkInStart: Instant): Date =>
  new Date(eatDateAt(eatDateOf(msOf(checkInStart) + DAY_MS), STAY_NO_SHOW_HOUR * MINUTES_PER_HOUR))

// A home's whereabouts, before it is booked

export const hidesExactLocation = (subcategory: ListingCategory): boolean =>
  groupOf(subcategory) === 'stays'

/** About 550 metres. */
const GRID_DEGREES = 0.005
const MAX_SHIFT_DEGREES = 0.0015

/**
 * A public point near the home. It is the middle of a patch of the map moved a little, and always
 * the same for a seed: points that changed could be averaged to find the door.
 */
export function approxPoint(seed: string, lat: number, lng: number): { lat: number; lng: number } {
  const hash = fnv1a(seed)
  const blur = (degrees: number, hash16: number) => {
    const patch = Math.round(degrees / GRID_DEGREES) * GRID_DEGREES
    const shift = (hash16 / 0xffff - 0.5) * 2 * MAX_SHIFT_DEGREES
    return Math.round((patch + shift) * 100_000) / 100_000
  }
  return { lat: blur(lat, hash >>> 16), lng: blur(lng, hash & 0xffff) }
}

function fnv1a(text: string): number {
  let hash = 2_166_136_261
  for (let i = 0; i < text.length; i++) {
    hash = Math.imul(hash ^ text.charCodeAt(i), 16_777_619) >>> 0
  }
  return hash
}

/**
 * The area and city of an address that reads from the house outwards, or null when it says neither.
 * "Flat 3, 12 Riverside Drive, Westlands, Nairobi" becomes "Westlands, Nairobi".
 */
export function areaOnly(address?: string | null): string | null {
  const parts = (address ?? '')
    .split(',')
    .map((part) => part.trim())
    .filter(Boolean)
  // The first part of several names the house or its road.
  const beyondTheDoor = parts.length > 1 ? parts.slice(1) : parts
  const areas = beyondTheDoor.slice(-2).filter((part) => !hasHouseNumber(part))
  return areas.join(', ') || null
}

/** "Nairobi 00100" has none: five digits are a postal code. */
const hasHouseNumber = (part: string): boolean => /\d/.test(part.replace(/\b\d{5}\b/, ''))
