import { canChangeRoles, canManageSquad, TEAM_POSITION_MAX, type TeamRole } from '@/rules'

import { type Body, choiceIn, countIn, wordsIn } from '../http'
import { refuse } from '../refusal'
import type { Person } from '../world'
import type { StoredMember, StoredTeam } from './records'
import { activeMembers, memberIn } from './teams'

const SHIRTS = [0, 99] as const

const ROLES: readonly TeamRole[] = ['captain', 'vice_captain', 'player', 'substitute', 'guest']

function positionIn(body: Body): string | null {
  if (body.position === null) return null
  return wordsIn(body, 'position', [1, TEAM_POSITION_MAX])
}

/** What somebody wears and where they play. */
function setDetails(team: StoredTeam, member: StoredMember, body: Body) {
  const jerseyNumber = body.jersey_number === null ? null : countIn(body, 'jersey_number', SHIRTS)
  const isTaken = activeMembers(team).some(
    (other) => other !== member && jerseyNumber !== null && other.jerseyNumber === jerseyNumber,
  )
  if (isTaken) refuse(409, 'JERSEY_TAKEN')
  Object.assign(member, { jerseyNumber, position: positionIn(body) })
}

/** A team has one captain: whoever hands that over stays on as vice-captain. */
function setRole(me: StoredMember, member: StoredMember, role: TeamRole) {
  if (!canChangeRoles(me.role)) refuse(403, 'CAPTAIN_ONLY')
  if (member === me) refuse(409, 'USE_CAPTAIN_TRANSFER')
  if (role === 'captain') {
    if (member.personId === null) refuse(409, 'CAPTAIN_NEEDS_ACCOUNT')
    me.role = 'vice_captain'
  }
  member.role = role
}

/** Changes somebody’s place in a team, as far as whoever asks may. */
export function changePlace(person: Person, team: StoredTeam, memberId: string, body: Body) {
  const me = memberIn(team, person)
  const member = activeMembers(team).find(({ id }) => id === memberId)
  if (!me || !member) return refuse(404, 'PLAYER_NOT_IN_TEAM')
  if ('role' in body) return setRole(me, member, choiceIn(body, 'role', ROLES))
  if (member !== me && !canManageSquad(me.role)) refuse(403, 'NOT_TEAM_MANAGER')
  setDetails(team, member, body)
}
