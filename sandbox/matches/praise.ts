import { kept } from '../kept'
import { moveScore } from '../people/scores'
import type { World } from '../world'
import { bestPlayersOf } from './figures'
import { matchesIfMade, otherSide, SIDES, votingClosesAt } from './matches'

const countedUntil = kept((world) => ({ at: world.now() }))

/** The best players whom opponents have voted for too gain by it, once the vote has closed. */
export function scoreBestPlayers(world: World) {
  const counted = countedUntil(world)
  const [from, now] = [counted.at, world.now()]
  counted.at = now
  for (const match of matchesIfMade(world)) {
    const closedAt = votingClosesAt(match)
    if (closedAt <= from || closedAt > now) continue
    const { winners } = bestPlayersOf(world, match)
    for (const side of SIDES) {
      const opponents = match.squads[otherSide(side)]
      for (const { memberId, personId } of match.squads[side]) {
        const isTheirChoice = opponents.some(
          (other) => match.votes.get(other.memberId) === memberId,
        )
        if (personId && winners.includes(memberId) && isTheirChoice) {
          moveScore(world, personId, 'mvpVotedByOpponents', closedAt)
        }
      }
    }
  }
}
