/** Matches: the score, whose result stands, the best player, and the code of match day. */
import { stepAt, tokenFor, verifyToken } from './qr'
import { MINUTE_MS, HOUR_MS } from './time'

export type MatchSide = 'home' | 'away'

/** Goals */
export interface MatchScore {
  home: number
  away: number
}

// The match log

export const MATCH_EVENT_TYPES = ['goal', 'own_goal', 'yellow', 'red', 'sub', 'injury'] as const
export type MatchEventType = (typeof MATCH_EVENT_TYPES)[number]

/** `side` is the player's, so an own goal counts for the other one. */
export function scoreFromEvents(
  events: readonly { type: MatchEventType; side: MatchSide }[],
): MatchScore {
  const score = { home: 0, away: 0 }
  for (const { type, side } of events) {
    if (type === 'goal') score[side] += 1
    if (type === 'own_goal') score[side === 'home' ? 'away' : 'home'] += 1
  }
  return score
}

export function outcomeFor(side: MatchSide, { home, away }: MatchScore): 'win' | 'loss' | 'draw' {
  if (home === away) return 'draw'
  return home > away === (side === 'home') ? 'win' : 'loss'
}

// The result. Both sides report it; where they differ, the platform looks.

/** A report that the other side leaves unanswered this long stands. */
export const RESULT_AUTO_CONFIRM_MS = 48 * HOUR_MS
/** The platform settles a disputed result within this time. */
export const MATCH_DISPUTE_REVIEW_MS = 24 * HOUR_MS

/** An opponent that isn't on the platform can't report, so the home side's word counts. */
export function resolveResult(
  homeReport: MatchScore | null | undefined,
  awayReport: MatchScore | null | undefined,
  awayIsOnPlatform: boolean,
): 'pending' | 'confirmed' | 'disputed' {
  if (!awayIsOnPlatform) return homeReport ? 'confirmed' : 'pending'
  if (!homeReport || !awayReport) return 'pending'
  const agree = homeReport.home === awayReport.home && homeReport.away === awayReport.away
  return agree ? 'confirmed' : 'disputed'
}

// The most valuable player, whom those who played elect

/** Voting closes this long after the match. */
export const MVP_VOTING_MS = 24 * HOUR_MS

/** Takes one member id per vote. Players with equally many votes share the title. */
export function mvpWinners(votes: readonly string[]): { winners: string[]; votes: number } {
  const counts = new Map<string, number>()
  for (const member of votes) counts.set(member, (counts.get(member) ?? 0) + 1)
  const most = Math.max(0, ...counts.values())
  const winners = [...counts.keys()].filter((member) => counts.get(member) === most)
  return { winners: winners.sort(), votes: most }
}

// Two teams' games against each other. Team A is the one whose id sorts first, so that a pair
// has one record, whoever was at home.

export interface HeadToHeadRecord {
  teamAId: string
  teamBId: string
  gamesPlayed: number
  teamAWins: number
  teamBWins: number
  draws: number
  teamAGoals: number
  teamBGoals: number
}

export function h2hKey(homeId: string, awayId: string) {
  if (homeId === awayId) throw new Error('A team cannot play itself')
  const homeIsA = homeId < awayId
  return homeIsA
    ? { teamAId: homeId, teamBId: awayId, homeIsA }
    : { teamAId: awayId, teamBId: homeId, homeIsA }
}

/** What one match adds to the pair's record, field by field. */
export function h2hDelta(homeId: string, awayId: string, score: MatchScore): HeadToHeadRecord {
  const { teamAId, teamBId, homeIsA } = h2hKey(homeId, awayId)
  const teamAGoals = homeIsA ? score.home : score.away
  const teamBGoals = homeIsA ? score.away : score.home
  return {
    teamAId,
    teamBId,
    gamesPlayed: 1,
    teamAWins: teamAGoals > teamBGoals ? 1 : 0,
    teamBWins: teamBGoals > teamAGoals ? 1 : 0,
    draws: teamAGoals === teamBGoals ? 1 : 0,
    teamAGoals,
    teamBGoals,
  }
}

/** The record as one of the two teams reads it. */
export function h2hFor(teamId: string, record: HeadToHeadRecord) {
  const isA = teamId === record.teamAId
  return {
    played: record.gamesPlayed,
    won: isA ? record.teamAWins : record.teamBWins,
    drawn: record.draws,
    lost: isA ? record.teamBWins : record.teamAWins,
    goalsFor: isA ? record.teamAGoals : record.teamBGoals,
    goalsAgainst: isA ? record.teamBGoals : record.teamAGoals,
  }
}

// Match day: players check in by scanning the team's code, which changes every 30 seconds

/** A match may have been played this long ago, or be this far off. */
export const MATCH_MAX_AGE_DAYS = 7
export const MATCH_MAX_AHEAD_DAYS = 60

/** Check-in opens this long before kick-off. */
export const MATCH_DAY_OPENS_MS = 15 * MINUTE_MS

const signedText = (matchId: string) => `match:${matchId}`

/** `secretHex` is the match's own. */
export const encodeMatchQr = (matchId: string, secretHex: string, nowMs: number): string =>
  `zuvo:m1:${matchId}:${tokenFor(secretHex, signedText(matchId), stepAt(nowMs))}`

/** Null for anything but a match code, such as a booking's. */
export function decodeMatchQr(text: string): { matchId: string; token: string } | null {
  const [, matchId, token] = /^zuvo:m1:([0-9a-f-]{36}):([0-9a-f]{32})$/.exec(text) ?? []
  return matchId && token ? { matchId, token } : null
}

/** A code scanned half a minute early or late still counts. */
export const verifyMatchQr = (
  matchId: string,
  secretHex: string,
  token: string,
  nowMs: number,
): boolean => verifyToken(secretHex, signedText(matchId), token, nowMs)
