import type { MatchStatus } from '@/core/api/records/match'
import type { MatchEventType, MatchScore, MatchSide, TeamRole } from '@/rules'

/** A team as it was called that day. */
export type StoredSide = { id: string; name: string; handle: string }

/** Somebody in a squad, as they were that day. */
export type StoredPlayer = {
  /** Their place in the team. */
  memberId: string
  /** Null without an account. */
  personId: string | null
  name: string
  role: TeamRole
  jerseyNumber: number | null
}

export type StoredEvent = {
  id: string
  type: MatchEventType
  /** That of the player. */
  side: MatchSide
  minute: number | null
  memberId: string | null
  /** Who gave the assist, or came off. */
  relatedId: string | null
  injuryReturnDays: number | null
}

export type Report = { score: MatchScore; at: number }

export type StoredMatch = {
  id: string
  /** Where it comes from, and where it is cancelled. */
  kind: 'friendly' | 'challenge' | 'league'
  /** Which match of a league’s season it is. */
  fixture: { leagueId: string; round: number } | null
  home: StoredSide
  /** Null when the opponent isn't on ZUVO; then `opponentName` tells. */
  away: StoredSide | null
  opponentName: string | null
  scheduledAt: number
  /** The pitch: the match moves with it. */
  bookingId: string | null
  status: MatchStatus
  startedAt: number | null
  endedAt: number | null
  /** Those of the day, from kick-off on; until then the squads are those of the teams. */
  squads: Record<MatchSide, StoredPlayer[]>
  /** By their places in the teams. */
  checkedIn: Set<string>
  standIns: Record<MatchSide, string | null>
  events: StoredEvent[]
  reports: Record<MatchSide, Report | null>
  /** What both sides stand by, or what ZUVO has decided. */
  final: MatchScore | null
  /** Both squads have had the result by SMS. */
  smsSent: boolean
  /** Whom each player holds for the best, by their places in the teams. */
  votes: Map<string, string>
  /** Of its check-in codes, in hexadecimal digits. */
  secret: string
}
