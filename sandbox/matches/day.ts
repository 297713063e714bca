import { decodeMatchQr, verifyMatchQr, type MatchSide } from '@/rules'

import { noteArrival } from '../bookings/checkIn'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { isForgotten, keepSquads, matchDayOpensAt, pitchOf, squadOf } from './matches'
import { tellCalledOff } from './notices'
import type { StoredMatch, StoredPlayer } from './records'
import { leadsSide, playerIn, sideFor } from './rights'

/* A match from check-in to full time. */

const isOpen = (world: World, match: StoredMatch) =>
  ['scheduled', 'live'].includes(match.status) && !isForgotten(world, match)

/** Somebody who is there already may come again. */
function checkIn(world: World, match: StoredMatch, { memberId }: StoredPlayer) {
  if (!isOpen(world, match)) refuse(409, 'MATCH_CHECKIN_CLOSED')
  if (world.now() < matchDayOpensAt(match)) refuse(409, 'MATCH_DAY_NOT_OPEN')
  match.checkedIn.add(memberId)
}

/** A captain ticks off somebody of their own side. */
export function tickOff(world: World, match: StoredMatch, side: MatchSide, memberId: string) {
  const player = squadOf(world, match, side).find((one) => one.memberId === memberId)
  checkIn(world, match, player ?? refuse(404, 'PLAYER_NOT_IN_TEAM'))
}

/** A player scans the code on the phone of whoever runs the match, for either side. */
export function scanIn(world: World, match: StoredMatch, person: Person, qr: string) {
  const side = sideFor(world, match, person)
  const player = side && playerIn(world, match, side, person)
  if (!player) return refuse(403, 'NOT_IN_SQUAD')
  const code = decodeMatchQr(qr)
  if (code?.matchId !== match.id) return refuse(400, 'NOT_THE_TEAM_QR')
  if (!verifyMatchQr(match.id, match.secret, code.token, world.now())) refuse(409, 'QR_EXPIRED')
  checkIn(world, match, player)
}

/** Whoever plays on a pitch has come to it. */
export function kickOff(sandbox: Sandbox, match: StoredMatch) {
  const { world } = sandbox
  if (match.status === 'cancelled' || isForgotten(world, match)) refuse(409, 'MATCH_NOT_LIVE')
  if (match.status !== 'scheduled') refuse(409, 'MATCH_ALREADY_STARTED')
  if (world.now() < matchDayOpensAt(match)) refuse(409, 'MATCH_DAY_NOT_OPEN')
  keepSquads(world, match)
  Object.assign(match, { status: 'live', startedAt: world.now() })
  const pitch = pitchOf(world, match)
  if (pitch) noteArrival(sandbox, pitch)
}

export function endMatch(world: World, match: StoredMatch) {
  if (match.status !== 'live' || isForgotten(world, match)) refuse(409, 'MATCH_NOT_LIVE')
  keepSquads(world, match)
  Object.assign(match, { status: 'ended', endedAt: world.now() })
}

export function cancelMatch(sandbox: Sandbox, match: StoredMatch, side: MatchSide, by: Person) {
  if (match.kind !== 'friendly') refuse(409, 'MATCH_CANCELLED_ELSEWHERE')
  if (side !== 'home') refuse(403, 'HOME_CAPTAIN_ONLY')
  if (match.status !== 'scheduled') refuse(409, 'MATCH_ALREADY_STARTED')
  callOff(sandbox, match, side, by)
}

export function callOff(sandbox: Sandbox, match: StoredMatch, side: MatchSide, by: Person) {
  keepSquads(sandbox.world, match)
  match.status = 'cancelled'
  tellCalledOff(sandbox, match, side, by)
}

/** Somebody of the squad with an account, who doesn’t run it anyway. */
export function appoint(world: World, match: StoredMatch, side: MatchSide, memberId: string) {
  const player = squadOf(world, match, side).find((one) => one.memberId === memberId)
  if (!player) return refuse(404, 'PLAYER_NOT_IN_TEAM')
  const person = world.people.get(player.personId ?? '')
  if (!person || leadsSide(world, match, person)) {
    refuse(400, 'VALIDATION_FAILED', { field: 'member_id' })
  }
  match.standIns[side] = memberId
}
