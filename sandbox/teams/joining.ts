import { acceptsJoinRequests } from '@/rules'

import { newId } from '../ids'
import { refuse } from '../refusal'
import type { Person, World } from '../world'
import { allTeams, inviteFor, memberIn, teamWith } from './teams'

/* Ways into a team. */

/** Takes up an invitation to a team, or turns it down. Gives the team. */
export function answerInvite(world: World, person: Person, memberId: string, joins: boolean) {
  const team = allTeams(world).find((one) => inviteFor(world, one, person)?.id === memberId)
  const member = team && inviteFor(world, team, person)
  if (!team || !member) return refuse(404, 'INVITE_NOT_FOUND')
  if (joins) Object.assign(member, { status: 'active', personId: person.id })
  else team.members = team.members.filter((one) => one !== member)
  team.requests.delete(person.id)
  return team
}

export function askToJoin(world: World, teamId: string, person: Person) {
  const team = teamWith(world, teamId) ?? refuse(404, 'TEAM_NOT_FOUND')
  if (!acceptsJoinRequests(team.visibility)) refuse(404, 'TEAM_NOT_FOUND')
  if (memberIn(team, person)) return
  team.requests.set(person.id, { id: newId(), note: null, at: world.now() })
}
