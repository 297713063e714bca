/**
 * Photos that settle an argument: the signed record of a car or venue at handover and at return,
 * and the evidence that either side adds to a booking.
 */
import { CAR_PHOTO_ANGLES, GROUP_RULES, type ListingGroup } from './categories'
import { DAY_MS, MINUTE_MS } from './time'

/** Taken when the renter takes over, and again when it is handed back. */
export const CONDITION_RECORD_TYPES = ['checkout', 'return'] as const
export type ConditionRecordType = (typeof CONDITION_RECORD_TYPES)[number]

export const CAR_ANGLES = CAR_PHOTO_ANGLES
export const VENUE_ANGLES = [
  'entrance',
  'main_area',
  'floor',
  'furniture',
  'washrooms',
  'kitchen_or_bar',
] as const
export type ConditionAngle = (typeof CAR_ANGLES)[number] | (typeof VENUE_ANGLES)[number]

export const ANGLE_LABEL: Record<ConditionAngle, string> = {
  front: 'Front',
  rear: 'Rear',
  driver_side: 'Driver side',
  passenger_side: 'Passenger side',
  interior_front: 'Interior front',
  interior_rear: 'Interior rear',
  dashboard: 'Dashboard (odometer)',
  boot: 'Boot',
  entrance: 'Entrance',
  main_area: 'Main area',
  floor: 'Floor',
  furniture: 'Furniture',
  washrooms: 'Washrooms',
  kitchen_or_bar: 'Kitchen / bar',
}

export const FUEL_LEVELS = ['empty', '1/4', '1/2', '3/4', 'full'] as const
export type FuelLevel = (typeof FUEL_LEVELS)[number]

export const requiresConditionRecord = (group: ListingGroup): boolean =>
  GROUP_RULES[group].conditionRecordRequired

export function requiredAngles(group: ListingGroup): readonly ConditionAngle[] {
  if (group === 'car') return CAR_ANGLES
  return group === 'venue' ? VENUE_ANGLES : []
}

export const missingAngles = (
  group: ListingGroup,
  taken: readonly ConditionAngle[],
): ConditionAngle[] => requiredAngles(group).filter((angle) => !taken.includes(angle))

/** Photos at handover are taken this long before the start at the earliest. */
export const CHECKOUT_RECORD_FROM_MS = DAY_MS

/** Characters, of whoever takes the photos. */
export const CONDITION_NOTES_MAX = 2000
/** Characters, of the renter who signs them. */
export const CONDITION_REMARK_MAX = 500

/** The one-time code with which the renter signs a record. */
export const CONDITION_OTP_TTL_MS = 10 * MINUTE_MS
export const CONDITION_OTP_MAX_ATTEMPTS = 5

/** From this score (0 to 1) the automatic check takes a photo to show damage. */
export const AI_DAMAGE_THRESHOLD = 0.5

// Evidence photos

export const EVIDENCE_STAGES = ['handover', 'during', 'return'] as const
export type EvidenceStage = (typeof EVIDENCE_STAGES)[number]

/** Picked or taken in one go. */
export const EVIDENCE_MAX_PER_BATCH = 6
export const EVIDENCE_MAX_PER_MESSAGE = 4
export const EVIDENCE_MAX_PER_BOOKING = 60
