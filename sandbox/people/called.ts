import { isPublic } from '../companies/public'
import { findsTeam } from '../teams/rights'
import { teamCalled, teamWith } from '../teams/teams'
import type { Person, World } from '../world'

/* People, teams and companies share one list of handles, so that each leads to one of them. */

type Holder = { kind: 'user' | 'team' | 'company'; id: string }

export const personCalled = (world: World, handle: string): Person | undefined =>
  [...world.people.values()].find(({ record }) => record.handle === handle.toLowerCase())

export const companyCalled = (world: World, handle: string) =>
  [...world.companies.values()].find(
    ({ handle: own, formerHandles }) =>
      own === handle.toLowerCase() || formerHandles.includes(handle.toLowerCase()),
  )

/** Whoever or whatever has a handle, also an earlier one. Nobody else can take it. */
export function holderOf(world: World, handle: string): Holder | undefined {
  const team = teamCalled(world, handle.toLowerCase())
  if (team) return { kind: 'team', id: team.id }
  const company = companyCalled(world, handle)
  if (company) return { kind: 'company', id: company.id }
  const person = personCalled(world, handle)
  return person && { kind: 'user', id: person.id }
}

/** The team or company that somebody finds by a handle. */
export function groupFoundBy(world: World, viewer: Person, handle: string): Holder | undefined {
  const holder = holderOf(world, handle)
  const team = teamWith(world, holder?.id ?? '')
  const company = world.companies.get(holder?.id ?? '')
  const isHidden =
    holder?.kind === 'user' ||
    (team && !findsTeam(world, viewer, team)) ||
    (company && !isPublic(company))
  return isHidden ? undefined : holder
}
