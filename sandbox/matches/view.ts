import type { Match, MatchPlayer, MatchSummary } from '@/core/api/records/match'
import type { MatchSide } from '@/rules'

import { iso, isoOrNull } from '../http'
import type { Person, World } from '../world'
import { bestPlayersOf, injuriesNow, scoreOf } from './figures'
import {
  isForgotten,
  isUnfinished,
  matchDayOpensAt,
  matchesOfTeam,
  pitchOf,
  SIDES,
  sideOf,
  squadOf,
  votingClosesAt,
} from './matches'
import type { StoredEvent, StoredMatch, StoredPlayer } from './records'
import { isStandIn, leadsSide, playerIn, runsMatch, sideFor } from './rights'

function summaryOf(world: World, match: StoredMatch): MatchSummary {
  const { id, status, kind, opponentName, scheduledAt, startedAt } = match
  const pitch = pitchOf(world, match)
  return {
    id,
    status,
    kind,
    opponentName,
    notPlayed: isForgotten(world, match),
    home: sideOf(world, match, 'home') ?? match.home,
    away: sideOf(world, match, 'away'),
    scheduledAt: iso(scheduledAt),
    matchDayOpensAt: iso(matchDayOpensAt(match)),
    matchDayOpen: world.now() >= matchDayOpensAt(match),
    startedAt: isoOrNull(startedAt),
    booking: pitch ? { listing: { title: pitch.listing?.title ?? '' } } : null,
    score: scoreOf(match),
  }
}

const handleOf = (world: World, player?: StoredPlayer) =>
  world.people.get(player?.personId ?? '')?.record.handle ?? null

/** As one person sees it. An onlooker gets no squads. */
export function viewMatch(world: World, match: StoredMatch, viewer: Person): Match {
  const mySide = sideFor(world, match, viewer)
  const me = mySide && playerIn(world, match, mySide, viewer)
  const everybody = SIDES.flatMap((side) => squadOf(world, match, side))
  const playerWith = (id: string | null) => everybody.find(({ memberId }) => memberId === id)

  const hurt = injuriesNow(world)
  const squadFor = (side: MatchSide): MatchPlayer[] =>
    squadOf(world, match, side).map((player) => {
      const { memberId, name, role, jerseyNumber } = player
      return {
        memberId,
        name,
        role,
        jerseyNumber,
        handle: handleOf(world, player),
        checkedIn: match.checkedIn.has(memberId),
        injured: hurt.has(memberId),
      }
    })
  const standInOf = (side: MatchSide) => {
    const player = playerWith(match.standIns[side])
    return player ? { name: player.name, handle: handleOf(world, player) ?? '' } : null
  }
  const eventFor = ({ id, type, side, minute, memberId, relatedId, ...event }: StoredEvent) => {
    const player = playerWith(memberId)
    return {
      id,
      type,
      side,
      minute,
      name: player?.name ?? null,
      handle: handleOf(world, player),
      relatedName: playerWith(relatedId)?.name ?? null,
      injuryReturnDays: event.injuryReturnDays,
    }
  }

  const votingOpen = match.endedAt !== null && world.now() < votingClosesAt(match)
  const myVote = (me && match.votes.get(me.memberId)) ?? null
  const checkedIn = Boolean(me && match.checkedIn.has(me.memberId))
  const { winners, votes } = bestPlayersOf(world, match)
  return {
    ...summaryOf(world, match),
    result: {
      homeReport: match.reports.home?.score ?? null,
      awayReport: match.reports.away?.score ?? null,
      final: match.final,
    },
    events: match.events.map(eventFor),
    mySide,
    myMemberId: me?.memberId ?? null,
    canManage: runsMatch(world, match, viewer) && !isForgotten(world, match),
    checkedIn,
    iAmStandIn: isStandIn(world, match, viewer),
    canAppointStandIn:
      leadsSide(world, match, viewer) &&
      ['scheduled', 'live', 'ended'].includes(match.status) &&
      !isForgotten(world, match),
    standIns: { home: standInOf('home'), away: standInOf('away') },
    squads: mySide ? { home: squadFor('home'), away: squadFor('away') } : { home: [], away: [] },
    mvp: {
      winners: winners.flatMap((id) => playerWith(id) ?? []).map(({ name }) => ({ name })),
      votes,
      votingOpen,
      canVote: votingOpen && checkedIn && myVote === null,
      myVote,
      totalVotes: match.votes.size,
      votingClosesAt: iso(votingClosesAt(match)),
    },
  }
}

/**
 * What is ahead for somebody's teams, runs, or waits for its result. The one whose hour is nearest
 * comes first: before tonight's, nobody looks for the one that was missed this morning.
 */
export function upcomingFor(world: World, person: Person, matches: readonly StoredMatch[]) {
  const now = world.now()
  const distance = ({ scheduledAt }: StoredMatch) => Math.abs(scheduledAt - now)
  return matches
    .filter((match) => ['scheduled', 'live', 'ended'].includes(match.status))
    .filter((match) => !isForgotten(world, match) && sideFor(world, match, person))
    .sort((one, other) => distance(one) - distance(other))
    .map((match) => summaryOf(world, match))
}

/** All of a team’s: what is ahead, the next first, then what has been, the latest first. */
export function matchesFor(world: World, teamId: string): MatchSummary[] {
  const matches = matchesOfTeam(world, teamId)
  const isAhead = (match: StoredMatch) => isUnfinished(world, match)
  return [...matches.filter(isAhead).reverse(), ...matches.filter((match) => !isAhead(match))].map(
    (match) => summaryOf(world, match),
  )
}
