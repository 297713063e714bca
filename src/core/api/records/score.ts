import type { ScoreBand } from '@/rules'

/** How somebody stands as a host. */
export type OwnerStanding = {
  score: number
  /** Bookings completed as owner. */
  completions: number
  /** What renters see of the score. */
  publicVisibility: 'hidden' | 'band' | 'number'
}

export type ScoreChange = {
  id: string
  /** Which of the two scores it has changed. */
  role: 'renter' | 'owner'
  /** What happened, in words. */
  reason: string
  at: string
  scoreAfter: number
  points: number
}

/** GET /scores/me */
export type ScoreSummary = {
  renter: {
    score: number
    band: ScoreBand
    bandLabel: string
    /** What each part of the score has added or taken away; its weight is in percent. */
    dimensions: { key: string; label: string; weight: number; points: number }[]
  }
  /** Null for those who don't host. */
  owner?: OwnerStanding | null
  /** The latest first. */
  history: ScoreChange[]
}
