import type { Team, TeamMember } from '@/core/api/records/team'
import type { TeamSport } from '@/rules'

import { idOf } from '../ids'
import { kept } from '../kept'
import { personId, type Role } from '../people/seed'
import type { Person, World } from '../world'

type StoredMember = Omit<TeamMember, 'isUser' | 'handle'> & { personId: string | null }
type StoredTeam = Pick<Team, 'id' | 'name'> & {
  handle: string
  sport: TeamSport
  format: string
  members: StoredMember[]
}

const DAY_MS = 86_400_000

/** The team of those who can sign in, and of some who never installed the app. */
function seedTeam({ now, people }: World): StoredTeam {
  const member = (name: string, jerseyNumber: number | null, more?: Partial<StoredMember>) => ({
    id: idOf(`team:rovers:${name}`),
    name,
    jerseyNumber,
    role: 'player' as const,
    status: 'active' as const,
    personId: null,
    ...more,
  })
  const known = (role: Role, jerseyNumber: number, more?: Partial<StoredMember>) => {
    const id = personId(role)
    const name = people.get(id)?.record.full_name ?? ''
    return member(name, jerseyNumber, { personId: id, ...more })
  }
  return {
    id: idOf('team:rovers'),
    name: 'Mpaka Rovers',
    handle: 'mpaka_rovers',
    sport: 'football',
    format: '5-a-side',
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
}

const teamsOf = kept((world) => {
  const team = seedTeam(world)
  return new Map([[team.id, team]])
})

const memberIn = ({ members }: StoredTeam, { id }: Person) =>
  members.find(({ personId, status }) => personId === id && status === 'active')

export function playsIn(world: World, person: Person, teamId: string): boolean {
  const team = teamsOf(world).get(teamId)
  return team !== undefined && memberIn(team, person) !== undefined
}

export const allTeams = (world: World) => [...teamsOf(world).values()]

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
    return me ? [{ id: team.id, name: team.name, myRole: me.role }] : []
  })
