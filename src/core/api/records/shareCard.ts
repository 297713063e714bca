import type { CardType, MatchScore, MatchSide } from '@/rules'

type Side = { id: string; name: string; handle: string }

/** GET /matches/{id}/cards: what a result gives to share. */
export type ShareCards = {
  cards: ShareCard[]
  /** Both squads have had the result by SMS. */
  smsSent: boolean
}

export type ShareCard = {
  id: string
  /** "fixture" is the one for a match to come, which the phone makes by itself. */
  type: CardType | 'fixture'
  /** For whom it speaks. */
  teamId: string
  memberId: string | null
  captions: { whatsapp?: string; instagram?: string; twitter?: string }
  data: ShareCardData
}

/** Each type has what it shows. */
export type ShareCardData = {
  home?: Side
  away?: Side | null
  opponentName?: string | null
  date?: string
  venue?: string | null
  teamHandle?: string
  score?: MatchScore
  league?: { name: string } | null
  team?: { name: string; handle: string }
  season?: {
    position: number
    points: number
    won: number
    drawn: number
    lost: number
    goalsFor: number
    goalsAgainst: number
  }
  player?: { name: string; goals?: number; assists?: number }
  mvp?: { name: string; votes?: number; shared?: boolean }
  milestone?: { kind: string; value?: number; player?: string; team?: string }
  goals?: {
    /** For whom it counts. */
    side: MatchSide
    scorer: string | null
    ownGoal: boolean
    minute: number | null
    assist: string | null
  }[]
  scorers?: { teamId: string; name: string; goals: number; assists: number }[]
  /** As the home team reads it. */
  h2h?: { played: number; won: number; drawn: number; lost: number }
}
