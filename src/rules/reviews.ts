/** What renters and owners say about each other afterwards, and what it does to their scores. */
import { msOf, type Instant } from './internal/calendar'
import { HOUR_MS } from './time'
import type { OwnerScoreEvent, ScoreEvent } from './trust'

/** A review can be written until this long after the session. */
export const REVIEW_WINDOW_MS = 48 * HOUR_MS
/** A review that isn't published yet can be changed for this long. */
export const REVIEW_EDIT_MS = 48 * HOUR_MS

export const REVIEW_COMMENT_MAX = 600
export const REVIEW_RESPONSE_MAX = 600

export const REVIEW_REPORT_REASONS = [
  'fake',
  'abuse',
  'off_platform',
  'not_about_stay',
  'other',
] as const
export type ReviewReportReason = (typeof REVIEW_REPORT_REASONS)[number]

/** Reported this often, a review is hidden until somebody has looked at it. */
export const REVIEW_AUTO_HIDE_REPORTS = 3

export const REVIEW_TAGS = {
  renter_reviews_listing: {
    positive: [
      'As described',
      'Clean',
      'Easy to find',
      'Friendly host',
      'Good value',
      'Ready on time',
    ],
    negative: [
      'Not as described',
      'Not clean',
      'Hard to find',
      'Host was late',
      'Overpriced',
      'Something broken',
    ],
  },
  owner_reviews_renter: {
    positive: ['Left it clean', 'On time', 'Respectful', 'Easy to talk to'],
    negative: ['Left a mess', 'Late', 'Rude', 'Damaged something', 'Broke the rules'],
  },
} as const
export type ReviewDirection = keyof typeof REVIEW_TAGS

const MAX_TAGS = 4
const POSITIVE_FROM_STARS = 4

export const reviewDeadline = (sessionEnd: Instant): number => msOf(sessionEnd) + REVIEW_WINDOW_MS

export const canEditReview = (writtenAt: Instant, published: boolean, now: Instant): boolean =>
  !published && msOf(now) - msOf(writtenAt) < REVIEW_EDIT_MS

/** The tags that fit the stars, each once, the first four. */
export function cleanReviewTags(
  direction: ReviewDirection,
  rating: number,
  tags: readonly string[] = [],
): string[] {
  const { positive, negative } = REVIEW_TAGS[direction]
  const allowed: readonly string[] = rating >= POSITIVE_FROM_STARS ? positive : negative
  return [...new Set(tags)].filter((tag) => allowed.includes(tag)).slice(0, MAX_TAGS)
}

/** Stars from 1 to 5 count, anything else doesn't. The average has two decimals: 4.33. */
export function ratingSummary(ratings: readonly number[]) {
  const distribution = [1, 2, 3, 4, 5].map(
    (stars) => ratings.filter((rating) => rating === stars).length,
  )
  const count = distribution.reduce((total, reviews) => total + reviews, 0)
  const stars = distribution.reduce((total, reviews, index) => total + reviews * (index + 1), 0)
  return {
    average: count === 0 ? 0 : Math.round((stars / count) * 100) / 100,
    count,
    distribution,
  }
}

/**
 * Whose score a review moves, and by which event. An owner's score follows how true the listing
 * was, not how much the renter liked it.
 */
export function reviewScoreEvent(
  direction: ReviewDirection,
  { rating, accuracy }: { rating: number; accuracy?: number | null },
): { role: 'renter'; event: ScoreEvent } | { role: 'owner'; event: OwnerScoreEvent } | null {
  if (direction === 'owner_reviews_renter') {
    if (rating === 5) return { role: 'renter', event: 'ownerReviewPositive' }
    return rating <= 2 ? { role: 'renter', event: 'ownerReviewNegative' } : null
  }
  if (accuracy == null) return null
  if (accuracy === 5) return { role: 'owner', event: 'listingAccurate' }
  return accuracy <= 2 ? { role: 'owner', event: 'listingInaccurate' } : null
}
