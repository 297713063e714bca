/** Wellness plans that a company pays for its people, and the places that others' money may go to. */
import type { AdventureKind } from './activityTypes'
import type { ListingCategory, PlaceKind } from './categories'
import { monthStart, msOf, type Instant } from './internal/calendar'
import { isRecord, isWhole } from './internal/validation'
import { CENTS_PER_KES, kes } from './money'
import type { ServiceDocumentKind } from './services'

export const WELLNESS_KINDS = [
  'fitness',
  'sport',
  'recovery',
  'training',
  'classes',
  'outdoors',
] as const
export type WellnessKind = (typeof WELLNESS_KINDS)[number]

export const WELLNESS_KIND_LABEL: Record<WellnessKind, string> = {
  fitness: '🏋️ Gyms & pools',
  sport: '⚽ Pitches & courts',
  recovery: '💆 Massage & spa',
  training: '💪 Personal training',
  classes: '🧘 Classes',
  outdoors: '🥾 Hikes & runs',
}

const KIND_OF_CATEGORY: Partial<Record<PlaceKind, WellnessKind>> = {
  sports_gym: 'fitness',
  sports_pool: 'fitness',
  sports_pitch: 'sport',
  sports_court: 'sport',
  services_massage: 'recovery',
  services_spa: 'recovery',
  services_training: 'training',
}

const KIND_OF_ACTIVITY: Partial<Record<AdventureKind, WellnessKind>> = {
  class: 'classes',
  adventure: 'outdoors',
}

/** Which part of a plan covers a listing or an activity, or null when none does. */
export const wellnessKindOf = ({
  category,
  adventureKind,
}: {
  category?: PlaceKind | null
  adventureKind?: AdventureKind | null
}): WellnessKind | null =>
  (category && KIND_OF_CATEGORY[category]) ||
  (adventureKind && KIND_OF_ACTIVITY[adventureKind]) ||
  null

// Plans

export const WELLNESS_PLAN_MAX = 10
export const WELLNESS_PLAN_NAME_MAX = 40
/** For one kind in a month. */
export const WELLNESS_ALLOWANCE_MAX_CENTS = kes(100_000)
/** Kinds used by fewer people than this are reported without a head count, for their privacy. */
export const WELLNESS_REPORT_MIN_PEOPLE = 3

/** Cents a month. */
export type WellnessAllowances = Partial<Record<WellnessKind, number>>

export function validWellnessAllowances(value: unknown): value is WellnessAllowances {
  if (!isRecord(value)) return false
  const entries = Object.entries(value)
  return (
    entries.length > 0 &&
    entries.every(
      ([kind, cents]) =>
        WELLNESS_KINDS.some((known) => known === kind) &&
        isWhole(cents, 1, WELLNESS_ALLOWANCE_MAX_CENTS) &&
        cents % CENTS_PER_KES === 0,
    )
  )
}

/** What the platform charges for each person on a plan, a month. */
export const WELLNESS_FEE_DEFAULT_KES = 200
export const WELLNESS_PILOT_MONTHS = 3

/**
 * When the free months end and the first bill falls due. The month of the first plan is the first
 * free one: from any day in March, three months are free until midnight of 1 June in Nairobi.
 */
export const wellnessPilotEnd = (firstPlanAt: Instant, months = WELLNESS_PILOT_MONTHS): number =>
  monthStart(firstPlanAt, Math.max(0, months))

export const WELLNESS_DEPENDANTS_MAX = 4
export const DEPENDANT_RELATIONSHIPS = ['spouse', 'child', 'other'] as const
export type DependantRelationship = (typeof DEPENDANT_RELATIONSHIPS)[number]

export const DEPENDANT_RELATIONSHIP_LABEL: Record<DependantRelationship, string> = {
  spouse: 'Spouse / partner',
  child: 'Child',
  other: 'Other family',
}

// Places that plans may pay

type Papers = readonly ServiceDocumentKind[]

export const WELLNESS_VENUE_DOCUMENTS: Partial<Record<ListingCategory, Papers>> = {
  sports_gym: ['business_permit'],
  sports_pool: ['business_permit'],
  sports_pitch: ['business_permit'],
  sports_court: ['business_permit'],
  services_massage: ['business_permit', 'therapist_cert'],
  services_spa: ['business_permit'],
  services_training: ['trainer_cert'],
}
export const WELLNESS_VERIFICATION_GRACE_DAYS = 30

/** Null when no plan covers such a place. Until `requiredFrom`, plans pay without the papers too. */
export function wellnessVenueStatus(
  subcategory: ListingCategory,
  acceptedPapers: readonly string[],
  requiredFrom?: Instant | null,
  now: Instant = Date.now(),
) {
  const needed = WELLNESS_VENUE_DOCUMENTS[subcategory]
  if (!needed) return null

  const missing = without(needed, acceptedPapers)
  const verified = missing.length === 0
  return {
    needed,
    missing,
    verified,
    plansPay: verified || requiredFrom == null || msOf(now) < msOf(requiredFrom),
    requiredFrom: requiredFrom == null ? null : new Date(msOf(requiredFrom)).toISOString(),
  }
}

// Verified businesses: the only ones that a family payer's money goes to, and a company's too from
// a date that the platform sets

export type VerifiedBusinessRule =
  | { kind: 'docs'; docs: Papers }
  /** Its papers were checked before it went live. */
  | { kind: 'live' }
  /** Verified when its owner's identity is. */
  | { kind: 'owner_id' }

export function verifiedBusinessRule(subcategory: ListingCategory): VerifiedBusinessRule {
  const venuePapers = WELLNESS_VENUE_DOCUMENTS[subcategory]
  if (venuePapers) return { kind: 'docs', docs: venuePapers }
  if (subcategory === 'services_chef') return { kind: 'docs', docs: ['food_handler_cert'] }
  if (/^(stays|aircraft)_/.test(subcategory)) return { kind: 'live' }
  if (/^(car|motorbike|van|truck)$/.test(subcategory)) return { kind: 'owner_id' }
  return { kind: 'docs', docs: ['business_permit'] }
}

export function verifiedBusinessStatus(
  subcategory: ListingCategory,
  acceptedPapers: readonly string[],
  ownerVerified: boolean,
): { verified: boolean; missing: Papers; rule: VerifiedBusinessRule['kind'] } {
  const rule = verifiedBusinessRule(subcategory)
  const missing = rule.kind === 'docs' ? without(rule.docs, acceptedPapers) : []
  const verified = rule.kind === 'owner_id' ? ownerVerified : missing.length === 0
  return { verified, missing, rule: rule.kind }
}

const without = (papers: Papers, accepted: readonly string[]): Papers =>
  papers.filter((paper) => !accepted.includes(paper))
