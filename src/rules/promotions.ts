/**
 * Paid promotion: what puts a listing or an activity on the sponsored cards among the results.
 * "featured" is paid in advance by the week (events: once), "boost" by an extra share of each
 * booking it brings, "cpc" by the tap.
 */
import type { AdventureKind } from './activityTypes'
import type { ListingGroup } from './categories'
import { DAY_MS, EAT_OFFSET_MS, msOf, type Instant } from './internal/calendar'
import { assertCents, CENTS_PER_KES } from './money'

export const ACTIVITY_GROUPS = ['adventures', 'events', 'classes'] as const
export type ActivityGroup = (typeof ACTIVITY_GROUPS)[number]

/** Aircraft can't be promoted. */
export type PromotionGroup = Exclude<ListingGroup, 'aircraft'> | ActivityGroup

export const isActivityGroup = (group: ListingGroup | ActivityGroup): group is ActivityGroup =>
  ACTIVITY_GROUPS.some((activityGroup) => activityGroup === group)

export function activityGroupOf(kind: AdventureKind): ActivityGroup {
  if (kind === 'event') return 'events'
  return kind === 'class' ? 'classes' : 'adventures'
}

// Featured

/** What a Featured week costs (an event: its whole run), and how many are sold at a time. */
export const DEFAULT_PROMOTION_PRICES: Record<PromotionGroup, { weekKes: number; slots: number }> =
  {
    sports: { weekKes: 1000, slots: 2 },
    car: { weekKes: 1500, slots: 2 },
    parking: { weekKes: 500, slots: 2 },
    workspace: { weekKes: 1000, slots: 2 },
    venue: { weekKes: 2000, slots: 2 },
    stays: { weekKes: 1500, slots: 2 },
    services: { weekKes: 800, slots: 2 },
    adventures: { weekKes: 800, slots: 2 },
    classes: { weekKes: 800, slots: 2 },
    events: { weekKes: 1500, slots: 2 },
  }

export const FEATURED_MAX_WEEKS = 4
/** An event is featured from this long before it starts. */
export const FEATURED_EVENT_LEAD_DAYS = 28

export const pricedPerEvent = (group: ListingGroup | ActivityGroup): boolean => group === 'events'

export function featuredQuote(
  weekKes: number,
  weeksAsked: number,
  now: Instant,
): { weeks: number; priceCents: number; endsAt: number } {
  const weeks = Math.min(FEATURED_MAX_WEEKS, Math.max(1, Math.floor(weeksAsked)))
  const priceCents = weekKes * CENTS_PER_KES * weeks
  assertCents(priceCents, 'priceCents')
  return { weeks, priceCents, endsAt: msOf(now) + weeks * 7 * DAY_MS }
}

/** Null once the event has started, which is when its promotion ends. */
export function featuredEventQuote(
  priceKes: number,
  end: Instant,
  now: Instant,
): { priceCents: number; startsAt: number; endsAt: number } | null {
  const endsAt = msOf(end)
  if (endsAt <= msOf(now)) return null
  const priceCents = Math.round(priceKes) * CENTS_PER_KES
  assertCents(priceCents, 'priceCents')
  return {
    priceCents,
    startsAt: Math.max(msOf(now), endsAt - FEATURED_EVENT_LEAD_DAYS * DAY_MS),
    endsAt,
  }
}

// Boost

export const BOOST_BPS_OPTIONS = [300, 500, 800, 1000] as const
export const BOOST_DEFAULT_BPS = 500
/** A booking counts as brought by a sponsored card when it is made this soon after a tap. */
export const PROMOTION_ATTRIBUTION_DAYS = 7

/** What Boost takes from one booking's payout, rounded down to whole shillings. */
export function boostFeeCents(rentalCents: number, boostBps: number, capCents: number): number {
  if (!(rentalCents > 0 && boostBps > 0)) return 0
  const shillings = Math.floor((rentalCents * boostBps) / (10_000 * CENTS_PER_KES))
  return Math.max(0, Math.min(shillings * CENTS_PER_KES, capCents))
}

/** 500 is "5%", 250 "2.5%". */
export const bpsLabel = (bps: number): string => `${(bps / 100).toFixed(bps % 100 === 0 ? 0 : 1)}%`

// Pay per tap

export const CPC_MIN_BID_KES = 10
export const CPC_MAX_BID_KES = 500
export const CPC_DEFAULT_BID_KES = 20
export const CPC_MIN_DAILY_KES = 100
export const CPC_MAX_DAILY_KES = 50_000
export const CPC_DEFAULT_DAILY_KES = 500

export const DEFAULT_CPC_LIMITS = {
  minBidKes: CPC_MIN_BID_KES,
  maxBidKes: CPC_MAX_BID_KES,
  minDailyKes: CPC_MIN_DAILY_KES,
  maxDailyKes: CPC_MAX_DAILY_KES,
}

export type CpcProblem =
  'BID_TOO_LOW' | 'BID_TOO_HIGH' | 'BUDGET_TOO_LOW' | 'BUDGET_TOO_HIGH' | 'BUDGET_BELOW_BID'

export function cpcProblem(
  bidKes: number,
  dailyKes: number,
  limits = DEFAULT_CPC_LIMITS,
): CpcProblem | null {
  if (!Number.isInteger(bidKes) || bidKes < limits.minBidKes) return 'BID_TOO_LOW'
  if (bidKes > limits.maxBidKes) return 'BID_TOO_HIGH'
  if (!Number.isInteger(dailyKes) || dailyKes < limits.minDailyKes) return 'BUDGET_TOO_LOW'
  if (dailyKes > limits.maxDailyKes) return 'BUDGET_TOO_HIGH'
  return dailyKes < bidKes ? 'BUDGET_BELOW_BID' : null
}

/** Days since 1970-01-01, changing at midnight in Nairobi. */
export const nairobiDay = (at: Instant): number => Math.floor((msOf(at) + EAT_OFFSET_MS) / DAY_MS)

/** Whether the owner can still pay for one more tap today (a `nairobiDay`). */
export function cpcCanServe(
  promotion: {
    /** The `nairobiDay` on which `spentDayCents` was spent. */
    spentDay: number
    spentDayCents: number
    bidCents: number
    dailyBudgetCents: number
  },
  earningsCents: number,
  today: number,
): boolean {
  const { spentDay, spentDayCents, bidCents, dailyBudgetCents } = promotion
  const spentTodayCents = spentDay === today ? spentDayCents : 0
  return spentTodayCents + bidCents <= dailyBudgetCents && earningsCents >= bidCents
}

/** The taps that a daily limit pays for; both in the same unit. */
export const cpcTapsPerDay = (bid: number, dailyLimit: number): number =>
  bid > 0 ? Math.floor(dailyLimit / bid) : 0

// What may be promoted

export const PROMOTION_MIN_PHOTOS = 5
export const ACTIVITY_MIN_PHOTOS = 3
/** Asked only of what has been reviewed. */
export const PROMOTION_MIN_RATING = 4
/** An owner who cancelled a booking within this time can't promote. */
export const PROMOTION_CANCEL_WINDOW_DAYS = 30

type Reviewed = { reviewCount: number; rating?: number | null }

const isRatedTooLow = ({ reviewCount, rating }: Reviewed): boolean =>
  reviewCount > 0 && (rating ?? 0) < PROMOTION_MIN_RATING

export type PromotionProblem =
  | 'NOT_PROMOTABLE_CATEGORY'
  | 'LISTING_NOT_LIVE'
  | 'NO_UPCOMING_DATE'
  | 'NEEDS_MORE_PHOTOS'
  | 'RATING_TOO_LOW'
  | 'RECENT_OWNER_CANCELLATION'

export function promotionProblem(
  listing: Reviewed & {
    group?: ListingGroup | ActivityGroup | null
    status: string
    photos: number
    /** Within `PROMOTION_CANCEL_WINDOW_DAYS`. */
    ownerCancellations: number
  },
): PromotionProblem | null {
  const { group } = listing
  if (!group || !Object.keys(DEFAULT_PROMOTION_PRICES).includes(group)) {
    return 'NOT_PROMOTABLE_CATEGORY'
  }
  if (listing.status !== 'active') return 'LISTING_NOT_LIVE'
  if (listing.photos < PROMOTION_MIN_PHOTOS) return 'NEEDS_MORE_PHOTOS'
  if (isRatedTooLow(listing)) return 'RATING_TOO_LOW'
  return listing.ownerCancellations > 0 ? 'RECENT_OWNER_CANCELLATION' : null
}

export function activityPromotionProblem(
  activity: Reviewed & {
    status: string
    hasUpcoming: boolean
    photos: number
    /** Within `PROMOTION_CANCEL_WINDOW_DAYS`. */
    hostCancellations: number
  },
): PromotionProblem | null {
  if (activity.status !== 'active') return 'LISTING_NOT_LIVE'
  if (!activity.hasUpcoming) return 'NO_UPCOMING_DATE'
  if (activity.photos < ACTIVITY_MIN_PHOTOS) return 'NEEDS_MORE_PHOTOS'
  if (isRatedTooLow(activity)) return 'RATING_TOO_LOW'
  return activity.hostCancellations > 0 ? 'RECENT_OWNER_CANCELLATION' : null
}

// Among the results

/** Plain results between two sponsored cards. */
export const SPONSORED_EVERY = 6
export const SPONSORED_MAX = 3

/**
 * Puts sponsored cards among the results: one on top, then one after every six. A listing that is
 * also a plain result is shown once, as sponsored. When the results are too few for all cards, the
 * later ones aren't placed, and their listings stay where they were.
 */
export function insertSponsored<T extends { id: string; sponsored?: boolean | null }>(
  items: readonly T[],
  sponsored: readonly T[],
  every = SPONSORED_EVERY,
  max = SPONSORED_MAX,
): readonly T[] {
  const withoutCards = (cards: readonly T[]) => {
    const ids = new Set(cards.map((card) => card.id))
    return items.filter((item) => !ids.has(item.id))
  }

  // Taking a card out of the results can leave too few of them to reach its place.
  let cards = sponsored.slice(0, max)
  while (cards.length > 1 && withoutCards(cards).length < (cards.length - 1) * every) {
    cards = cards.slice(0, -1)
  }
  if (cards.length === 0) return items

  const plain = withoutCards(cards)
  return [
    ...cards.flatMap((card, index) => [
      { ...card, sponsored: true },
      ...plain.slice(index * every, (index + 1) * every),
    ]),
    ...plain.slice(cards.length * every),
  ]
}
