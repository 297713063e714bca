/** What a confirmed result gives its teams and players to share: cards, captions and an SMS. */
import { WEB_ORIGIN } from './internal/settings'
import type { FormLetter } from './leagues'
import type { MatchScore } from './matches'

export const CARD_TYPES = [
  'match_result',
  'big_win',
  'clean_sheet',
  'rivalry',
  'title_decider',
  'player_stat',
  'mvp',
  'milestone',
  'season_summary',
] as const
export type CardType = (typeof CARD_TYPES)[number]

/** Where a card was shared. "twitter" is X, "wall" our own. */
export const SHARE_PLATFORMS = [
  'whatsapp',
  'instagram',
  'facebook',
  'twitter',
  'wall',
  'download',
] as const
export type SharePlatform = (typeof SHARE_PLATFORMS)[number]

interface Team {
  id: string
  name: string
}

export interface MatchResultFacts {
  home: Team
  /** Null when the opponent isn't on the platform; then `opponentName` may name it. */
  away: Team | null
  opponentName?: string | null
  score: MatchScore
  /** Games of the two teams against each other. */
  h2hPlayed: number
  /** Null for a friendly. */
  league: { roundsLeft: number; homePosition: number; awayPosition: number } | null
  scorers: readonly { teamId: string; memberId: string; name: string; goals: number }[]
}

/** Goals between the sides */
export const BIG_WIN_MARGIN = 3

/** The cards that a result earns. Each is a team's, or one player's. */
export function cardsForResult({
  home,
  away,
  score,
  h2hPlayed,
  league,
  scorers,
}: MatchResultFacts): { type: CardType; teamId: string; memberId: string | null }[] {
  const teamCards = (type: CardType, ...teams: (Team | null)[]) =>
    teams.flatMap((team) => (team ? [{ type, teamId: team.id, memberId: null }] : []))

  const margin = Math.abs(score.home - score.away)
  const isTitleDecider =
    league && league.roundsLeft <= 2 && Math.max(league.homePosition, league.awayPosition) <= 2

  return [
    ...teamCards('match_result', home, away),
    ...(margin >= BIG_WIN_MARGIN
      ? teamCards('big_win', score.home > score.away ? home : away)
      : []),
    ...(score.away === 0 ? teamCards('clean_sheet', home) : []),
    ...(score.home === 0 ? teamCards('clean_sheet', away) : []),
    ...(away && h2hPlayed >= 2 ? teamCards('rivalry', home, away) : []),
    ...(away && isTitleDecider ? teamCards('title_decider', home, away) : []),
    ...scorers
      .filter(({ goals }) => goals > 0)
      .map(({ teamId, memberId }) => ({ type: 'player_stat' as const, teamId, memberId })),
  ]
}

// Milestones

/** A player's goals in all */
export const GOAL_MILESTONES = [10, 25, 50, 100] as const

/** From 9 goals to 26 a player passes 10 and 25. */
export const goalMilestonesCrossed = (before: number, after: number): number[] =>
  GOAL_MILESTONES.filter((milestone) => before < milestone && after >= milestone)

/** Games in a row */
export const WIN_STREAK_MILESTONE = 5
export const UNBEATEN_MILESTONE = 10

/** Takes the latest result first. A streak counts on the day it is reached, not on the next. */
export function streakMilestones(form: readonly FormLetter[]): ('win_streak_5' | 'unbeaten_10')[] {
  const lengthUntil = (ends: (letter: FormLetter) => boolean) => {
    const end = form.findIndex(ends)
    return end === -1 ? form.length : end
  }
  const wins = lengthUntil((letter) => letter !== 'W')
  const unbeaten = lengthUntil((letter) => letter === 'L')
  return [
    ...(wins === WIN_STREAK_MILESTONE ? (['win_streak_5'] as const) : []),
    ...(unbeaten === UNBEATEN_MILESTONE ? (['unbeaten_10'] as const) : []),
  ]
}

// Words

/** "Red Lions beat Kilimani FC 3–1": the winner and its goals come first. */
export function headline({ home, away, opponentName, score }: MatchResultFacts): string {
  const opponent = away?.name || opponentName || 'Opponent'
  if (score.away > score.home) return `${opponent} beat ${home.name} ${score.away}–${score.home}`
  if (score.home > score.away) return `${home.name} beat ${opponent} ${score.home}–${score.away}`
  return `${home.name} ${score.home}–${score.away} ${opponent}`
}

/** At most so many UTF-16 units, and no half of an emoji at the end. */
const cutTo = (text: string, units: number) => text.slice(0, units).replace(/[\uD800-\uDBFF]$/, '')

/** What fits into one SMS, in UTF-16 units */
export const SMS_MAX = 160

/** The headline, then the top scorer, the best player and the league, as far as there is room. */
export function resultSms(
  facts: MatchResultFacts,
  { mvp, leagueLine }: { mvp?: string | null; leagueLine?: string | null } = {},
): string {
  const most = Math.max(...facts.scorers.map(({ goals }) => goals))
  const top = facts.scorers.find(({ goals }) => goals > 0 && goals === most)
  const parts = [
    `ZUVO: ${headline(facts)}.`,
    top && `${top.name}: ${top.goals} ${top.goals > 1 ? 'goals' : 'goal'}.`,
    mvp && `${mvp} MVP.`,
    leagueLine,
  ].filter((part) => !!part)

  while (parts.length > 1 && parts.join(' ').length > SMS_MAX) parts.pop()
  const text = parts.join(' ')
  return text.length > SMS_MAX ? `${cutTo(text, SMS_MAX - 1)}…` : text
}

const OPENINGS: Partial<Record<CardType, string>> = {
  big_win: '💥 Big win! ',
  clean_sheet: '🧤 Clean sheet! ',
  rivalry: '🔥 Rivalry: ',
}

/** What X takes, in UTF-16 units */
const TWEET_MAX = 280

/** The text beside a shared card. It links to the team whose card it is. */
export function captions(
  facts: MatchResultFacts,
  teamHandle: string,
  { type, playerLine }: { type?: CardType; playerLine?: string | null } = {},
): { whatsapp: string; instagram: string; twitter: string } {
  const opening = (type && OPENINGS[type]) ?? '⚽ '
  const line = `${opening}${headline(facts)}${playerLine ? ` — ${playerLine}` : ''}`
  const teamLink = `${WEB_ORIGIN.replace(/^https?:\/\//, '')}/t/${teamHandle}`
  return {
    whatsapp: `${line}\n\nFull result & stats: ${teamLink}`,
    instagram: `${line} #ZUVO #Nairobi #5aside`,
    twitter: cutTo(`${line} ${teamLink}`, TWEET_MAX),
  }
}
