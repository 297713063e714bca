import type { PlayerStats, TeamRecord } from '@/core/api/records/team'
import {
  DAY_MS,
  mvpWinners,
  outcomeFor,
  scoreFromEvents,
  type MatchEventType,
  type MatchScore,
  type MatchSide,
} from '@/rules'

import type { World } from '../world'
import { allMatches, isOf, matchesOfTeam, otherSide, votingClosesAt } from './matches'
import type { StoredMatch } from './records'

/*
 * All figures of teams and players follow from their matches. Only results that stand count.
 */

export type SettledMatch = StoredMatch & { final: MatchScore }

export const isSettled = (match: StoredMatch): match is SettledMatch =>
  match.status === 'confirmed' && match.final !== null

/** What stands on the board: the log's score until both sides stand by a result. */
export const scoreOf = (match: StoredMatch): MatchScore =>
  match.final ?? scoreFromEvents(match.events)

/** The side that a team plays on. */
export const sideOfTeam = ({ home }: StoredMatch, teamId: string): MatchSide =>
  home.id === teamId ? 'home' : 'away'

function recordIn(matches: readonly SettledMatch[], teamId: string): TeamRecord {
  const record = { played: 0, won: 0, drawn: 0, lost: 0, goalsFor: 0, goalsAgainst: 0 }
  for (const match of matches) {
    const side = sideOfTeam(match, teamId)
    const outcome = ({ win: 'won', draw: 'drawn', loss: 'lost' } as const)[
      outcomeFor(side, match.final)
    ]
    record.played += 1
    record[outcome] += 1
    record.goalsFor += match.final[side]
    record.goalsAgainst += match.final[otherSide(side)]
  }
  return record
}

/** The settled matches of a team, the latest first; all, or those that had begun by then. */
export const resultsOf = (world: World, teamId: string, until = Infinity) =>
  matchesOfTeam(world, teamId)
    .filter(isSettled)
    .filter(({ scheduledAt }) => scheduledAt <= until)

export const recordOf = (world: World, teamId: string) => recordIn(resultsOf(world, teamId), teamId)

/** What one team has to show against another. */
export const headToHead = (world: World, teamId: string, otherId: string, until?: number) =>
  recordIn(
    resultsOf(world, teamId, until).filter((match) => isOf(match, otherId)),
    teamId,
  )

/** The best players, by their places in the teams. Nobody before the vote has closed. */
export function bestPlayersOf(world: World, match: StoredMatch) {
  const isClosed = world.now() >= votingClosesAt(match)
  return isClosed && match.votes.size > 0
    ? mvpWinners([...match.votes.values()])
    : { winners: [], votes: 0 }
}

/** What somebody has done in these matches, by their places in the teams. */
function statsIn(
  world: World,
  matches: readonly SettledMatch[],
  isTheirs: (memberId: string | null) => boolean,
): PlayerStats {
  const events = matches.flatMap((match) => match.events)
  const count = (type: MatchEventType) =>
    events.filter((event) => event.type === type && isTheirs(event.memberId)).length
  return {
    apps: matches.filter(({ checkedIn }) => [...checkedIn].some(isTheirs)).length,
    goals: count('goal'),
    assists: events.filter(({ type, relatedId }) => type === 'goal' && isTheirs(relatedId)).length,
    mvps: matches.filter((match) => bestPlayersOf(world, match).winners.some(isTheirs)).length,
    yellows: count('yellow'),
    reds: count('red'),
  }
}

/** Tells what somebody has done for a team, by their place in it. */
export function statsFor(world: World, teamId: string, until?: number) {
  const results = resultsOf(world, teamId, until)
  return (memberId: string) => statsIn(world, results, (id) => id === memberId)
}

/** What somebody has done for all their teams, also for those that they have left. */
export function statsOfPerson(world: World, personId: string) {
  const placesIn = ({ squads }: StoredMatch) =>
    [...squads.home, ...squads.away].filter((player) => player.personId === personId)
  const matches = allMatches(world)
    .filter(isSettled)
    .filter((match) => placesIn(match).length > 0)
  const places = new Set(matches.flatMap(placesIn).map(({ memberId }) => memberId))
  return statsIn(world, matches, (id) => id !== null && places.has(id))
}

/** Until when players are hurt, by their places in the teams. Those who are well are missing. */
export function injuriesNow(world: World): ReadonlyMap<string, number> {
  const ends = new Map<string, number>()
  for (const { status, events, scheduledAt } of allMatches(world)) {
    if (status === 'cancelled') continue
    for (const { type, memberId, injuryReturnDays } of events) {
      if (type !== 'injury' || memberId === null) continue
      const end = scheduledAt + (injuryReturnDays ?? 0) * DAY_MS
      if (end > (ends.get(memberId) ?? world.now())) ends.set(memberId, end)
    }
  }
  return ends
}
