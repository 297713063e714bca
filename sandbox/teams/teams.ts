import type { Adventure } from '@/core/api/records/activity'
import type { Team, TeamMember } from '@/core/api/records/team'
import { acceptsJoinRequests, canManageSquad, type TeamSport, type TeamVisibility } from '@/rules'

import { idOf } from '../ids'
import { kept } from '../kept'
import { REGULARS, regularId } from '../people/hosts'
import { personId, type Role } from '../people/seed'
import { refuse } from '../refusal'
import type { Person, World } from '../world'

type StoredMember = Omit<TeamMember, 'isUser' | 'handle'> & { personId: string | null }
type StoredTeam = Pick<Team, 'id' | 'name'> & {
  handle: string
  sport: TeamSport
  format: string
  visibility: TeamVisibility
  members: StoredMember[]
  /** The people who have asked to join. */
  requests: Set<string>
}

const DAY_MS = 86_400_000

export const RAMBLERS = idOf('team:ramblers')

/**
 * The team of those who can sign in, and of some who never installed the app; a team that has taken
 * up their challenge; and a hiking club.
 */
function seedTeams({ now, people }: World): StoredTeam[] {
  const member = (name: string, jerseyNumber: number | null, more?: Partial<StoredMember>) => ({
    id: idOf(`team:rovers:${name}`),
    name,
    jerseyNumber,
    role: 'player' as const,
    status: 'active' as const,
    personId: null,
    ...more,
  })
  const known = (role: Role, jerseyNumber: number | null, more?: Partial<StoredMember>) => {
    const id = personId(role)
    const name = people.get(id)?.record.full_name ?? ''
    return member(name, jerseyNumber, { personId: id, ...more })
  }
  const rovers: StoredTeam = {
    id: idOf('team:rovers'),
    name: 'Mpaka Rovers',
    handle: 'mpaka_rovers',
    sport: 'football',
    format: '5-a-side',
    visibility: 'semi_open',
    requests: new Set(),
    members: [
      known('captain', 10, { role: 'captain' }),
      known('striker', 9),
      known('keeper', 1),
      known('renter', 7),
      member('Baraka Odhiambo', 4),
      member('Timothy Wekesa', 5, { injuredUntil: new Date(now() + 9 * DAY_MS).toISOString() }),
      member('Salim Bakari', null, { status: 'invited' }),
    ],
  }
  const ramblers: StoredTeam = {
    id: RAMBLERS,
    name: 'Ngong Ramblers',
    handle: 'ngong_ramblers',
    sport: 'other',
    format: 'other',
    visibility: 'public',
    requests: new Set(),
    members: [
      known('activityHost', null, { role: 'captain' }),
      member('Wairimu Gathoni', null),
      member('Otieno Ouma', null),
    ],
  }
  const eagles: StoredTeam = {
    id: idOf('team:eagles'),
    name: 'Parklands Eagles',
    handle: 'parklands_eagles',
    sport: 'football',
    format: '5-a-side',
    visibility: 'public',
    requests: new Set(),
    members: (['collins', 'felix', 'ian'] as const).map((regular, nth) => ({
      ...member(REGULARS[regular], nth + 1, { personId: regularId(regular) }),
      role: nth === 0 ? 'captain' : 'player',
    })),
  }
  return [rovers, ramblers, eagles]
}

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
    members: team.members.map(({ personId, ...member }) => ({
      ...member,
      handle: world.people.get(personId ?? '')?.record.handle ?? undefined,
      isUser: personId !== null,
    })),
  }
}

export const myTeams = (world: World, person: Person) =>
  allTeams(world).flatMap((team) => {
    const me = memberIn(team, person)
    const { id, name, visibility } = team
    return me ? [{ id, name, visibility, myRole: me.role }] : []
  })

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
