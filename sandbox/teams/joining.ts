import {
  DAY_MS,
  acceptsJoinRequests,
  TEAM_JOIN_NOTE_MAX,
  TEAM_JOIN_REQUEST_COOLDOWN_DAYS,
  type TeamRole,
} from '@/rules'

import { newId } from '../ids'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { notifyAll, notifyOf, tellSquad } from './news'
import type { StoredMember, StoredTeam } from './records'
import { teamFor } from './rights'
import {
  activeMembers,
  allTeams,
  inviteFor,
  isInvited,
  managersIn,
  memberIn,
  newMember,
  openInvites,
  requestOf,
} from './teams'
import { placesIn, seatsIn } from './view'

/* Ways into a team. */

/**
 * Where somebody stood who comes back: with all that they have done there, and their shirt, unless
 * another wears its number now.
 */
function oldPlace(team: StoredTeam, person: Person): Partial<StoredMember> {
  const { id, jerseyNumber, position } = team.former.get(person.id)?.place ?? {}
  if (!id) return {}
  const isWorn = activeMembers(team).some((other) => other.jerseyNumber === jerseyNumber)
  return { id, position, jerseyNumber: isWorn ? null : jerseyNumber }
}

/** Whatever else was open between the two is settled with it. */
function takeIn(team: StoredTeam, person: Person, place: StoredMember) {
  team.members = team.members.filter((one) => one !== place && !isInvited(one, person))
  const taken = { ...oldPlace(team, person), status: 'active', personId: person.id }
  team.members.push(Object.assign(place, taken))
  team.requests.delete(person.id)
  team.turnedDown.delete(person.id)
  team.former.delete(person.id)
}

/** Gives somebody a place in the squad, if there is one. An open invitation has its place already. */
function seat(world: World, team: StoredTeam, person: Person, role: TeamRole) {
  const place = inviteFor(world, team, person)
  if (!place && seatsIn(world, team) >= placesIn(world, team)) refuse(409, 'TEAM_FULL')
  takeIn(team, person, place ?? newMember({ role }))
}

/** For a game: whoever is in the squad already stays who they are in it. */
export function joinAsGuest(sandbox: Sandbox, team: StoredTeam, person: Person) {
  if (memberIn(team, person)) return
  seat(sandbox.world, team, person, 'guest')
  tellSquad(sandbox, team)
}

/** Takes up an invitation to a team, or turns it down. Gives the team. */
export function answerInvite(sandbox: Sandbox, person: Person, id: string, joins: boolean) {
  const { world } = sandbox
  const isIt = (member: StoredMember) => member.id === id && isInvited(member, person)
  const team = allTeams(world).find(({ members }) => members.some(isIt))
  const place = team?.members.find(isIt)
  if (!team || !place) return refuse(404, 'INVITE_NOT_FOUND')
  if (!openInvites(world, team).includes(place)) refuse(410, 'INVITE_EXPIRED')
  const managers = managersIn(team)
  if (joins) takeIn(team, person, place)
  else team.members = team.members.filter((one) => one !== place)
  notifyAll(sandbox, team, managers, {
    title: `${person.record.full_name} ${joins ? 'has joined' : 'can’t join'} ${team.name}`,
  })
  tellSquad(sandbox, team)
  return team
}

/** Asks the captain for a place. Asked again, only the note changes. */
export function askToJoin(sandbox: Sandbox, person: Person, id: string, note: string | null) {
  const { world } = sandbox
  const team = teamFor(world, person, id, 'find')
  if (person.record.teen) refuse(403, 'TEEN_NOT_ALLOWED')
  if (!acceptsJoinRequests(team.visibility)) refuse(404, 'TEAM_NOT_FOUND')
  if (note && note.length > TEAM_JOIN_NOTE_MAX) refuse(400, 'VALIDATION_FAILED', { field: 'note' })
  if (memberIn(team, person)) return
  if (team.former.get(person.id)?.isTakenOut) refuse(403, 'REMOVED_FROM_TEAM')
  const turnedDownAt = team.turnedDown.get(person.id) ?? -Infinity
  if (world.now() < turnedDownAt + TEAM_JOIN_REQUEST_COOLDOWN_DAYS * DAY_MS) {
    refuse(409, 'JOIN_REQUEST_COOLDOWN')
  }
  const open = requestOf(world, team, person)
  if (open) return void Object.assign(open, { note })
  // The latest comes last, also where an earlier one has lapsed.
  team.requests.delete(person.id)
  team.requests.set(person.id, { id: newId(), note, at: world.now() })
  notifyAll(sandbox, team, managersIn(team), {
    title: `${person.record.full_name} wants to join ${team.name}`,
    body: note ?? undefined,
  })
}

export function withdrawRequest(sandbox: Sandbox, person: Person, id: string) {
  const team = teamFor(sandbox.world, person, id, 'find')
  if (team.requests.delete(person.id)) tellSquad(sandbox, team)
}

/** Takes somebody in who has asked, or turns them down. */
export function answerRequest(
  sandbox: Sandbox,
  team: StoredTeam,
  requestId: string,
  isWelcome: boolean,
) {
  const { world } = sandbox
  const [personId = ''] = [...team.requests].find(([, { id }]) => id === requestId) ?? []
  const person = world.people.get(personId)
  if (!person || !requestOf(world, team, person)) return refuse(404, 'REQUEST_NOT_FOUND')
  if (!isWelcome) {
    team.requests.delete(personId)
    team.turnedDown.set(personId, world.now())
    notifyOf(sandbox, team, personId, {
      title: `${team.name} can’t take you in this time`,
      body: 'You can ask again in a week.',
    })
    return tellSquad(sandbox, team)
  }
  seat(world, team, person, 'player')
  notifyOf(sandbox, team, personId, { title: `You’re in! Welcome to ${team.name}` })
  tellSquad(sandbox, team)
}
