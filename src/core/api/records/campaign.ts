import type {
  CAMPAIGN_GROUPS,
  CampaignEntryProblem,
  campaignPhase,
  OfferProblem,
  PromotionProblem,
} from '@/rules'

/** Some days of discounts, in which owners take part with their places: GET /campaigns/live. */
export type Campaign = {
  id: string
  /** Names it in its address: "black-friday". */
  slug: string
  name: string
  tagline?: string | null
  colors: { bg: string; fg: string; accent: string }
  /** Only a "live" one has started. */
  phase: ReturnType<typeof campaignPhase>
  startsAt: string
  endsAt: string
  /** What owners may give, in whole percent. */
  minPercent: number
  maxPercent: number
  groups: (typeof CAMPAIGN_GROUPS)[number][]
  /** What ZUVO takes off its own fee. */
  feeCutBps: number
}

/** A campaign with the places of its owner: GET /campaigns/mine. */
export type OwnerCampaign = Campaign & {
  listings: {
    id: string
    title: string
    /** Null while it doesn't take part. */
    entry?: { percent: number; maxBookings?: number | null; used: number } | null
    /** Why it can't. */
    problem?: CampaignEntryProblem | OfferProblem | PromotionProblem | null
  }[]
}
