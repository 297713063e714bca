import type { Match, MatchEvent, MatchStatus, MatchSummary } from '@/core/api/records/match'
import { colors } from '@/core/ui/theme'
import { statusFor, type StatusLook } from '@/core/wordsFor'
import type { MatchEventType } from '@/rules'

const statusLook = statusFor<MatchStatus>({
  scheduled: { label: 'UPCOMING', color: colors.info },
  live: { label: '● LIVE', color: colors.error },
  ended: { label: 'FULL TIME · AWAITING RESULT', color: colors.warning },
  confirmed: { label: 'RESULT CONFIRMED', color: colors.success },
  disputed: { label: 'RESULT UNDER REVIEW', color: colors.warning },
  cancelled: { label: 'CANCELLED', color: colors.muted },
})

const NOT_PLAYED: StatusLook = { label: 'NOT PLAYED', color: colors.muted }

export const matchStatusOf = ({ status, notPlayed }: Pick<Match, 'status' | 'notPlayed'>) =>
  notPlayed ? NOT_PLAYED : statusLook(status)

/** The away team's name, whether or not it is on ZUVO. */
export const opponentOf = ({ away, opponentName }: Pick<Match, 'away' | 'opponentName'>): string =>
  away?.name || opponentName || 'Opponent'

/** "2 – 1" */
export const scoreText = ({ score }: Pick<MatchSummary, 'score'>) => `${score.home} – ${score.away}`

export const EVENT_ICON: Readonly<Record<MatchEventType, string>> = {
  goal: '⚽',
  own_goal: '⚽',
  yellow: '🟨',
  red: '🟥',
  sub: '🔄',
  injury: '🤕',
}

/**
 * A line of the match log: "12' ⚽ Asha @asha (assist: Kevin)". `sideName` is the team of the player,
 * who may have no name here. Null for what this build doesn't know.
 */
export function eventText(event: MatchEvent, sideName: string): string | null {
  const { type, minute, name, handle, relatedName, injuryReturnDays } = event
  if (!(type in EVENT_ICON)) return null
  const who = name ? `${name}${handle ? ` @${handle}` : ''}` : `${sideName} player`
  const what = {
    goal: `${who}${relatedName ? ` (assist: ${relatedName})` : ''}`,
    own_goal: `Own goal — ${who}`,
    yellow: who,
    red: who,
    sub: `${who} on${relatedName ? ` for ${relatedName}` : ''}`,
    injury: `${who}${injuryReturnDays ? ` · out ~${injuryReturnDays} days` : ''}`,
  }[type]
  return `${minute === null ? '' : `${minute}' `}${EVENT_ICON[type]} ${what}`
}
