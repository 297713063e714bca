import { kept } from '../kept'
import { refuse } from '../refusal'
import { memberIn, teamWith } from '../teams/teams'
import type { Person, World } from '../world'
import { entryOf, isFull } from './entries'
import type { StoredLeague } from './records'
import { seedLeagues } from './seed'

const leaguesOf = kept((world) => new Map(seedLeagues(world).map((league) => [league.id, league])))

export const allLeagues = (world: World) => [...leaguesOf(world).values()]

/** None while nobody has asked for any: what is due can wait until then. */
export const leaguesSoFar = (world: World) => [...(leaguesOf.ifMade(world)?.values() ?? [])]

export const addLeague = (world: World, league: StoredLeague) =>
  void leaguesOf(world).set(league.id, league)

export const leagueWith = (world: World, id: string): StoredLeague =>
  leaguesOf(world).get(id) ?? refuse(404, 'LEAGUE_NOT_FOUND')

/** Teams may ask to join. */
export const isOpen = (world: World, league: StoredLeague) =>
  league.status === 'registration' && world.now() < league.registrationDeadline && !isFull(league)

/** A league that is open or running keeps its teams as they are, and from being deleted. */
export const isInLeague = (world: World, teamId: string) =>
  allLeagues(world).some(
    (league) =>
      ['registration', 'active'].includes(league.status) &&
      entryOf(league, teamId)?.status === 'approved',
  )

/** Somebody runs it, or plays for a team that has to do with it. */
export const isTheirs = (world: World, { organiserId, entries }: StoredLeague, person: Person) =>
  organiserId === person.id ||
  entries.some(
    ({ teamId, status }) =>
      status !== 'declined' && memberIn(teamWith(world, teamId), person) !== undefined,
  )
