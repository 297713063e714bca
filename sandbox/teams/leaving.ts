import { canChangeRoles, canManageSquad } from '@/rules'

import { isOn } from '../bookings/outcome'
import { isInLeague } from '../leagues/leagues'
import { isUnfinished, matchesOfTeam } from '../matches/matches'
import { sendNotice } from '../notifications/push'
import type { Obstacle } from '../people/deletion'
import { followersOf, setFollow } from '../people/relations'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { allPosts, removePost } from '../wall/posts'
import type { Person, World } from '../world'
import { tellSquad } from './news'
import type { StoredMember, StoredTeam } from './records'
import { activeMembers, allTeams, dropTeam, memberIn } from './teams'

/* Ways out of a team, and the end of one. */

/** Gives up one's own place, takes somebody out, or takes an invitation back. */
export function endPlace(sandbox: Sandbox, person: Person, team: StoredTeam, memberId: string) {
  const me = memberIn(team, person)
  const member = team.members.find(({ id }) => id === memberId)
  if (!me || !member) return refuse(404, 'PLAYER_NOT_IN_TEAM')
  if (member === me) {
    if (canChangeRoles(me.role)) refuse(409, 'CAPTAIN_MUST_TRANSFER')
  } else refuseTakingOut(me, member)
  if (member.status === 'active' && member.personId) {
    team.former.set(member.personId, { place: member, isTakenOut: member !== me })
  }
  team.members = team.members.filter((one) => one !== member)
  tellSquad(sandbox, team, ...(member.personId ? [member.personId] : []))
}

function refuseTakingOut(me: StoredMember, { role }: StoredMember) {
  if (!canManageSquad(me.role)) refuse(403, 'NOT_TEAM_MANAGER')
  if (canManageSquad(role) && !canChangeRoles(me.role)) refuse(403, 'CAPTAIN_ONLY')
}

/** What others count on keeps a team going. Gives why it can't end. */
function whyNeeded(world: World, { id }: StoredTeam): string | undefined {
  const bookings = [...world.bookings.values()].filter(({ teamId }) => teamId === id)
  if (bookings.some(isOn)) return 'TEAM_HAS_BOOKING'
  if (isInLeague(world, id)) return 'TEAM_IN_OPEN_LEAGUE'
  const isPlaying = matchesOfTeam(world, id).some((match) => isUnfinished(world, match))
  return isPlaying ? 'TEAM_HAS_OPEN_MATCH' : undefined
}

/** Its posts go with it, and nobody follows it any more; its matches stay, as they were played. */
export function endTeam(sandbox: Sandbox, person: Person, team: StoredTeam) {
  const { world } = sandbox
  const need = whyNeeded(world, team)
  if (need) refuse(409, need)
  const whom = { kind: 'team', id: team.id } as const
  for (const { by } of followersOf(world, whom)) setFollow(world, by, whom, false)
  for (const { id, teamId } of allPosts(world)) if (teamId === team.id) removePost(world, id)
  dropTeam(world, team)
  for (const { personId } of activeMembers(team)) {
    if (!personId || personId === person.id) continue
    const body = 'Your past results stay in your stats.'
    sendNotice(sandbox, personId, { title: `${team.name} was deleted`, body, route: '/teams' })
  }
  tellSquad(sandbox, team)
}

const teamsOf = (world: World, person: Person) =>
  allTeams(world).flatMap((team) => {
    const member = memberIn(team, person)
    return member ? [{ team, member, isAlone: activeMembers(team).length === 1 }] : []
  })

/** What their teams would lack if somebody deleted their account. */
export const teamObstacles = (world: World, person: Person): Obstacle[] =>
  teamsOf(world, person).flatMap(({ team, member, isAlone }): Obstacle[] => {
    if (!isAlone) return canChangeRoles(member.role) ? ['TEAM_CAPTAIN'] : []
    if (!whyNeeded(world, team)) return []
    const text = `${team.name} still has a booking, a match or a league to play. Call it off first.`
    return [{ code: 'TEAM_NEEDED', text }]
  })

export function leaveTeams(sandbox: Sandbox, person: Person) {
  for (const { team, member, isAlone } of teamsOf(sandbox.world, person)) {
    // Who has played before today is told by the squads as they still are.
    matchesOfTeam(sandbox.world, team.id)
    if (isAlone) endTeam(sandbox, person, team)
    else endPlace(sandbox, person, team, member.id)
  }
}
