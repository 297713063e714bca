import type { Adventure } from '@/core/api/records/activity'
import type { MyTeams, Team } from '@/core/api/records/team'
import { acceptsJoinRequests, canManageSquad } from '@/rules'

import { kept } from '../kept'
import { refuse } from '../refusal'
import type { Person, World } from '../world'
import { seedTeams, type StoredTeam } from './seed'

const teamsOf = kept((world) => new Map(seedTeams(world).map((team) => [team.id, team])))

const memberIn = ({ members }: StoredTeam, { id }: Person) =>
  members.find(({ personId, status }) => personId === id && status === 'active')

export function playsIn(world: World, person: Person, teamId: string): boolean {
  const team = teamsOf(world).get(teamId)
  return team !== undefined && memberIn(team, person) !== undefined
}

const allTeams = (world: World) => [...teamsOf(world).values()]

/** Those that people may come upon who don't play in them. */
export const findableTeams = (world: World) =>
  allTeams(world).filter(({ visibility }) => visibility !== 'private')

export const teamWith = (world: World, id: string) => teamsOf(world).get(id)

/** As one person sees it. */
export function viewTeam(world: World, team: StoredTeam, viewer: Person): Team {
  const me = memberIn(team, viewer)
  return {
    id: team.id,
    name: team.name,
    myRole: me?.role ?? null,
    myMemberId: me?.id ?? null,
    members: team.members.map(({ personId, phone: _, ...member }) => ({
      ...member,
      handle: world.people.get(personId ?? '')?.record.handle ?? undefined,
      isUser: personId !== null,
    })),
  }
}

/** Those that somebody is in, is asked into, or has asked to join. */
export function myTeams(world: World, person: Person): MyTeams {
  const teams = allTeams(world)
  return {
    teams: teams.flatMap((team) => {
      const me = memberIn(team, person)
      const { id, name, visibility, sport, members } = team
      const memberCount = members.filter(({ status }) => status === 'active').length
      return me ? [{ id, name, visibility, sport, memberCount, myRole: me.role }] : []
    }),
    invites: teams.flatMap((team) =>
      team.members
        .filter(({ personId, status }) => personId === person.id && status === 'invited')
        .map(({ id, role }) => ({
          memberId: id,
          team: { name: team.name },
          invitedBy: team.members.find((member) => member.role === 'captain')?.name,
          role,
        })),
    ),
    requests: teams
      .filter(({ requests }) => requests.has(person.id))
      .map(({ id, name }) => ({ memberId: `${id}:${person.id}`, team: { id, name } })),
  }
}

/** The teams that somebody plays in, as far as another person may know of them. */
export const teamsOfPerson = (world: World, person: Person, viewer: Person) =>
  allTeams(world).flatMap((team) => {
    const { id, name, visibility } = team
    const role = memberIn(team, person)?.role
    const isKnown = visibility !== 'private' || memberIn(team, viewer)
    return role && isKnown ? [{ id, name, role }] : []
  })

/** Takes up an invitation to a team, or turns it down. Gives the team. */
export function answerInvite(world: World, person: Person, memberId: string, joins: boolean) {
  const isTheirs = (member: StoredTeam['members'][number]) =>
    member.id === memberId && member.personId === person.id && member.status === 'invited'
  const team = allTeams(world).find(({ members }) => members.some(isTheirs))
  const member = team?.members.find(isTheirs)
  if (!team || !member) return refuse(404, 'INVITE_NOT_FOUND')
  if (joins) member.status = 'active'
  else team.members = team.members.filter((one) => one !== member)
  return team
}

/** Whether the person may speak for the team. */
export function canLead(world: World, person: Person, teamId: string): boolean {
  const team = teamsOf(world).get(teamId)
  return team !== undefined && canManageSquad(memberIn(team, person)?.role)
}

/** The team whose people an activity is for, as somebody sees it on the activity's page. */
export function communityOf(world: World, teamId: string, viewer: Person): Adventure['community'] {
  const team = teamsOf(world).get(teamId)
  if (!team) return null
  const { id, name, handle, members, visibility, requests } = team
  const own = members.find(({ personId }) => personId === viewer.id)
  return {
    ...{ id, name, handle },
    members: members.filter(({ status }) => status === 'active').length,
    myStatus: own
      ? own.status === 'invited'
        ? 'invited'
        : 'member'
      : requests.has(viewer.id)
        ? 'requested'
        : null,
    acceptsRequests: acceptsJoinRequests(visibility),
  }
}

export function askToJoin(world: World, teamId: string, person: Person) {
  const team = teamsOf(world).get(teamId) ?? refuse(404, 'TEAM_NOT_FOUND')
  if (!acceptsJoinRequests(team.visibility)) refuse(404, 'TEAM_NOT_FOUND')
  if (!memberIn(team, person)) team.requests.add(person.id)
}
