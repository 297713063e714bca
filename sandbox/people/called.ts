import { DAY_MS, HANDLE_CHANGE_COOLDOWN_DAYS } from '@/rules'

import { isPublic } from '../companies/public'
import { refuse } from '../refusal'
import { findsTeam } from '../teams/rights'
import { teamCalled, teamWith } from '../teams/teams'
import type { Person, World } from '../world'
import { handlesOf } from './people'

/* People, teams and companies share one list of handles, so that each leads to one of them. */

type Holder = { kind: 'user' | 'team' | 'company'; id: string }

export const personCalled = (world: World, handle: string): Person | undefined =>
  [...world.people.values()].find((person) => handlesOf(person).includes(handle.toLowerCase()))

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

/** Nobody else is called so, or ever was. */
export function isFreeFor(world: World, { id }: { id: string }, handle: string) {
  const holder = holderOf(world, handle)
  return !holder || holder.id === id
}

/** Whether somebody, or a company, can be called so now. */
export function refuseHandle(
  world: World,
  whose: { id: string; handleChangedAt?: number },
  handle: string,
) {
  if (!isFreeFor(world, whose, handle)) refuse(409, 'HANDLE_TAKEN')
  const freeAt = (whose.handleChangedAt ?? -Infinity) + HANDLE_CHANGE_COOLDOWN_DAYS * DAY_MS
  if (world.now() < freeAt) refuse(409, 'HANDLE_CHANGED_RECENTLY')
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
