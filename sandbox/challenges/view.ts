import type { Challenge, TeamChallenges } from '@/core/api/records/challenge'
import { MAX_COUNTER_ROUNDS } from '@/rules'

import { iso } from '../http'
import { headToHead, isSettled } from '../matches/figures'
import type { StoredTeam } from '../teams/records'
import { allTeams, canLead, playsIn, teamWith } from '../teams/teams'
import { teamBandOf } from '../teams/view'
import type { Person, World } from '../world'
import {
  agreedTime,
  allChallenges,
  expiresAt,
  isMoveOf,
  isOf,
  matchOf,
  pitchFor,
  seesChallenge,
  statusOf,
  teamOf,
} from './challenges'
import { mayPlay } from './moves'
import type { StoredChallenge } from './records'

/** The teams that somebody could answer an open challenge with. */
const teamsToPlay = (world: World, challenge: StoredChallenge, person: Person) =>
  allTeams(world).filter(
    (team) => canLead(world, person, team.id) && mayPlay(world, challenge, team),
  )

const interestsIn = (world: World, { interests }: StoredChallenge): Challenge['interests'] =>
  [...interests].flatMap(([teamId, message]) => {
    const team = teamWith(world, teamId)
    return team ? [{ teamId, name: team.name, handle: team.handle, message }] : []
  })

function pitchIn(world: World, challenge: StoredChallenge, viewer: Person): Challenge['pitch'] {
  const pitch = pitchFor(world, challenge)
  if (!pitch) return null
  const { id, renterId, teamId = null, listing } = pitch
  return { title: listing?.title ?? '', teamId, bookingId: renterId === viewer.id ? id : null }
}

function resultOf(world: World, challenge: StoredChallenge): Challenge['result'] {
  const match = matchOf(world, challenge)
  return match && isSettled(match) ? { homeTeamId: match.home.id, ...match.final } : null
}

const named = (world: World, side: { id: string; name: string }) => ({
  id: side.id,
  name: teamWith(world, side.id)?.name ?? side.name,
})

/** As one person sees it, on the side of a team of theirs if they are in one of the two. */
export function viewChallenge(
  world: World,
  challenge: StoredChallenge,
  viewer: Person,
  myTeamId = teamOf(world, challenge, viewer),
): Challenge {
  const { id, type, sport, format, costSplit, locationPreference, preferredArea } = challenge
  const { challenger, challenged, message, slots, matchId, ending, history, interests } = challenge
  const status = statusOf(world, challenge)
  const isGoingOn = ['open', 'pending', 'accepted', 'booked'].includes(status)
  const leads = myTeamId !== null && canLead(world, viewer, myTeamId)
  const canPlay = teamsToPlay(world, challenge, viewer)
  const opponentId = challenged?.id ?? canPlay[0]?.id
  const team = teamWith(world, challenger.id)
  const agreed = agreedTime(world, challenge)
  return {
    id,
    type,
    status,
    sport,
    format,
    costSplit,
    locationPreference,
    preferredArea,
    message,
    slots,
    matchId,
    myTeamId,
    challenger: named(world, challenger),
    challenged: challenged && named(world, challenged),
    isMine: playsIn(world, viewer, challenger.id),
    myTurn: myTeamId !== null && isMoveOf(world, challenge, myTeamId),
    canAct: leads && isGoingOn && !matchOf(world, challenge)?.startedAt,
    canExpressInterest: canPlay.length > 0,
    myInterestTeamIds: [...interests.keys()].filter((teamId) => playsIn(world, viewer, teamId)),
    interests: myTeamId === challenger.id ? interestsIn(world, challenge) : [],
    interestCount: interestsIn(world, challenge).length,
    agreedStart: agreed && agreed.start,
    agreedEnd: agreed && agreed.end,
    expiresAt: iso(expiresAt(challenge)),
    countersLeft: MAX_COUNTER_ROUNDS - challenge.counters,
    pitch: myTeamId === null ? null : pitchIn(world, challenge, viewer),
    result: resultOf(world, challenge),
    headToHead: opponentId
      ? { fromChallenger: headToHead(world, challenger.id, opponentId) }
      : null,
    challengerBand: team ? teamBandOf(world, team) : null,
    declineReason: ending && ending.byTeamId === myTeamId ? ending.reason : null,
    history: myTeamId ? history.map(({ at, ...step }) => ({ at: iso(at), ...step })) : [],
  }
}

/** Where a team finds a challenge among its own; nowhere when somebody else was picked. */
function listFor(world: World, challenge: StoredChallenge, teamId: string) {
  const status = statusOf(world, challenge)
  if (!isOf(challenge, teamId)) {
    return status === 'open' && challenge.interests.has(teamId) ? 'interested' : null
  }
  if (status === 'accepted' || status === 'booked') return 'upcoming'
  if (status !== 'pending' && status !== 'open') return 'history'
  // Once somebody would like to play, it is for those who have asked to pick them.
  const isOurMove = isMoveOf(world, challenge, teamId) || interestsIn(world, challenge).length > 0
  return isOurMove ? 'received' : 'sent'
}

const byTime = (one: Challenge, other: Challenge) =>
  Date.parse(one.agreedStart ?? one.expiresAt) - Date.parse(other.agreedStart ?? other.expiresAt)

/** Of a team, as it sees them: what is most urgent first, and what is over with the latest first. */
export function challengesFor(world: World, { id }: StoredTeam, viewer: Person): TeamChallenges {
  const all = allChallenges(world)
  const listed = (list: keyof TeamChallenges) =>
    all
      .filter((challenge) => listFor(world, challenge, id) === list)
      .map((challenge) =>
        viewChallenge(world, challenge, viewer, isOf(challenge, id) ? id : undefined),
      )
      .sort(byTime)
  return {
    received: listed('received'),
    upcoming: listed('upcoming'),
    sent: listed('sent'),
    interested: listed('interested'),
    history: listed('history').reverse(),
  }
}

/** What any team of a sport can answer. */
export const openChallenges = (
  world: World,
  viewer: Person,
  { sport, format }: { sport?: string; format?: string },
) =>
  allChallenges(world)
    .filter(
      (challenge) =>
        statusOf(world, challenge) === 'open' &&
        seesChallenge(world, challenge, viewer) &&
        challenge.sport === sport &&
        (!format || challenge.format === format),
    )
    .map((challenge) => viewChallenge(world, challenge, viewer))
