/** Families: one person pays for up to six, teens among them, within limits. */
import { monthStart, nairobi, type Instant } from './internal/calendar'
import { kes } from './money'
import { activityGroupOf } from './promotions'
import { HOUR_MS } from './time'

export const FAMILY_MAX_MEMBERS = 6

/** What a member is to the payer. */
export const FAMILY_RELATIONSHIPS = ['spouse', 'child', 'other'] as const
export type FamilyRelationship = (typeof FAMILY_RELATIONSHIPS)[number]

/** The charge that checks a card when it is saved. It is given back at once. */
export const FAMILY_CARD_CHECK_CENTS = kes(10)

// What members may book

/** The groups that a payer can allow an adult. */
export const FAMILY_ADULT_GROUPS = [
  'sports',
  'classes',
  'adventures',
  'events',
  'parking',
  'workspace',
  'stays',
  'car',
  'services',
  'venue',
] as const
export type FamilyGroup = (typeof FAMILY_ADULT_GROUPS)[number]

export const FAMILY_ADULT_DEFAULT_GROUPS = [
  'sports',
  'parking',
  'workspace',
  'classes',
  'adventures',
] as const satisfies readonly FamilyGroup[]

export const FAMILY_TEEN_GROUPS = [
  'sports',
  'classes',
  'adventures',
] as const satisfies readonly FamilyGroup[]

/** The groups that activities are promoted in are the groups that a payer allows. */
export const activityFamilyGroup = activityGroupOf

// Limits. What goes over one becomes a request to the payer.

/** While the payer decides, the slot is held. */
export const FAMILY_REQUEST_HOLD_MS = 2 * HOUR_MS

export function familyLimitProblem(
  limits: { bookingLimitCents?: number | null; monthlyLimitCents?: number | null },
  amountCents: number,
  spentThisMonthCents: number,
): 'over_booking' | 'over_month' | null {
  if (amountCents > (limits.bookingLimitCents ?? Infinity)) return 'over_booking'
  const monthCents = spentThisMonthCents + amountCents
  return monthCents > (limits.monthlyLimitCents ?? Infinity) ? 'over_month' : null
}

/** A family's monthly limits count from here. */
export const familyMonthStart = (at: Instant = Date.now()): number => monthStart(at)

// Teens, whose accounts a parent or guardian opens

export const TEEN_MIN_AGE = 13
export const ADULT_AGE = 18
/** "13–17" */
export const TEEN_AGES = `${TEEN_MIN_AGE}–${ADULT_AGE - 1}`

/** Goes with the text: consent is recorded with the version that was read. */
export const TEEN_CONSENT_VERSION = '2026-11-21'
export const TEEN_CONSENT_TEXT =
  'I am this child’s parent or guardian. I agree to ZUVO’s Terms and Privacy Policy for them, I am responsible for their bookings and what they cost, and I can close their account at any time.'

/** Whole years, by Nairobi's calendar. Born on 29 February, one turns older on 1 March. */
export function ageOn(dateOfBirth: Instant, at: Instant = Date.now()): number {
  const birth = nairobi(dateOfBirth)
  const today = nairobi(at)
  const hadBirthday =
    today.month > birth.month || (today.month === birth.month && today.day >= birth.day)
  return today.year - birth.year - (hadBirthday ? 0 : 1)
}

/** A child whose date of birth is missing is taken for a teen. */
export const isTeen = (
  person: { guardianId?: string | null; dateOfBirth?: Instant | null },
  at: Instant = Date.now(),
): boolean =>
  Boolean(person.guardianId) &&
  (person.dateOfBirth == null || ageOn(person.dateOfBirth, at) < ADULT_AGE)
