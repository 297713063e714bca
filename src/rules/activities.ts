/**
 * Activities: adventures (trips and clubs), ticketed events, and classes. How long and how large
 * they may be, and what a ticket or a pass costs and gives back.
 */
import type { AdventureKind } from './activityTypes'
import { cancellationOutcome, type CancellationPolicy } from './cancellation'
import { DAY_MS, msOf, type Instant } from './internal/calendar'
import { isWhole, type Unchecked } from './internal/validation'
import { dailyAt, type DayFromSunday } from './internal/weeklyTimes'
import { assertCents, roundHalfUpToKes } from './money'
import { HOUR_MS, MINUTE_MS } from './time'

export type { DayFromSunday }

/** 45 is "45 min", 100 is "1.7h", 1,500 is "1 day 1h", 2,880 is "2 days". */
export function durationLabel(minutes: number): string {
  const dayMinutes = 24 * 60
  let days = Math.floor(minutes / dayMinutes)
  let hours = Math.round((minutes % dayMinutes) / 60)
  if (hours === 24) {
    days += 1
    hours = 0
  }
  if (days > 0) {
    const wholeDays = days === 1 ? '1 day' : `${days} days`
    return hours > 0 ? `${wholeDays} ${hours}h` : wholeDays
  }
  return minutes < 60 ? `${minutes} min` : `${Math.round(minutes / 6) / 10}h`
}

// Limits

export const ADVENTURE_MAX_CAPACITY = 500
export const CLASS_MAX_CAPACITY = 200
export const EVENT_MAX_CAPACITY = 5_000
export const ADVENTURE_MAX_DURATION_MINS = 14 * 24 * 60
export const ADVENTURE_MAX_PHOTOS = 10
export const ADVENTURE_MAX_SPOTS_PER_TICKET = 6

/** An activity date can be reviewed this long. */
export const ADVENTURE_REVIEW_WINDOW_MS = 14 * DAY_MS
/** Characters */
export const ADVENTURE_REVIEW_MAX = 600

// Dates

/** From so long before a date until its end, its host lets people in. */
export const ADVENTURE_CHECK_IN_FROM_MS = 2 * HOUR_MS

export const ADVENTURE_RECURRENCE = ['none', 'weekly'] as const
export type AdventureRecurrence = (typeof ADVENTURE_RECURRENCE)[number]

/** The dates of a weekly activity are made this far ahead. */
export const ADVENTURE_WEEKS_AHEAD = 4

/**
 * When a weekly activity takes place, from just after `from` to the same time of day `weeks`
 * later. Weekdays count from Sunday (0); `time` is Nairobi's, as "18:00".
 */
export function weeklySessionStarts(
  weekdays: readonly DayFromSunday[],
  time: string,
  from: Instant,
  weeks = ADVENTURE_WEEKS_AHEAD,
): number[] {
  return dailyAt(time, from, weeks * 7 + 1)
    .filter(({ at, weekday }) => at > msOf(from) && weekdays.includes(weekday))
    .map(({ at }) => at)
}

/** Hours before a new date at which its fewest people have to be there. */
export const ADVENTURE_CUTOFF_HOURS = 24

/** When it is decided, once, whether enough people come for a date to go ahead. */
export const minimumDueAt = (activity: { minCutoffHours: number }, start: Instant): number =>
  msOf(start) - activity.minCutoffHours * HOUR_MS

// Tickets

/** An unpaid ticket keeps its places this long. */
export const ADVENTURE_HOLD_MS = 10 * MINUTE_MS
/** Who is next on the waiting list has this long to pay for a place that came free. */
export const WAITLIST_OFFER_MS = 2 * HOUR_MS

/** Buyers pay no platform fee: it comes out of the host's income. */
export function adventureTicketPrice(priceCents: number, places: number) {
  const baseCents = Math.max(0, priceCents * places)
  assertCents(baseCents, 'baseCents')
  return { baseCents, platformFeeCents: 0, platformFeeBps: 0, totalCents: baseCents }
}

export const eventTicketPrice = adventureTicketPrice

/**
 * A host who cancels gives back the price and the fees. An attendee who cancels gets what the
 * activity's policy leaves of the price.
 */
export function adventureRefund(cancelled: {
  by: 'host' | 'attendee'
  policy: CancellationPolicy
  start: Instant
  now: Instant
  baseCents: number
  feesCents: number
}) {
  const outcome = cancellationOutcome({
    ...cancelled,
    by: cancelled.by === 'host' ? 'owner' : 'renter',
    depositCents: 0,
  })
  return {
    refundCents: outcome.renterRefundCents,
    hostKeepsCents: outcome.ownerKeepsCents,
    refundPercent: outcome.refundPercent,
  }
}

// Ticket tiers of an event, such as "Regular" and "VIP"

export const EVENT_MAX_TIERS = 8
/** Characters */
export const EVENT_TIER_NAME_MAX = 30
/** A tier is free, or costs at least this. */
export const TIER_MIN_PRICE_CENTS = 5_000

export type TierProblem =
  | 'TOO_MANY_TIERS'
  | 'INVALID_TIER_NAME'
  | 'DUPLICATE_TIER_NAME'
  | 'INVALID_TIER_PRICE'
  | 'INVALID_TIER_CAPACITY'
  | 'TIERS_OVER_CAPACITY'

/** `capacity` is the event's. An event without tiers sells plain tickets. */
export function validateTiers(
  tiers: readonly Unchecked<{ name: string; priceCents: number; capacity: number }>[],
  capacity: number,
): TierProblem | null {
  if (tiers.length > EVENT_MAX_TIERS) return 'TOO_MANY_TIERS'

  const names = new Set<string>()
  let places = 0
  for (const tier of tiers) {
    const name = typeof tier.name === 'string' ? tier.name.trim().toLowerCase() : ''
    if (!isWhole([...name].length, 1, EVENT_TIER_NAME_MAX)) return 'INVALID_TIER_NAME'
    if (names.has(name)) return 'DUPLICATE_TIER_NAME'
    names.add(name)

    const isFree = tier.priceCents === 0
    if (!isFree && !isWhole(tier.priceCents, TIER_MIN_PRICE_CENTS)) return 'INVALID_TIER_PRICE'
    if (!isWhole(tier.capacity, 1)) return 'INVALID_TIER_CAPACITY'
    places += tier.capacity
  }
  return places > capacity ? 'TIERS_OVER_CAPACITY' : null
}

/** `salesEndAt` may be as the server writes it, "2027-03-05T15:00:00Z". */
export const tierOnSale = (
  tier: { active: boolean; salesEndAt?: Instant | string | null },
  now: Instant,
): boolean =>
  tier.active && (tier.salesEndAt == null || new Date(tier.salesEndAt).getTime() > msOf(now))

// Monthly passes

export const PASS_PERIOD_MS = 30 * DAY_MS
/** The holder is reminded to renew this long before the end. */
export const PASS_REMINDER_MS = 72 * HOUR_MS
/** An unused pass is refunded in full this long after paying. */
export const PASS_COOLING_OFF_MS = 48 * HOUR_MS
/** An unpaid purchase is kept this long. */
export const PASS_HOLD_MS = 15 * MINUTE_MS

/** A pass renewed early starts where the current one ends, so that no day is lost. */
export function nextPassPeriod(now: Instant, currentEnd?: Instant | null) {
  const startsAt = Math.max(msOf(now), msOf(currentEnd ?? now))
  return { startsAt, endsAt: startsAt + PASS_PERIOD_MS }
}

/**
 * Holders can change their mind for two days, until they use the pass. When the host ends it,
 * the time still to come is paid back, in whole shillings.
 */
export function passRefund(pass: {
  by: 'holder' | 'host'
  used: boolean
  now: Instant
  paidAt: Instant
  baseCents: number
  startsAt: Instant
  endsAt: Instant
}): number {
  const now = msOf(pass.now)
  if (pass.by === 'holder') {
    return !pass.used && now - msOf(pass.paidAt) <= PASS_COOLING_OFF_MS ? pass.baseCents : 0
  }
  const start = msOf(pass.startsAt)
  const end = msOf(pass.endsAt)
  if (now >= end) return 0
  // The server computes in this order; another one can differ by a shilling.
  const shareLeft = (end - Math.max(now, start)) / (end - start)
  return Math.floor((pass.baseCents * shareLeft) / 100) * 100
}

// What hosts earn

/** The platform's share of ticket income: 5 % of events, 7 % of adventures and classes. */
export const EVENT_ORGANISER_FEE_BPS = 500
export const ADVENTURE_HOST_FEE_BPS = 700
/** A date's income is paid out this long after it. */
export const ADVENTURE_RELEASE_AFTER_MS = 24 * HOUR_MS

export const hostFeeBps = (kind: AdventureKind): number =>
  kind === 'event' ? EVENT_ORGANISER_FEE_BPS : ADVENTURE_HOST_FEE_BPS

export function organiserPayout(grossCents: number, feeBps = EVENT_ORGANISER_FEE_BPS) {
  const feeCents = grossCents > 0 ? roundHalfUpToKes(grossCents * feeBps, 10_000) : 0
  return { grossCents, feeCents, netCents: grossCents - feeCents }
}

// Gifts to an event's cause

export const CONTRIBUTION_MIN_CENTS = 5_000
export const CONTRIBUTION_MAX_CENTS = 50_000_000
/** Characters */
export const CONTRIBUTION_MESSAGE_MAX = 140

/** A gift carries no fee. */
export function contributionPrice(amountCents: number) {
  assertCents(amountCents, 'amountCents')
  return { amountCents, feeCents: 0, totalCents: amountCents }
}

/** How much of the goal is reached, in whole percent up to 100. Null without a goal. */
export const goalPercent = (raisedCents: number, goalCents?: number | null): number | null =>
  goalCents ? Math.min(100, Math.floor((raisedCents / goalCents) * 100)) : null
