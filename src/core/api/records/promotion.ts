import type { AdventureKind, PromotionProblem } from '@/rules'

/** What puts a place or an activity among the sponsored: an item of GET /promotions/mine. */
export type Promotion = {
  id: string
  /** "cpc" is paid by the tap. */
  kind: 'featured' | 'cpc' | 'boost'
  status: 'pending_payment' | 'active' | 'paused' | 'ended' | 'cancelled'
  /** Of an activity, its id is `adventureId`. */
  listingId: string | null
  adventureId: string | null
  listingTitle: string
  /** Null for an event, which is featured until it starts. */
  weeks: number | null
  endsAt: string | null
  views: number
  taps: number
  /** Made by people who had tapped it, and what they were worth. */
  bookings: number
  bookedCents: number
  /** Featured: what was paid. */
  priceCents: number
  /** By the tap. */
  bidCents: number | null
  dailyBudgetCents: number | null
  spentTodayCents: number
  chargedTaps: number
  spentCents: number
  /** Boost: "5%". */
  boostLabel: string
  boostFeesCents: number
}

/** What can be promoted now, and how: GET /promotions/listing/{id} and /promotions/activity/{id}. */
export type PromotionOptions = {
  /** Of an activity. */
  kind?: AdventureKind
  groupLabel: string | null
  area: string | null
  /** Why it can't be promoted now. */
  problem: PromotionProblem | 'PROMOTIONS_OFF' | null
  /** What the owner has earned and can pay with. */
  walletCents: number
  featured: {
    active: boolean
    /** One price until the event starts, in place of one per week. */
    perEvent: boolean
    weekCents: number
    maxWeeks: number
    slots: number
    slotsLeft: number
    startsAt: string | null
    endsAt: string | null
  } | null
  boostOptions: { bps: number; label: string }[]
  /** In whole shillings. */
  cpc: {
    minBidKes: number
    maxBidKes: number
    minDailyKes: number
    maxDailyKes: number
    defaultBidKes: number
  } | null
  running: Promotion[]
}
