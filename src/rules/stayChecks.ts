/** What is wrong with a host's settings of a stay, or with a guest's wish. */
import type { ListingCategory } from './categories'
import { DAY_MS, msOf, nairobi, type DateText, type Instant } from './internal/calendar'
import { isWhole, type Unchecked } from './internal/validation'
import {
  eatDateAt,
  eatDateOf,
  isStayCategory,
  isStayDate,
  nightsBetween,
  STAY_CHECK_IN_RANGE,
  STAY_CHECK_OUT_RANGE,
  STAY_MAX_ADVANCE_DAYS,
  STAY_MAX_DISCOUNT_BPS,
  STAY_MAX_GUESTS,
  STAY_MAX_NIGHTS,
  STAY_NEW_GUEST_MAX_GUESTS,
  STAY_NEW_GUEST_MAX_NIGHTS,
  STAY_NEXT_DAY_CUTOFF,
  STAY_NO_SHOW_HOUR,
  STAY_ROOM_MAX_GUESTS,
  STAY_SAME_DAY_BANDS,
  STAY_SAME_DAY_UNTIL,
  STAY_SYNCED_MIN_ADVANCE_DAYS,
  type StaySettings,
} from './stays'
import { SCORE_BANDS, type ScoreBand } from './trust'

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

/** The nights are paid for: until they are over, nobody but the guest ends them. */
export const onlyGuestChecksOut = (
  subcategory: ListingCategory | null | undefined,
  paidEnd: Instant,
  now: Instant,
): boolean => isStayCategory(subcategory) && msOf(now) < msOf(paidEnd)

/** Eight in the morning after the check-in day. */
export const stayNoShowAt = (checkInStart: Instant): Date =>
  new Date(eatDateAt(eatDateOf(msOf(checkInStart) + DAY_MS), STAY_NO_SHOW_HOUR * 60))
