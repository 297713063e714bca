import type {
  Fixture,
  League,
  LeagueSummary,
  LeagueTeam,
  MyLeagueTeam,
} from '@/core/api/records/league'
import { LEAGUE_COMMISSION_BPS } from '@/rules'

import { iso, isoOrNull } from '../http'
import { recordOf } from '../matches/figures'
import { isForgotten, sideOf } from '../matches/matches'
import type { StoredMatch } from '../matches/records'
import type { StoredTeam } from '../teams/records'
import {
  activeMembers,
  allTeams,
  canLead,
  captainOf,
  memberIn,
  nameOf,
  teamWith,
} from '../teams/teams'
import type { Person, World } from '../world'
import { plays } from './enter'
import {
  entryOf,
  hasPaid,
  invitesFrom,
  isFull,
  paidTeamsIn,
  potOf,
  prizesOf,
  requestsTo,
  teamsIn,
} from './entries'
import { isOpen } from './leagues'
import type { Entry, StoredLeague } from './records'
import { fixturesOf, scorersOf, tableOf } from './season'

export function summaryOf(league: StoredLeague): LeagueSummary {
  const { id, name, handle, sport, format, seasonName, status } = league
  const { matchDay, matchTime, maxTeams } = league
  return {
    id,
    name,
    handle,
    sport,
    format,
    seasonName,
    status,
    matchDay,
    matchTime,
    maxTeams,
    teamCount: teamsIn(league).length,
    seasonStart: iso(league.seasonStart),
    registrationDeadline: iso(league.registrationDeadline),
  }
}

function viewEntry(world: World, league: StoredLeague, entry: Entry) {
  const team = teamWith(world, entry.teamId)
  // A season that is over keeps its table, also without one of its teams.
  if (!team) return []
  const { id, name, handle } = team
  const captain = captainOf(team)
  const view: LeagueTeam & { rowId: string } = {
    rowId: entry.id,
    id,
    name,
    handle,
    members: activeMembers(team).length,
    record: recordOf(world, id),
    captain: captain ? nameOf(world, captain) : null,
    message: entry.message,
    feePaid: hasPaid(league, entry),
  }
  return [view]
}

/** How a team of whoever asks stands to the league. */
function viewOwnTeam(
  world: World,
  league: StoredLeague,
  { team, viewer }: { team: StoredTeam; viewer: Person },
): MyLeagueTeam {
  const { id, name, format, sport } = team
  const entry = entryOf(league, id)
  const isIn = entry?.status === 'approved'
  const feePaid = entry !== undefined && hasPaid(league, entry)
  const own = {
    id,
    name,
    format,
    feePaid,
    feeDue: isIn && league.entryFeeCents > 0 && !feePaid,
    manager: canLead(world, viewer, id),
  }
  if (entry && entry.status !== 'declined') return { ...own, state: entry.status }
  if (!plays(league, team)) {
    const what = sport === 'other' ? 'something else' : `${format} ${sport}`
    return { ...own, state: 'mismatch', reason: `They play ${what}.` }
  }
  const state = entry ? 'declined_can_retry' : 'eligible'
  if (isOpen(world, league)) return { ...own, state }
  return {
    ...own,
    state,
    reason: isFull(league) ? 'This league is full.' : 'Registration is closed.',
  }
}

function viewFixture(world: World, match: StoredMatch): Fixture {
  const { id, fixture, status, scheduledAt, final } = match
  const side = (which: 'home' | 'away') => {
    const team = sideOf(world, match, which)
    return { id: team?.id ?? '', name: team?.name ?? '' }
  }
  return {
    id,
    matchId: id,
    round: fixture?.round ?? 1,
    status,
    score: final,
    notPlayed: isForgotten(world, match),
    scheduledAt: iso(scheduledAt),
    home: side('home'),
    away: side('away'),
  }
}

/** As one person sees it. Who waits for an answer is the organiser’s business. */
export function viewLeague(world: World, league: StoredLeague, viewer: Person): League {
  const { entryFeeCents, organiserId, paidOutAt, payouts } = league
  const isOrganiser = organiserId === viewer.id
  const rows = (entries: readonly Entry[]) =>
    entries.flatMap((entry) => viewEntry(world, league, entry))
  const own = allTeams(world).filter((team) => memberIn(team, viewer))
  const fixtures = fixturesOf(world, league).map((match) => viewFixture(world, match))
  const sides = fixtures.flatMap(({ home, away }) => [home, away])
  const { places, split } = prizesOf(league)
  return {
    ...summaryOf(league),
    registrationOpen: isOpen(world, league),
    entryFee: entryFeeCents,
    paidTeams: paidTeamsIn(league).length,
    isOrganiser,
    myTeamIds: own.map(({ id }) => id),
    myTeams: own.map((team) => viewOwnTeam(world, league, { team, viewer })),
    teams: rows(teamsIn(league)),
    requests: isOrganiser ? rows(requestsTo(league)) : [],
    invites: isOrganiser ? rows(invitesFrom(league)) : [],
    prize: entryFeeCents
      ? {
          amount: potOf(league),
          paidAt: isoOrNull(paidOutAt),
          payouts,
          preview: { places, split },
          commissionBps: LEAGUE_COMMISSION_BPS,
        }
      : null,
    fixtures,
    standings:
      league.status === 'registration' || league.status === 'cancelled'
        ? []
        : tableOf(world, league).map((row) => ({
            ...row,
            name: sides.find(({ id }) => id === row.teamId)?.name ?? '',
          })),
    topScorers: scorersOf(world, league),
  }
}

/** Those that people may still join or follow: first the ones that take teams, then by their start. */
export const leaguesToFind = (leagues: readonly StoredLeague[]) =>
  leagues
    .filter(({ status }) => status === 'registration' || status === 'active')
    .sort(
      (one, other) => other.status.localeCompare(one.status) || one.seasonStart - other.seasonStart,
    )
