import type { Adventure } from '@/core/api/records/activity'
import {
  acceptsJoinRequests,
  canManageSquad,
  DAY_MS,
  TEAM_INVITE_TTL_DAYS,
  TEAM_JOIN_REQUEST_TTL_DAYS,
} from '@/rules'

import { newId } from '../ids'
import { kept } from '../kept'
import { isReachedBy } from '../people/contacts'
import type { Person, World } from '../world'
import type { StoredMember, StoredTeam } from './records'
import { seedTeams } from './seed'

const teamsOf = kept((world) => new Map(seedTeams(world).map((team) => [team.id, team])))

export const allTeams = (world: World) => [...teamsOf(world).values()]

export const teamWith = (world: World, id: string) => teamsOf(world).get(id)

export const addTeam = (world: World, team: StoredTeam) => void teamsOf(world).set(team.id, team)
export const dropTeam = (world: World, { id }: StoredTeam) => void teamsOf(world).delete(id)

/** By its handle, or one that it had before. */
export const teamCalled = (world: World, handle: string | null) =>
  allTeams(world).find((team) => team.handle === handle) ??
  allTeams(world).find(({ formerHandles }) => handle !== null && formerHandles.includes(handle))

/** Those that people may come upon who don't play in them. */
export const findableTeams = (world: World) =>
  allTeams(world).filter(({ visibility }) => visibility !== 'private')

// Who is in it

export const activeMembers = ({ members }: StoredTeam) =>
  members.filter(({ status }) => status === 'active')

export const memberIn = (team: StoredTeam | undefined, { id }: Person) =>
  team && activeMembers(team).find(({ personId }) => personId === id)

/** A place in the squad, for a player until it is said otherwise. */
export const newMember = (more: Partial<StoredMember>): StoredMember => ({
  id: newId(),
  personId: null,
  name: '',
  role: 'player',
  status: 'active',
  jerseyNumber: null,
  position: null,
  ...more,
})

export const playsIn = (world: World, person: Person, teamId: string): boolean =>
  memberIn(teamWith(world, teamId), person) !== undefined

/** Whether the person may speak for the team. */
export const canLead = (world: World, person: Person, teamId: string): boolean =>
  canManageSquad(memberIn(teamWith(world, teamId), person)?.role)

export const captainOf = ({ members }: StoredTeam) => members.find(({ role }) => role === 'captain')

export const managersIn = (team: StoredTeam) =>
  activeMembers(team).filter(({ role }) => canManageSquad(role))

export const nameOf = (world: World, { personId, name }: Pick<StoredMember, 'personId' | 'name'>) =>
  world.people.get(personId ?? '')?.record.full_name ?? name

/** As they stand in a squad today. */
export const playerFrom = (world: World, member: StoredMember) => ({
  memberId: member.id,
  personId: member.personId,
  name: nameOf(world, member),
  role: member.role,
  jerseyNumber: member.jerseyNumber,
})

// Who is asked into it

/** Null for somebody who was there from the start. */
export const inviteEndOf = ({ invitedAt }: StoredMember) =>
  invitedAt === undefined ? null : invitedAt + TEAM_INVITE_TTL_DAYS * DAY_MS

/** Invitations that nobody took up in time are as good as gone. */
export const openInvites = (world: World, { members }: StoredTeam) =>
  members.filter(
    (member) => member.status === 'invited' && (inviteEndOf(member) ?? Infinity) > world.now(),
  )

/** A place that was given to a phone number belongs to whoever has confirmed that. */
export const isFor = (
  { personId, phone }: Pick<StoredMember, 'personId' | 'phone'>,
  person: Person,
) =>
  !person.record.teen &&
  (personId === null ? isReachedBy({ phone }, person) : personId === person.id)

export const isInvited = (member: StoredMember, person: Person) =>
  member.status === 'invited' && isFor(member, person)

export const inviteFor = (world: World, team: StoredTeam, person: Person) =>
  openInvites(world, team).find((member) => isInvited(member, person))

/** Unanswered requests lapse. */
export function requestOf(world: World, { requests }: StoredTeam, { id }: Person) {
  const request = requests.get(id)
  const isOpen = request && request.at + TEAM_JOIN_REQUEST_TTL_DAYS * DAY_MS > world.now()
  return isOpen ? request : undefined
}

// What others see of it

/** The teams that somebody plays in, as far as another person may know of them. */
export const teamsOfPerson = (world: World, person: Person, viewer: Person) =>
  allTeams(world).flatMap((team) => {
    const { id, name, visibility } = team
    const role = memberIn(team, person)?.role
    const isKnown = visibility !== 'private' || memberIn(team, viewer)
    return role && isKnown ? [{ id, name, role }] : []
  })

/** How somebody stands to a team: in it, asked in, or having asked. */
export function statusIn(world: World, team: StoredTeam, person: Person) {
  if (memberIn(team, person)) return 'member'
  if (inviteFor(world, team, person)) return 'invited'
  return requestOf(world, team, person) ? 'requested' : null
}

/** The team whose people an activity is for, as somebody sees it on the activity's page. */
export function communityOf(world: World, teamId: string, viewer: Person): Adventure['community'] {
  const team = teamWith(world, teamId)
  if (!team) return null
  const { id, name, handle, visibility } = team
  return {
    id,
    name,
    handle,
    members: activeMembers(team).length,
    myStatus: statusIn(world, team, viewer),
    acceptsRequests: acceptsJoinRequests(visibility),
  }
}
