import {
  encodeMatchQr,
  HOUR_MS,
  MINUTE_MS,
  RESULT_AUTO_CONFIRM_MS,
  type MatchEventType,
} from '@/rules'

import { moveBooking } from '../bookings/jumps'
import { tellApps } from '../notifications/push'
import { canSignIn } from '../people/seed'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'
import { bestIn } from './chance'
import { endMatch, kickOff, scanIn, tickOff } from './day'
import { logEvent } from './log'
import { matchDayOpensAt, pitchOf, SIDES, squadOf, votingClosesAt } from './matches'
import type { StoredMatch, StoredPlayer } from './records'
import { vote } from './result'

/* What others do in a match, and its next moments, for the sandbox's page. */

/** Shifts a match in time instead of the clock, which phones wouldn't follow. */
export function moveMatch(sandbox: Sandbox, match: StoredMatch, ms: number) {
  const pitch = match.status === 'scheduled' ? pitchOf(sandbox.world, match) : undefined
  // The match goes with it.
  if (pitch) return moveBooking(sandbox, pitch, ms)
  match.scheduledAt += ms
  if (match.startedAt !== null) match.startedAt += ms
  if (match.endedAt !== null) match.endedAt += ms
  for (const side of SIDES) {
    const report = match.reports[side]
    if (report) match.reports[side] = { ...report, at: report.at + ms }
  }
}

const firstReportAt = ({ reports }: StoredMatch) =>
  Math.min(reports.home?.at ?? Infinity, reports.away?.at ?? Infinity)

const MOMENTS = {
  match_day: {
    text: 'Match day opens',
    at: matchDayOpensAt,
    isAhead: ({ status }: StoredMatch) => status === 'scheduled',
  },
  silence: {
    text: `${RESULT_AUTO_CONFIRM_MS / HOUR_MS} hours later`,
    at: (match: StoredMatch) => firstReportAt(match) + RESULT_AUTO_CONFIRM_MS,
    isAhead: (match: StoredMatch) => match.status === 'ended' && firstReportAt(match) < Infinity,
  },
  vote_over: {
    text: 'The vote closes',
    at: votingClosesAt,
    isAhead: ({ endedAt }: StoredMatch) => endedAt !== null,
  },
}
type Moment = keyof typeof MOMENTS
export const MOMENT_NAMES = Object.keys(MOMENTS) as Moment[]

/** Moments still to come, from where the match stands. */
export const momentsOf = (world: World, match: StoredMatch) =>
  MOMENT_NAMES.map((name) => ({ name, ...MOMENTS[name] })).filter(
    ({ at, isAhead }) => isAhead(match) && at(match) > world.now(),
  )

export function jump(sandbox: Sandbox, match: StoredMatch, to: Moment) {
  moveMatch(sandbox, match, sandbox.world.now() - MOMENTS[to].at(match))
  sandbox.tick()
}

/** An hour is played at once. */
export function playToTheEnd(sandbox: Sandbox, match: StoredMatch) {
  const { world } = sandbox
  if (match.status === 'scheduled') {
    if (world.now() < matchDayOpensAt(match)) jump(sandbox, match, 'match_day')
    kickOff(sandbox, match)
  }
  const missing = HOUR_MS - (world.now() - (match.startedAt ?? 0))
  if (missing > 0) moveMatch(sandbox, match, -missing)
  endMatch(world, match)
}

export const playersOf = (world: World, match: StoredMatch) =>
  SIDES.flatMap((side) => squadOf(world, match, side).map((player) => ({ ...player, side })))

type Player = ReturnType<typeof playersOf>[number]

/** With the code, or ticked off by their captain. */
function checkIn(world: World, match: StoredMatch, { personId, memberId, side }: Player) {
  const person = world.people.get(personId ?? '')
  if (!person) return tickOff(world, match, side, memberId)
  scanIn(world, match, person, encodeMatchQr(match.id, match.secret, world.now()))
}

/** For whoever else has done most. */
function elect(world: World, match: StoredMatch, player: StoredPlayer) {
  const others = playersOf(world, match).filter(
    ({ memberId }) => memberId !== player.memberId && match.checkedIn.has(memberId),
  )
  vote(world, match, player, bestIn(match.events, others) ?? '')
}

function log(world: World, match: StoredMatch, type: MatchEventType, player: Player) {
  const minute = Math.ceil((world.now() - (match.startedAt ?? 0)) / MINUTE_MS)
  const event = { type, side: player.side, member_id: player.memberId }
  logEvent(world, match, {
    ...event,
    ...(match.status === 'live' && { minute }),
    ...(type === 'injury' && { injury_return_days: 14 }),
  })
}

type Deed = { text: string; run: (world: World, match: StoredMatch, player: Player) => void }
const logs = (text: string, type: MatchEventType): Deed => ({
  text,
  run: (world, match, player) => log(world, match, type, player),
})

/** What a player can do, or has done to them. */
export const DEEDS = {
  check_in: { text: 'checks in', run: checkIn },
  goal: logs('scores', 'goal'),
  own_goal: logs('scores an own goal', 'own_goal'),
  yellow: logs('sees yellow', 'yellow'),
  red: logs('sees red', 'red'),
  injury: logs('gets hurt, for two weeks', 'injury'),
  vote: { text: 'votes for the best', run: elect },
} satisfies Record<string, Deed>

/** Those whom nobody plays in the app: who of them still has to check in, or to vote. */
export const othersLeft = (world: World, match: StoredMatch, deed: 'check_in' | 'vote') =>
  playersOf(world, match).filter(({ personId, memberId }) => {
    if (personId && canSignIn(personId)) return false
    const isHere = match.checkedIn.has(memberId)
    return deed === 'check_in' ? !isHere : personId && isHere && !match.votes.has(memberId)
  })

export const playerWith = (world: World, match: StoredMatch, id: string): Player =>
  playersOf(world, match).find(({ memberId }) => memberId === id) ??
  refuse(404, 'PLAYER_NOT_IN_TEAM')

/** Has their open apps read the match again. */
export function tellPlayers(sandbox: Sandbox, match: StoredMatch) {
  for (const { personId } of playersOf(sandbox.world, match)) {
    if (personId) tellApps(sandbox, personId, `/match/${match.id}`)
  }
}
