import type { ShareCardData } from '@/core/api/records/shareCard'
import type { MatchResultFacts } from '@/rules'

import { isOf } from '../matches/matches'
import type { StoredMatch } from '../matches/records'
import type { World } from '../world'
import { tableAfter } from './fixtures'
import { leagueWith } from './leagues'
import { fixturesOf, tableOf } from './season'

/* What a match of a league adds to the cards that its teams share. */

export const leagueOf = (world: World, { fixture }: StoredMatch) =>
  fixture && leagueWith(world, fixture.leagueId)

/** How near the end it was played, and where both teams stood when they went into it. */
export function stakesOf(world: World, match: StoredMatch): MatchResultFacts['league'] {
  const league = leagueOf(world, match)
  if (!league) return null
  const { home, away, scheduledAt, fixture } = match
  const fixtures = fixturesOf(world, league)
  const before = fixtures.filter((one) => one.scheduledAt < scheduledAt)
  const table = tableAfter(league, before)
  // Before their first result, nobody is on top.
  const placeOf = (id?: string) =>
    table.find(({ teamId, played }) => teamId === id && played > 0)?.position ?? Infinity
  return {
    roundsLeft: (fixtures.at(-1)?.fixture?.round ?? 0) - (fixture?.round ?? 0),
    homePosition: placeOf(home.id),
    awayPosition: placeOf(away?.id),
  }
}

/** Once a season is over, each team has it to share with its last match. */
export function seasonsEndedWith(world: World, match: StoredMatch) {
  const league = leagueOf(world, match)
  if (league?.status !== 'completed') return []
  const played = fixturesOf(world, league).filter(({ final }) => final)
  return [match.home, match.away].flatMap((team) => {
    const row = tableOf(world, league).find(({ teamId }) => teamId === team?.id)
    if (!team || !row || played.findLast((one) => isOf(one, team.id)) !== match) return []
    const { position, points, won, drawn, lost, goalsFor, goalsAgainst } = row
    const season = { position, points, won, drawn, lost, goalsFor, goalsAgainst }
    const data: ShareCardData = { team, season }
    return [{ team, data }]
  })
}
