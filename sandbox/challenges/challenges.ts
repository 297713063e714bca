import type { ChallengeStatus, Slot } from '@/core/api/records/challenge'

import { iso } from '../http'
import { idOf } from '../ids'
import { kept } from '../kept'
import { isForgotten, isGone, matchWith, pitchOf } from '../matches/matches'
import type { StoredMatch } from '../matches/records'
import { canLead, playsIn, teamWith } from '../teams/teams'
import type { Person, World } from '../world'
import type { StoredChallenge } from './records'
import { seedChallenges } from './seed'

/** Mpaka Rovers and Parklands Eagles have agreed to play, and still need a pitch. */
export const CHALLENGE = idOf('challenge:rovers-eagles')

const challengesOf = kept(
  (world) => new Map(seedChallenges(world).map((challenge) => [challenge.id, challenge])),
)

/** The latest first. */
export const allChallenges = (world: World) => [...challengesOf(world).values()].reverse()

/** What is due can wait until somebody has asked for a challenge. */
export const challengesIfMade = (world: World) => [...(challengesOf.ifMade(world)?.values() ?? [])]

export const challengeWith = (world: World, id: string) => challengesOf(world).get(id)

export const addChallenge = (world: World, challenge: StoredChallenge) =>
  void challengesOf(world).set(challenge.id, challenge)

// How it stands

export const matchOf = (world: World, { matchId }: StoredChallenge) =>
  matchWith(world, matchId ?? '')

/** Its pitch, once that is paid for. */
export function pitchFor(world: World, challenge: StoredChallenge) {
  const match = matchOf(world, challenge)
  const pitch = match && pitchOf(world, match)
  return pitch && !isGone(pitch) ? pitch : undefined
}

/** It lapses without an answer, and as soon as none of its times can be had any more. */
export const expiresAt = ({ slots, answerBy }: StoredChallenge) =>
  Math.min(answerBy, Math.max(...slots.map(({ start }) => Date.parse(start))))

/** The challenge ends with its match. */
function statusWith(world: World, match: StoredMatch, hasPitch: boolean): ChallengeStatus {
  if (match.status === 'cancelled') return 'cancelled'
  if (isForgotten(world, match)) return 'expired'
  if (match.endedAt !== null) return 'completed'
  return hasPitch ? 'booked' : 'accepted'
}

export function statusOf(world: World, challenge: StoredChallenge): ChallengeStatus {
  const { ending, type, challenger, challenged } = challenge
  const match = matchOf(world, challenge)
  if (match) return statusWith(world, match, pitchFor(world, challenge) !== undefined)
  if (ending) return ending.status
  // A team that is gone can't play.
  const isThere = (id?: string) => id === undefined || teamWith(world, id) !== undefined
  if (!isThere(challenger.id) || !isThere(challenged?.id)) return 'cancelled'
  if (world.now() >= expiresAt(challenge)) return 'expired'
  return type === 'open' ? 'open' : 'pending'
}

/** The agreed time, which moves with the pitch. */
export function agreedTime(world: World, challenge: StoredChallenge): Slot | null {
  const match = matchOf(world, challenge)
  if (!match) return null
  const { scheduledAt } = match
  return { start: iso(scheduledAt), end: iso(scheduledAt + challenge.lengthMs) }
}

// Whose it is

export const sidesOf = ({ challenger, challenged }: StoredChallenge) =>
  challenged ? [challenger, challenged] : [challenger]

export const isOf = (challenge: StoredChallenge, teamId: string | null) =>
  sidesOf(challenge).some(({ id }) => id === teamId)

export const otherSide = ({ challenger, challenged }: StoredChallenge, teamId: string) =>
  challenger.id === teamId ? challenged : challenger

export const isMoveOf = (world: World, challenge: StoredChallenge, teamId: string) =>
  statusOf(world, challenge) === 'pending' &&
  isOf(challenge, teamId) &&
  challenge.proposedBy !== teamId

/** On which side somebody is: who leads both teams, on the one whose move it is. */
export function teamOf(world: World, challenge: StoredChallenge, person: Person): string | null {
  const mine = sidesOf(challenge)
    .map(({ id }) => id)
    .filter((id) => playsIn(world, person, id))
  const led = mine.filter((id) => canLead(world, person, id))
  return led.find((id) => isMoveOf(world, challenge, id)) ?? led[0] ?? mine[0] ?? null
}

/**
 * One team's challenge to another is there for these two only. What is for any team is there for
 * everybody, unless the team has become private since.
 */
export const seesChallenge = (world: World, challenge: StoredChallenge, person: Person): boolean =>
  teamOf(world, challenge, person) !== null ||
  (challenge.type === 'open' && teamWith(world, challenge.challenger.id)?.visibility !== 'private')
