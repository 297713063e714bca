import {
  DAY_MS,
  eatDateAt,
  eatDateOf,
  MATCH_MAX_AGE_DAYS,
  MATCH_MAX_AHEAD_DAYS,
  normalizeTeamHandle,
  TEAM_NAME_LENGTH,
} from '@/rules'

import { bookingWith } from '../bookings/read'
import { instantIn, type Body } from '../http'
import { newId } from '../ids'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { StoredTeam } from '../teams/records'
import { teamCalled } from '../teams/teams'
import type { World } from '../world'
import { addMatch, isGone, matchDayOpensAt, pitchOf, titleOf } from './matches'
import { tellRunners, timeOf } from './notices'
import type { StoredMatch } from './records'
import { newMatch } from './seed'

const asSide = ({ id, name, handle }: StoredTeam) => ({ id, name, handle })

/** A team by its handle, also a private one; or the name of one that isn’t on ZUVO. */
function opponentFor(world: World, team: StoredTeam, body: Body) {
  const { opponent_handle: handle, opponent_name: name } = body
  const [least, most] = TEAM_NAME_LENGTH
  if (typeof name === 'string' && name.trim().length >= least) {
    return { away: null, opponentName: name.trim().slice(0, most) }
  }
  if (typeof handle !== 'string') return refuse(400, 'OPPONENT_REQUIRED')
  const away = teamCalled(world, normalizeTeamHandle(handle))
  if (!away) return refuse(404, 'OPPONENT_NOT_FOUND')
  if (away.id === team.id) return refuse(400, 'CANNOT_PLAY_SELF')
  if (away.sport !== team.sport) return refuse(409, 'SPORT_MISMATCH')
  return { away: asSide(away), opponentName: null }
}

/** On one of the team’s pitches, or at a time of their own. */
function timeFor(world: World, team: StoredTeam, body: Body) {
  const { booking_id: bookingId = null } = body
  const pitch = bookingId === null ? undefined : bookingWith(world, String(bookingId))
  if (bookingId !== null && (pitch?.teamId !== team.id || isGone(pitch))) {
    return refuse(409, 'BOOKING_NOT_FOR_TEAM')
  }
  const scheduledAt = pitch
    ? Date.parse(pitch.startDatetime)
    : instantIn(body, 'scheduled_at').getTime()
  const now = world.now()
  const firstDay = eatDateOf(now - MATCH_MAX_AGE_DAYS * DAY_MS)
  if (scheduledAt < eatDateAt(firstDay, 0) || scheduledAt > now + MATCH_MAX_AHEAD_DAYS * DAY_MS) {
    return refuse(400, 'INVALID_MATCH_TIME')
  }
  return { bookingId: pitch?.id ?? null, scheduledAt }
}

export function createMatch(sandbox: Sandbox, team: StoredTeam, body: Body): StoredMatch {
  const { world } = sandbox
  const opponent = opponentFor(world, team, body)
  const { bookingId, scheduledAt } = timeFor(world, team, body)
  const match = newMatch({ id: newId(), home: asSide(team), ...opponent, scheduledAt })
  match.bookingId = bookingId
  addMatch(world, match)
  const pitch = pitchOf(world, match)?.listing
  const hour = timeOf(match)
  tellRunners(sandbox, match, ['away'], {
    title: titleOf(world, match),
    body:
      world.now() < matchDayOpensAt(match)
        ? `${team.name} have set up a match against you: ${pitch ? `${hour}, ${pitch.title}` : hour}.`
        : `${team.name} are logging your match of ${hour}.`,
  })
  return match
}
