import type { MatchEventType, MatchScore, MatchSide } from '@/rules'

import { countedId } from '../ids'
import type { Dice } from '../listings/dice'
import type { StoredEvent, StoredPlayer } from './records'

export type Player = StoredPlayer & { isUpFront: boolean }

/** A football match of which only the score is known: who may have scored, and who was booked. */
export function logFor(
  matchId: string,
  dice: Dice,
  score: MatchScore,
  present: Record<MatchSide, readonly Player[]>,
): StoredEvent[] {
  const somebody = (players: readonly Player[]) =>
    players.length > 0 ? dice.pick(players).memberId : null
  const eventOf = (side: MatchSide, type: MatchEventType): Omit<StoredEvent, 'id'> => {
    const players = present[side]
    const isFromFront = type === 'goal' && dice.chance(0.85)
    const memberId = somebody(isFromFront ? players.filter((one) => one.isUpFront) : players)
    const others = players.filter((player) => player.memberId !== memberId)
    return {
      type,
      side,
      memberId,
      minute: dice.between(1, 60),
      injuryReturnDays: null,
      relatedId: type === 'goal' && dice.chance(0.6) ? somebody(others) : null,
    }
  }
  return (['home', 'away'] as const)
    .flatMap((side) => [
      ...Array.from({ length: score[side] }, () => eventOf(side, 'goal')),
      ...(dice.chance(0.2) ? [eventOf(side, 'yellow')] : []),
    ])
    .sort((one, other) => (one.minute ?? 0) - (other.minute ?? 0))
    .map((event, nth) => ({ ...event, id: countedId(matchId, nth) }))
}

/** Whom players choose if nothing else is told: who scored most, or whoever kept the others out. */
export function bestIn(events: readonly StoredEvent[], players: readonly StoredPlayer[]) {
  const goalsOf = ({ memberId }: StoredPlayer) =>
    events.filter((event) => event.type === 'goal' && event.memberId === memberId).length
  const [best] = [...players].sort((one, other) => goalsOf(other) - goalsOf(one))
  return best?.memberId ?? null
}
