/** Durations, and the limits in time and space that the marketplace runs on. */

export { addDays, DAY_MS, monthStart } from './internal/calendar'
export type { DateText, Instant, Weekday } from './internal/calendar'

export const MINUTE_MS = 60_000
export const HOUR_MS = 60 * MINUTE_MS

// Paying by M-Pesa

/** How long the prompt on the payer's phone is waited for. */
export const STK_PUSH_TIMEOUT_MS = 5 * MINUTE_MS
export const STK_RESEND_AFTER_MS = MINUTE_MS
/** How long an unpaid booking keeps its slot. */
export const SLOT_HOLD_MS = 10 * MINUTE_MS

// Disputes and venue enquiries

/** The outer limits. What a booking's screen offers is in `GROUP_RULES`, which is finer. */
export const DISPUTE_WINDOW_HOURS = { standard: 2, venue: 24 } as const

export const VENUE_OWNER_RESPONSE_SLA_MS = 24 * HOUR_MS
/** An enquiry unanswered for this long alerts operations, four hours before it is overdue. */
export const VENUE_OWNER_RESPONSE_ALERT_MS = 20 * HOUR_MS
export const VENUE_QUOTE_VALIDITY_MS = 48 * HOUR_MS

// Checking in and running a booking

/** Minutes before the end of a running booking at which its renter is warned. */
export const SESSION_WARNINGS_MIN = [30, 10] as const
/** Nobody checked in this long after the start: a no-show. */
export const NO_SHOW_AFTER_MS = 30 * MINUTE_MS
/** How long after the start the booking's QR still checks in. */
export const BOOKING_QR_GRACE_MS = 30 * MINUTE_MS
export const CHECKIN_OPENS_BEFORE_START_ENFORCED = true
/** Greatest distance from the listing for a check-in by location. */
export const GPS_CHECKIN_RADIUS_M = 100
/** Time spent inside that radius before the phone checks in by itself. */
export const GPS_AUTO_CHECKIN_DWELL_MS = 3 * MINUTE_MS
/** Position fixes vaguer than this don't count towards an automatic check-in. */
export const GPS_AUTO_CHECKIN_MAX_ACCURACY_M = 50
/** Greatest distance between the scanning phone and the listing. */
export const QR_SCAN_MAX_DISTANCE_M = 500

/** One-time sign-in codes, sent by SMS. */
export const OTP = {
  length: 6,
  validityMs: 10 * MINUTE_MS,
  resendAfterMs: MINUTE_MS,
  sendsPerPhonePerHour: 3,
  /** The wait of a phone that asked for too many codes. */
  phoneLockoutMs: HOUR_MS,
  /** After these the code is void, and a new one is needed. */
  wrongAttemptsPerCode: 3,
  /** After these, over several codes within the window, the phone is locked for a day. */
  wrongAttemptsBeforeDayLock: 5,
  wrongAttemptsWindowMs: 30 * MINUTE_MS,
  dayLockMs: 24 * HOUR_MS,
  sendsPerIpPerHour: 100,
} as const

// Times an owner keeps for themselves

export const BLOCK_MAX_SPAN_DAYS = 14
export const BLOCK_MAX_REPEAT_WEEKS = 12
