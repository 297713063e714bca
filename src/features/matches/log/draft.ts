import type { Match, MatchPlayer } from '@/core/api/records/match'
import type { MatchSide } from '@/rules'

/** An event as the form has it. Players go by their places in the squads. */
export type Draft = {
  /** One of those that can be logged; an address may name any. */
  type: string
  side: MatchSide
  player: string | null
  /** Who gave the assist, or comes off. */
  related: string | null
  minute: string
  /** Of somebody who is hurt. */
  daysOut: number
}

/** What is asked about the players. */
export const WORDS: Readonly<Record<string, { first: string; second?: string } | undefined>> = {
  goal: { first: 'Who scored?', second: 'Assist (optional)' },
  own_goal: { first: 'Who scored the own goal?' },
  sub: { first: 'Who’s coming on?', second: 'Who’s coming off?' },
}

/** Goals count without a name. */
export const needsFirst = (type: string) => ['yellow', 'red', 'sub', 'injury'].includes(type)

/** Those who are there first. */
export function playersOf({ squads }: Match, side: MatchSide): MatchPlayer[] {
  const isHere = ({ checkedIn }: MatchPlayer) => Number(checkedIn)
  return [...squads[side]].sort((one, other) => isHere(other) - isHere(one))
}

/** What the server is sent. */
export const bodyOf = ({ type, side, player, related, minute, daysOut }: Draft) => ({
  type,
  side,
  ...(player !== null && { member_id: player }),
  ...(related !== null && { related_member_id: related }),
  ...(minute !== '' && { minute: Number(minute) }),
  ...(type === 'injury' && { injury_return_days: daysOut }),
})
