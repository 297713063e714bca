import { canChangeRoles, canManageSquad } from '@/rules'

import { refuse } from '../refusal'
import type { Person, World } from '../world'
import type { StoredTeam } from './records'
import { inviteFor, memberIn, teamWith } from './teams'

/*
 * Who sees and may do what in a team. What a role is told in the app follows from the same rules.
 */

/** A private team is there only for its people, and for those it has asked in. */
export const findsTeam = (world: World, person: Person, team: StoredTeam): boolean =>
  team.visibility !== 'private' ||
  memberIn(team, person) !== undefined ||
  inviteFor(world, team, person) !== undefined

/** The squad of a public team is there for everybody. */
export const seesSquad = (person: Person, team: StoredTeam): boolean =>
  team.visibility === 'public' || memberIn(team, person) !== undefined

const RIGHTS = {
  /** Its page. */
  find: { may: () => true, code: 'TEAM_NOT_FOUND' },
  /** Its polls, bookings and matches. */
  belong: { may: (role) => role !== undefined, code: 'FORBIDDEN' },
  /** Its squad, its identity, and what it sets up. */
  manage: { may: canManageSquad, code: 'NOT_TEAM_MANAGER' },
  /** Who is what in it. */
  lead: { may: canChangeRoles, code: 'CAPTAIN_ONLY' },
  delete: { may: canChangeRoles, code: 'NOT_TEAM_CAPTAIN' },
} satisfies Record<string, { may: typeof canManageSquad; code: string }>
type TeamRight = keyof typeof RIGHTS

/** The team, for somebody who has this right in it. */
export function teamFor(world: World, person: Person, id: string, right: TeamRight): StoredTeam {
  const team = teamWith(world, id)
  if (!team || !findsTeam(world, person, team)) return refuse(404, 'TEAM_NOT_FOUND')
  const { may, code } = RIGHTS[right]
  return may(memberIn(team, person)?.role) ? team : refuse(403, code)
}
