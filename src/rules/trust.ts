/** The trust score of renters and owners: 0 to 1000, in eight bands. */
import type { ListingGroup } from './categories'

export const MIN_SCORE = 0
export const MAX_SCORE = 1000
export const NEW_RENTER_START_SCORE = 500

/** Best first. */
export const SCORE_BANDS = [
  'elite',
  'trusted',
  'reliable',
  'developing',
  'neutral',
  'caution',
  'warning',
  'restricted',
] as const
export type ScoreBand = (typeof SCORE_BANDS)[number]

export const LOWEST_SCORE: Record<ScoreBand, number> = {
  elite: 900,
  trusted: 800,
  reliable: 700,
  developing: 600,
  neutral: 500,
  caution: 400,
  warning: 300,
  restricted: MIN_SCORE,
}

/** Scales the protection fee: 100 is the plain fee, 250 two and a half times it. */
export const RISK_MULTIPLIER_HUNDREDTHS: Record<ScoreBand, number> = {
  elite: 70,
  trusted: 80,
  reliable: 90,
  developing: 100,
  neutral: 120,
  caution: 150,
  warning: 200,
  restricted: 250,
}

export const BAND_LABEL: Record<ScoreBand, string> = {
  elite: 'Elite',
  trusted: 'Trusted',
  reliable: 'Reliable',
  developing: 'Developing',
  neutral: 'Neutral',
  caution: 'Caution',
  warning: 'Warning',
  restricted: 'Restricted',
}

export function bandForScore(score: number): ScoreBand {
  if (!Number.isInteger(score) || score < MIN_SCORE || score > MAX_SCORE) {
    throw new Error(`score must be an integer 0–1000, got ${score}`)
  }
  return SCORE_BANDS.find((band) => score >= LOWEST_SCORE[band]) ?? 'restricted'
}

// What a band may do

export const RESTRICTED_ALLOWED_GROUPS: readonly ListingGroup[] = ['sports', 'parking']

const GROUPS_CAREFUL_WITH_CAUTION: readonly ListingGroup[] = ['car', 'venue', 'aircraft']

/**
 * Whether the owner approves this renter's booking first. Never for "restricted": those renters
 * are stopped before, by the allowed groups and the deposit.
 */
export const requiresManualApproval = (band: ScoreBand, group: ListingGroup): boolean =>
  band === 'warning' || (band === 'caution' && GROUPS_CAREFUL_WITH_CAUTION.includes(group))

export const canList = (band: ScoreBand): boolean => band !== 'restricted'

/** What renters see of an owner's score, by the bookings the owner has completed. */
export const OWNER_BAND_FROM = 3
export const OWNER_SCORE_FROM = 10

export function ownerScoreVisibility(
  completedBookingsAsOwner: number,
): 'hidden' | 'band' | 'number' {
  if (completedBookingsAsOwner >= OWNER_SCORE_FROM) return 'number'
  return completedBookingsAsOwner >= OWNER_BAND_FROM ? 'band' : 'hidden'
}

// What moves a score

/** In display order; the weights are percent of the score. */
export const RENTER_DIMENSIONS = [
  { key: 'return_condition', label: 'Return condition', weight: 25 },
  { key: 'punctuality', label: 'Punctuality', weight: 20 },
  { key: 'communication', label: 'Communication', weight: 15 },
  { key: 'booking_integrity', label: 'Booking integrity', weight: 15 },
  { key: 'platform_loyalty', label: 'Loyalty', weight: 10 },
  { key: 'verification_depth', label: 'Verification', weight: 10 },
  { key: 'social_proof', label: 'Social proof', weight: 5 },
] as const
export type RenterDimension = (typeof RENTER_DIMENSIONS)[number]['key']

export const SCORE_EVENTS = {
  cleanReturn: { points: 8, dimension: 'return_condition' },
  onTimeReturn: { points: 4, dimension: 'punctuality' },
  lateReturn15to59: { points: -3, dimension: 'punctuality' },
  lateReturn60plus: { points: -8, dimension: 'punctuality' },
  cancellationUnder24h: { points: -10, dimension: 'booking_integrity' },
  noShow: { points: -15, dimension: 'booking_integrity' },
  lostDisputeRenter: { points: -20, dimension: 'booking_integrity' },
  kycVerified: { points: 8, dimension: 'verification_depth' },
  drivingLicenceVerified: { points: 5, dimension: 'verification_depth' },
  emergencyContactAdded: { points: 3, dimension: 'verification_depth' },
  fiftiethBooking: { points: 10, dimension: 'platform_loyalty' },
  mvpVotedByOpponents: { points: 3, dimension: 'social_proof' },
  ownerReviewPositive: { points: 2, dimension: 'social_proof' },
  ownerReviewNegative: { points: -3, dimension: 'communication' },
} as const satisfies Record<string, { points: number; dimension: RenterDimension }>
export type ScoreEvent = keyof typeof SCORE_EVENTS

/** The count of bookings that earns `fiftiethBooking`. */
export const FIFTIETH_BOOKING = 50

export const OWNER_SCORE_EVENTS = {
  lostDisputeOwner: { points: -15, dimension: 'reliability' },
  ownerCancellation: { points: -10, dimension: 'reliability' },
  cleanOwnerCompletion: { points: 5, dimension: 'reliability' },
  listingAccurate: { points: 3, dimension: 'listing_accuracy' },
  listingInaccurate: { points: -5, dimension: 'listing_accuracy' },
} as const
export type OwnerScoreEvent = keyof typeof OWNER_SCORE_EVENTS

export const applyScoreChange = (score: number, points: number): number =>
  Math.min(MAX_SCORE, Math.max(MIN_SCORE, score + points))

/** Early returns count as on time, and so does the first quarter of an hour. */
export function returnPunctualityEvent(minutesLate: number) {
  if (minutesLate >= 60) return 'lateReturn60plus'
  return minutesLate >= 15 ? 'lateReturn15to59' : 'onTimeReturn'
}

/** The rounded mean of the members' scores; a team without members has none. */
export function teamScore(memberScores: readonly number[]): number | null {
  if (memberScores.length === 0) return null
  const sum = memberScores.reduce((total, score) => total + score, 0)
  return Math.round(sum / memberScores.length)
}
