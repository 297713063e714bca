import type { Relation } from '@/core/api/records/people'
import { DAY_MS } from '@/rules'

import { kept } from '../kept'
import type { Person, World } from '../world'
import { seedTies } from './ties'

/** Who can be followed. */
export type Followable = { kind: 'user' | 'team' | 'company'; id: string }

export type Follow = Followable & { by: string; at: number }

type Relations = {
  /** The latest last. */
  follows: Follow[]
  /** By "who:whom". */
  set: Map<string, { relation: Relation; at: number }>
}

const pair = (who: string, whom: string) => `${who}:${whom}`

/** Whom people follow, and whom they have muted or blocked. */
const relationsOf = kept((world): Relations => {
  const { follows, muted } = seedTies(world)
  const at = world.now() - DAY_MS
  return {
    follows,
    set: new Map(muted.map(([who, whom]) => [pair(who, whom), { relation: 'mute', at }])),
  }
})

const isSame = (one: Followable, other: Followable) =>
  one.kind === other.kind && one.id === other.id

export const followersOf = (world: World, whom: Followable) =>
  relationsOf(world).follows.filter((follow) => isSame(follow, whom))

export const followedBy = (world: World, personId: string) =>
  relationsOf(world).follows.filter(({ by }) => by === personId)

export const follows = (world: World, personId: string, whom: Followable) =>
  followedBy(world, personId).some((follow) => isSame(follow, whom))

export const followsPerson = (world: World, who: string, whom: string) =>
  follows(world, who, { kind: 'user', id: whom })

/** They follow each other. */
export const areFriends = (world: World, one: string, other: string) =>
  followsPerson(world, one, other) && followsPerson(world, other, one)

export function setFollow(world: World, by: string, whom: Followable, on: boolean) {
  const relations = relationsOf(world)
  if (on && follows(world, by, whom)) return
  relations.follows = relations.follows.filter((one) => one.by !== by || !isSame(one, whom))
  if (on) relations.follows.push({ ...whom, by, at: world.now() })
}

/** What one person has set against another. */
export const relationTo = (world: World, who: string, whom: string): Relation | null =>
  relationsOf(world).set.get(pair(who, whom))?.relation ?? null

/** Whom somebody has muted or blocked, the latest first. */
export const setAgainst = (world: World, who: string) =>
  [...relationsOf(world).set]
    .filter(([key]) => key.startsWith(pair(who, '')))
    .sort(([, one], [, other]) => other.at - one.at)
    .map(([key, { relation }]) => ({ personId: key.slice(pair(who, '').length), relation }))

/** Blocking ends what they follow of each other; a block takes the place of a mute. */
export function setRelation(
  world: World,
  who: string,
  whom: string,
  relation: Relation,
  on: boolean,
) {
  const { set } = relationsOf(world)
  if (!on) {
    if (relationTo(world, who, whom) === relation) set.delete(pair(who, whom))
    return
  }
  set.set(pair(who, whom), { relation, at: world.now() })
  if (relation === 'mute') return
  setFollow(world, who, { kind: 'user', id: whom }, false)
  setFollow(world, whom, { kind: 'user', id: who }, false)
}

/** Nobody follows somebody who has left, nor do they anybody. */
export function endRelations(world: World, { id }: Person) {
  const relations = relationsOf(world)
  relations.follows = relations.follows.filter(
    ({ by, kind, id: whom }) => by !== id && (kind !== 'user' || whom !== id),
  )
  for (const key of relations.set.keys()) {
    if (key.split(':').includes(id)) relations.set.delete(key)
  }
}
