import type { ListingCategory } from '@/rules'

import type { ListingSummary } from './listing'

/** What may be on: activities, games that need players, matches, and leagues open for teams. */
export type HappeningKind = 'event' | 'adventure' | 'class' | 'game' | 'match' | 'league'

type Counts = Partial<Record<HappeningKind, number>>

export type HappeningItem = {
  /** The server may know kinds that this build doesn't. */
  kind: HappeningKind
  id: string
  title: string
  subtitle?: string | null
  /** Null while the date isn't fixed. */
  startAt?: string | null
  place?: string | null
  /** Null online, or where no pitch is found yet. */
  lat?: number | null
  lng?: number | null
  distanceM?: number | null
  photo?: string | null
  /** The type of an activity. */
  adventureType?: string | null
  /** Of a game or match. */
  sport?: string | null
  /** In cents; null is no price. */
  priceCents?: number | null
  /** The lowest of several. */
  priceFrom?: boolean | null
  /** Anything but "team" is for one person. */
  priceUnit?: string | null
  /** Of a league, for teams. Null says nothing. */
  spotsLeft?: number | null
  going: number
  /** What the person can do about it. */
  action: 'join' | 'mine' | 'applied' | 'full' | 'watch'
  /** False for an event without tickets, which only takes contributions. */
  ticketing?: boolean | null
  /** Of a match. */
  teams?: { id: string }[] | null
}

/** The earliest time at which a pitch or court is free today. */
export type FreeSlot = {
  listingId: string
  title: string
  category: ListingCategory
  categoryLabel: string
  place?: string | null
  photo?: string | null
  distanceM?: number | null
  lat?: number | null
  lng?: number | null
  startAt: string
  endAt: string
  /** How many other times it is free. */
  moreTimes: number
  /** Without fees, in cents. */
  priceCents: number
  usualCents: number
  /** Why it is cheaper than usual. */
  priceLabel?: string | null
  insuranceTier: ListingSummary['insurance_tier']
}

/** GET /happening */
export type HappeningFeed = {
  items: HappeningItem[]
  counts?: Counts | null
  /** Beyond the chosen distance. */
  farther?: Counts | null
  freeTonight?: FreeSlot[] | null
}

/** A pick for somebody, with the reason for it. */
export type Recommendation = {
  id: string
  title: string
  reason: string
  photo?: string | null
} & (
  | (Pick<ListingSummary, 'category' | 'price_per_hour' | 'price_per_day' | 'price_from'> & {
      kind: 'listing'
      categoryLabel: string
      distanceM: number
      rating: number
      insuranceTier: ListingSummary['insurance_tier']
    })
  | {
      kind: 'adventure' | 'event' | 'class'
      typeLabel: string
      nextAt?: string | null
      priceCents?: number | null
    }
)

/** GET /recommendations */
export type RecommendationFeed = {
  items: Recommendation[]
  /** Fitted to the person already. */
  personal: boolean
}
