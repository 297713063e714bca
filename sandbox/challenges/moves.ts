import type { Slot } from '@/core/api/records/challenge'
import {
  CHALLENGE_AREA_MAX,
  CHALLENGE_MESSAGE_MAX,
  COST_SPLITS,
  DIRECT_CHALLENGE_TTL_MS,
  homeTeamFor,
  LOCATION_PREFERENCES,
  MAX_COUNTER_ROUNDS,
  normalizeTeamHandle,
  OPEN_CHALLENGE_TTL_MS,
  validateSlots,
} from '@/rules'

import { type Body, choiceIn, countIn, instantIn, textIn, wordsIfAny } from '../http'
import { newId } from '../ids'
import { addMatch } from '../matches/matches'
import { timeOf } from '../matches/notices'
import { newMatch } from '../matches/seed'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { StoredTeam } from '../teams/records'
import { teamFor } from '../teams/rights'
import { canLead, teamCalled, teamWith } from '../teams/teams'
import type { Person, World } from '../world'
import {
  addChallenge,
  allChallenges,
  isMoveOf,
  isOf,
  otherSide,
  statusOf,
  teamOf,
} from './challenges'
import { tell } from './news'
import type { StoredChallenge } from './records'

/* What two teams do until they have agreed on a time, or given up. */

export type Move = { challenge: StoredChallenge; by: Person }

/** The times that a team offers, the soonest first. */
function slotsIn(world: World, { slots }: Body): Slot[] {
  if (!Array.isArray(slots)) return refuse(400, 'INVALID_SLOTS')
  const read = slots.map((slot: Body) => ({
    start: instantIn(slot, 'start'),
    end: instantIn(slot, 'end'),
  }))
  if (validateSlots(read, world.now())) refuse(400, 'INVALID_SLOTS')
  return read
    .sort((one, other) => one.start.getTime() - other.start.getTime())
    .map(({ start, end }) => ({ start: start.toISOString(), end: end.toISOString() }))
}

/** One of the times on offer, while it can still be had. */
function slotIn(world: World, { slots }: StoredChallenge, body: Body): Slot {
  const slot = slots[countIn(body, 'slot_index', [0, slots.length - 1])]
  if (!slot || Date.parse(slot.start) <= world.now()) return refuse(409, 'SLOT_PASSED')
  return slot
}

const withWords = (action: string, message: string | null) =>
  message ? `${action}, “${message}”` : action

function note(
  world: World,
  { history }: StoredChallenge,
  step: Omit<StoredChallenge['history'][0], 'at'>,
) {
  history.push({ at: world.now(), ...step })
}

// The first move

function rivalFor(world: World, team: StoredTeam, body: Body): StoredTeam {
  const rival = teamCalled(world, normalizeTeamHandle(textIn(body, 'opponent_handle')))
  if (!rival) return refuse(404, 'OPPONENT_NOT_FOUND')
  if (rival.id === team.id) return refuse(400, 'CANNOT_CHALLENGE_SELF')
  if (rival.visibility === 'private') return refuse(403, 'TEAM_PRIVATE')
  if (rival.sport !== team.sport) return refuse(409, 'SPORT_MISMATCH')
  const isPending = allChallenges(world).some(
    (one) => statusOf(world, one) === 'pending' && isOf(one, team.id) && isOf(one, rival.id),
  )
  return isPending ? refuse(409, 'CHALLENGE_ALREADY_PENDING') : rival
}

/** Whoever posts for anybody to see has to be there for anybody. */
function refuseOpen(world: World, { id, visibility }: StoredTeam) {
  if (visibility === 'private') refuse(403, 'TEAM_PRIVATE')
  const has = allChallenges(world).some(
    (one) => one.challenger.id === id && statusOf(world, one) === 'open',
  )
  if (has) refuse(409, 'OPEN_CHALLENGE_EXISTS')
}

export function create(sandbox: Sandbox, by: Person, body: Body): StoredChallenge {
  const { world } = sandbox
  const type = choiceIn(body, 'type', ['direct', 'open'])
  if (!body.team_id) refuse(400, 'TEAM_REQUIRED')
  const team = teamFor(world, by, textIn(body, 'team_id'), 'manage')
  const slots = slotsIn(world, body)
  const rival = type === 'direct' ? rivalFor(world, team, body) : null
  if (!rival) refuseOpen(world, team)

  const message = wordsIfAny(body, 'message', CHALLENGE_MESSAGE_MAX)
  const answerMs = rival ? DIRECT_CHALLENGE_TTL_MS : OPEN_CHALLENGE_TTL_MS
  const challenge: StoredChallenge = {
    id: newId(),
    type,
    slots,
    message,
    sport: team.sport,
    format: team.format,
    challenger: { id: team.id, name: team.name },
    challenged: rival && { id: rival.id, name: rival.name },
    costSplit: choiceIn(body, 'cost_split', COST_SPLITS),
    locationPreference: rival
      ? choiceIn(body, 'location_preference', LOCATION_PREFERENCES)
      : 'neutral',
    preferredArea: wordsIfAny(body, 'preferred_area', CHALLENGE_AREA_MAX),
    proposedBy: team.id,
    answerBy: world.now() + answerMs,
    counters: 0,
    interests: new Map(),
    matchId: null,
    lengthMs: 0,
    ending: null,
    isPitchTold: false,
    history: [],
  }
  const action = rival ? 'sent the challenge' : 'posted an open challenge'
  note(world, challenge, { byTeamId: team.id, action: withWords(action, message), slots })
  addChallenge(world, challenge)
  tell(sandbox, challenge, {
    to: rival ? [rival.id] : [],
    by,
    title: `${team.name} challenge you`,
    body: message ?? 'Pick one of their times, or suggest others.',
  })
  return challenge
}

// Answers

/** The team for which somebody answers what is on the table. */
function answering(world: World, { challenge, by }: Move): string {
  const teamId = teamOf(world, challenge, by)
  if (!teamId || !canLead(world, by, teamId)) return refuse(403, 'NOT_TEAM_MANAGER')
  if (statusOf(world, challenge) !== 'pending') refuse(409, 'CHALLENGE_CLOSED')
  return isMoveOf(world, challenge, teamId) ? teamId : refuse(409, 'NOT_YOUR_MOVE')
}

/** From now on there is a match, which still needs a pitch. */
function agree(world: World, challenge: StoredChallenge, { start, end }: Slot) {
  const { challenger, challenged, locationPreference, type } = challenge
  const sideWith = (id: string) => {
    const { name, handle } = teamWith(world, id) ?? refuse(409, 'CHALLENGE_CLOSED')
    return { id, name, handle }
  }
  const [ours, theirs] = [sideWith(challenger.id), sideWith(challenged?.id ?? '')]
  const match = newMatch({
    id: newId(),
    kind: 'challenge',
    ...homeTeamFor(type === 'open' ? 'neutral' : locationPreference, ours, theirs),
    opponentName: null,
    scheduledAt: Date.parse(start),
  })
  addMatch(world, match)
  challenge.matchId = match.id
  challenge.lengthMs = Date.parse(end) - Date.parse(start)
  return timeOf(match)
}

const nameIn = (world: World, teamId: string) => teamWith(world, teamId)?.name ?? ''

export function accept(sandbox: Sandbox, { challenge, by }: Move, body: Body) {
  const { world } = sandbox
  const teamId = answering(world, { challenge, by })
  const slot = slotIn(world, challenge, body)
  const when = agree(world, challenge, slot)
  note(world, challenge, { byTeamId: teamId, action: 'agreed', slots: [slot] })
  tell(sandbox, challenge, {
    to: [otherSide(challenge, teamId)?.id ?? ''],
    by,
    title: `You play ${nameIn(world, teamId)}`,
    body: `${when}. Now one of you books a pitch.`,
  })
}

export function counter(sandbox: Sandbox, { challenge, by }: Move, body: Body) {
  const { world } = sandbox
  const teamId = answering(world, { challenge, by })
  if (challenge.counters >= MAX_COUNTER_ROUNDS) refuse(409, 'COUNTER_LIMIT')
  const slots = slotsIn(world, body)
  const message = wordsIfAny(body, 'message', CHALLENGE_MESSAGE_MAX)
  Object.assign(challenge, {
    slots,
    locationPreference: choiceIn(body, 'location_preference', LOCATION_PREFERENCES),
    message: message ?? challenge.message,
    counters: challenge.counters + 1,
    proposedBy: teamId,
    answerBy: world.now() + DIRECT_CHALLENGE_TTL_MS,
  })
  const action = withWords('suggested other times', message)
  note(world, challenge, { byTeamId: teamId, action, slots })
  tell(sandbox, challenge, {
    to: [otherSide(challenge, teamId)?.id ?? ''],
    by,
    title: `${nameIn(world, teamId)} suggest other times`,
    body: message ?? 'Pick one of them, or suggest your own.',
  })
}

export function decline(sandbox: Sandbox, { challenge, by }: Move, body: Body) {
  const { world } = sandbox
  const teamId = answering(world, { challenge, by })
  const reason = wordsIfAny(body, 'reason', CHALLENGE_MESSAGE_MAX)
  challenge.ending = { status: 'declined', byTeamId: teamId, reason }
  note(world, challenge, { byTeamId: teamId, action: 'declined' })
  tell(sandbox, challenge, {
    to: [otherSide(challenge, teamId)?.id ?? ''],
    by,
    title: `${nameIn(world, teamId)} can’t play you`,
    body: 'They have declined your challenge.',
  })
}

// For any team

export const mayPlay = (world: World, challenge: StoredChallenge, { id, sport }: StoredTeam) =>
  statusOf(world, challenge) === 'open' &&
  sport === challenge.sport &&
  id !== challenge.challenger.id

export function showInterest(sandbox: Sandbox, { challenge, by }: Move, body: Body) {
  const { world } = sandbox
  if (!body.team_id) refuse(400, 'TEAM_REQUIRED')
  const team = teamFor(world, by, textIn(body, 'team_id'), 'manage')
  if (statusOf(world, challenge) !== 'open') refuse(409, 'CHALLENGE_CLOSED')
  if (team.id === challenge.challenger.id) refuse(400, 'CANNOT_CHALLENGE_SELF')
  if (!mayPlay(world, challenge, team)) refuse(409, 'SPORT_MISMATCH')
  if (challenge.interests.has(team.id)) refuse(409, 'ALREADY_INTERESTED')
  const message = wordsIfAny(body, 'message', CHALLENGE_MESSAGE_MAX)
  challenge.interests.set(team.id, message)
  tell(sandbox, challenge, {
    to: [challenge.challenger.id],
    by,
    title: `${team.name} want to play you`,
    body: message ?? 'Pick them and a time, or wait for others.',
  })
}

export function select(sandbox: Sandbox, { challenge, by }: Move, body: Body) {
  const { world } = sandbox
  const { challenger, interests } = challenge
  if (!canLead(world, by, challenger.id)) refuse(403, 'CHALLENGER_ONLY')
  if (statusOf(world, challenge) !== 'open') refuse(409, 'CHALLENGE_CLOSED')
  const team = teamWith(world, textIn(body, 'team_id'))
  if (!team || !interests.has(team.id)) return refuse(409, 'TEAM_NOT_INTERESTED')
  const slot = slotIn(world, challenge, body)
  challenge.challenged = { id: team.id, name: team.name }
  const when = agree(world, challenge, slot)
  note(world, challenge, {
    byTeamId: challenger.id,
    action: `picked ${team.name}`,
    slots: [slot],
  })
  tell(sandbox, challenge, {
    to: [team.id],
    by,
    title: `You play ${challenger.name}`,
    body: `${when}. Now one of you books a pitch.`,
  })
  tell(sandbox, challenge, {
    to: [...interests.keys()].filter((id) => id !== team.id),
    by,
    title: 'Not this time',
    body: `${challenger.name} play somebody else.`,
  })
}
