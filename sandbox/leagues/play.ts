import { HOUR_MS, MINUTE_MS, type MatchScore } from '@/rules'

import { diceFor } from '../listings/dice'
import { logFor } from '../matches/chance'
import type { StoredMatch } from '../matches/records'
import { playersOf } from '../matches/seed'
import { teamWith } from '../teams/teams'
import type { World } from '../world'

/**
 * Plays a match from its kick-off to the result that both captains confirm. How it goes follows from
 * its id, and is the same at every start.
 */
export function playOut(world: World, match: StoredMatch, kickOff: number) {
  const dice = diceFor(match.id)
  const squadOf = (id = '') => {
    const team = teamWith(world, id)
    return team ? playersOf(world, team) : []
  }
  const squads = { home: squadOf(match.home.id), away: squadOf(match.away?.id) }
  const score: MatchScore = { home: dice.between(0, 4), away: dice.between(0, 4) }
  const endedAt = kickOff + HOUR_MS
  const report = { score, at: endedAt + 20 * MINUTE_MS }
  const players = [...squads.home, ...squads.away]
  Object.assign(match, {
    status: 'confirmed',
    scheduledAt: kickOff,
    startedAt: kickOff,
    endedAt,
    squads,
    events: logFor(match.id, dice, score, squads),
    final: score,
    reports: { home: report, away: report },
    checkedIn: new Set(players.map(({ memberId }) => memberId)),
  } satisfies Partial<StoredMatch>)
}
