import { computeStandings, firstMatchDay, fixtureTime, roundRobin } from '@/rules'

import { idOf } from '../ids'
import type { StoredMatch } from '../matches/records'
import { newMatch } from '../matches/seed'
import { teamWith } from '../teams/teams'
import type { World } from '../world'
import { teamsIn } from './entries'
import type { StoredLeague } from './records'

/**
 * The matches of a season that begins on the first match day from then on. Everybody meets everybody
 * once, a round a week, all at the league's time.
 */
export function drawFixtures(world: World, league: StoredLeague, from: number): StoredMatch[] {
  const first = firstMatchDay(from, league.matchDay, league.matchTime)
  const sides = teamsIn(league).flatMap(({ teamId }) => {
    const team = teamWith(world, teamId)
    return team ? [{ id: team.id, name: team.name, handle: team.handle }] : []
  })
  return roundRobin(sides).flatMap((pairs, round) =>
    pairs.map(([home, away]) =>
      newMatch({
        id: idOf(`${league.id}:${home.id}:${away.id}`),
        kind: 'league',
        fixture: { leagueId: league.id, round: round + 1 },
        home,
        away,
        opponentName: null,
        scheduledAt: fixtureTime(first, round, 0, 0),
      }),
    ),
  )
}

/** The table. A match without a result counts for nobody. */
export const tableAfter = (league: StoredLeague, matches: readonly StoredMatch[]) =>
  computeStandings(
    teamsIn(league).map(({ teamId }) => teamId),
    matches.flatMap(({ home, away, final, scheduledAt }) =>
      final && away ? [{ homeId: home.id, awayId: away.id, at: scheduledAt, ...final }] : [],
    ),
  )
