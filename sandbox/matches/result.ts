import {
  HOUR_MS,
  MATCH_DISPUTE_REVIEW_MS,
  type MatchScore,
  type MatchSide,
  resolveResult,
  RESULT_AUTO_CONFIRM_MS,
  scoreFromEvents,
} from '@/rules'

import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import {
  isForgotten,
  matchesIfMade,
  opponentIn,
  otherSide,
  SIDES,
  squadOf,
  votingClosesAt,
} from './matches'
import { tellRunners } from './notices'
import type { StoredMatch, StoredPlayer } from './records'

/* Whose score stands, and who was the best. */

const lineOf = (match: StoredMatch, { home, away }: MatchScore) =>
  `${match.home.name} ${home} – ${away} ${opponentIn(match)}`

function settle(sandbox: Sandbox, match: StoredMatch, final: MatchScore, why: string, by?: Person) {
  Object.assign(match, { status: 'confirmed', final })
  tellRunners(sandbox, match, SIDES, { title: lineOf(match, final), body: why }, by)
}

/** Each side says once how it ended. */
export function report(
  sandbox: Sandbox,
  match: StoredMatch,
  { side, score, by }: { side: MatchSide; score: MatchScore; by: Person },
) {
  const { world } = sandbox
  if (match.reports[side] || match.final) refuse(409, 'RESULT_LOCKED')
  if (match.status !== 'ended' || isForgotten(world, match)) refuse(409, 'MATCH_NOT_LIVE')
  match.reports[side] = { score, at: world.now() }

  const { home, away } = match.reports
  const outcome = resolveResult(home?.score, away?.score, match.away !== null)
  if (outcome === 'confirmed') {
    return settle(sandbox, match, score, 'Both captains say so: the result is confirmed.', by)
  }
  if (outcome === 'disputed') match.status = 'disputed'
  const name = side === 'home' ? match.home.name : opponentIn(match)
  tellRunners(sandbox, match, [otherSide(side)], {
    title: lineOf(match, score),
    body:
      outcome === 'disputed'
        ? `That’s what ${name} say, and you say otherwise. ZUVO will review within ${MATCH_DISPUTE_REVIEW_MS / HOUR_MS} hours.`
        : `That’s what ${name} say. Confirm it within ${RESULT_AUTO_CONFIRM_MS / HOUR_MS} hours, or it stands.`,
  })
}

/** ZUVO decides by the log. */
export function settleDispute(sandbox: Sandbox, match: StoredMatch) {
  if (match.status !== 'disputed') refuse(409, 'RESULT_LOCKED')
  settle(sandbox, match, scoreFromEvents(match.events), 'ZUVO has settled it by the match log.')
}

/** Who says nothing for long enough agrees. */
export function settleBySilence(sandbox: Sandbox) {
  const { world } = sandbox
  for (const match of matchesIfMade(world)) {
    if (match.status !== 'ended') continue
    const said = match.reports.home ?? match.reports.away
    if (said && world.now() >= said.at + RESULT_AUTO_CONFIRM_MS) {
      settle(sandbox, match, said.score, 'Nobody has said otherwise: the result is confirmed.')
    }
  }
}

/** Players elect somebody of either side, but not themselves. */
export function vote(world: World, match: StoredMatch, voter: StoredPlayer | null, whom: string) {
  if (match.endedAt === null || world.now() >= votingClosesAt(match)) refuse(409, 'VOTING_CLOSED')
  if (!voter || !match.checkedIn.has(voter.memberId)) return refuse(403, 'NOT_CHECKED_IN')
  if (voter.memberId === whom) refuse(400, 'CANNOT_VOTE_SELF')
  const players = SIDES.flatMap((side) => squadOf(world, match, side))
  const isPlaying = players.some(({ memberId }) => memberId === whom) && match.checkedIn.has(whom)
  if (!isPlaying) refuse(404, 'NOMINEE_NOT_PLAYING')
  if (match.votes.has(voter.memberId)) refuse(409, 'ALREADY_VOTED')
  match.votes.set(voter.memberId, whom)
}
