import type { MatchEventType, MatchScore, MatchSide, TeamRole } from '@/rules'

export type MatchStatus = 'scheduled' | 'live' | 'ended' | 'confirmed' | 'disputed' | 'cancelled'

type Side = { id: string; name: string; handle: string }

/** Two teams on one day: GET /matches/{id}. Lists have all but squads, stand-ins, votes and log. */
export type Match = MatchSummary & {
  result: { homeReport: MatchScore | null; awayReport: MatchScore | null; final: MatchScore | null }
  /** Its log, in the order to show. */
  events: MatchEvent[]
  /** Whoever asks plays for it, or runs it; null for an onlooker. */
  mySide: MatchSide | null
  myMemberId: string | null
  /** May check players in, kick off, log, end and report. */
  canManage: boolean
  checkedIn: boolean
  iAmStandIn: boolean
  canAppointStandIn: boolean
  standIns?: Record<MatchSide, { name: string; handle: string } | null>
  squads: Record<MatchSide, MatchPlayer[]>
  mvp: {
    /** Several share the title when they have equally many votes. */
    winners: { name: string }[]
    votes: number
    votingOpen: boolean
    canVote: boolean
    myVote: string | null
    totalVotes: number
    votingClosesAt: string
  }
}

/** An item of GET /matches/upcoming and GET /teams/{id}/matches. */
export type MatchSummary = {
  id: string
  status: MatchStatus
  /** It was called off, or nobody came. */
  notPlayed: boolean
  kind: string
  home: Side
  /** Null when the opponent isn't on ZUVO; then `opponentName` tells. */
  away: Side | null
  opponentName: string | null
  scheduledAt: string
  /** From then on players check in. */
  matchDayOpensAt: string
  matchDayOpen: boolean
  startedAt: string | null
  booking: { listing: { title: string } } | null
  score: MatchScore
}

export type MatchPlayer = {
  memberId: string
  name: string
  /** Null without an account. */
  handle: string | null
  role: TeamRole
  jerseyNumber: number | null
  checkedIn: boolean
  injured: boolean
}

/** An entry of the log. `side` is that of the player. */
export type MatchEvent = {
  id: string
  type: MatchEventType
  side: MatchSide
  minute: number | null
  name: string | null
  handle: string | null
  /** Who gave the assist, or came off. */
  relatedName: string | null
  injuryReturnDays: number | null
}
