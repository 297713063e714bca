import { MATCH_EVENT_TYPES, type MatchSide } from '@/rules'

import { choiceIn, countIn, textIfAny, type Body } from '../http'
import { newId } from '../ids'
import { refuse } from '../refusal'
import type { World } from '../world'
import { isForgotten, SIDES, squadOf } from './matches'
import type { StoredEvent, StoredMatch } from './records'

/** In days, as the form offers them. */
const TIMES_OUT = [3, 7, 14, 28, 56]

/** Open from kick-off until somebody reports a score. */
function refuseClosed(world: World, match: StoredMatch) {
  const isPlayed = !['scheduled', 'cancelled'].includes(match.status)
  if (!isPlayed || isForgotten(world, match)) refuse(409, 'MATCH_NOT_LIVE')
  if (match.status === 'confirmed' || match.reports.home || match.reports.away) {
    refuse(409, 'RESULT_SUBMITTED')
  }
}

/** Whoever is tagged plays for that side. Of a team that isn’t on ZUVO, nobody can be. */
function playersIn(world: World, match: StoredMatch, side: MatchSide, body: Body) {
  const squad = squadOf(world, match, side)
  const playerIn = (field: string) => {
    const id = textIfAny(body, field) ?? null
    const isIn = id === null || squad.some(({ memberId }) => memberId === id)
    return isIn ? id : refuse(404, 'PLAYER_NOT_IN_TEAM')
  }
  const players = { memberId: playerIn('member_id'), relatedId: playerIn('related_member_id') }
  const isTwice = players.memberId !== null && players.memberId === players.relatedId
  return isTwice ? refuse(400, 'SAME_PLAYER') : players
}

export function logEvent(world: World, match: StoredMatch, body: Body): StoredEvent {
  refuseClosed(world, match)
  const type = choiceIn(body, 'type', MATCH_EVENT_TYPES)
  const side = choiceIn(body, 'side', SIDES)
  const { memberId, relatedId } = playersIn(world, match, side, body)
  const needsPlayer = match[side] !== null && type !== 'goal' && type !== 'own_goal'
  if (needsPlayer && (!memberId || (type === 'sub' && !relatedId))) refuse(400, 'PLAYER_REQUIRED')
  const event = {
    id: newId(),
    type,
    side,
    memberId,
    relatedId: type === 'goal' || type === 'sub' ? relatedId : null,
    minute: body.minute === undefined ? null : countIn(body, 'minute', [0, 999]),
    injuryReturnDays: type === 'injury' ? choiceIn(body, 'injury_return_days', TIMES_OUT) : null,
  }
  match.events.push(event)
  return event
}

export function takeBack(world: World, match: StoredMatch, eventId: string) {
  refuseClosed(world, match)
  const at = match.events.findIndex(({ id }) => id === eventId)
  if (at === -1) refuse(404, 'NOT_FOUND')
  match.events.splice(at, 1)
}
