import { Hono, type Context } from 'hono'

import type { BlockedPerson, FollowResult, Relation } from '@/core/api/records/people'

import { publicCompanies } from '../companies/public'
import { bodyOf, choiceIn } from '../http'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { findableTeams } from '../teams/teams'
import type { Person, World } from '../world'
import { groupFoundBy, personCalled } from './called'
import { handlesOf } from './people'
import { profileFor } from './profile'
import {
  followersOf,
  follows,
  setAgainst,
  setFollow,
  setRelation,
  type Followable,
} from './relations'
import { adultCaller, peopleSeenBy } from './sight'

const KINDS = { users: 'user', teams: 'team', companies: 'company' } as const
const RELATIONS: readonly Relation[] = ['mute', 'block']

function followable(world: World, viewer: Person, c: Context): Followable {
  const kind = KINDS[c.req.param('kind') as keyof typeof KINDS] ?? refuse(404, 'NOT_FOUND')
  const id = c.req.param('id') ?? ''
  const all = {
    user: () => peopleSeenBy(world, viewer).filter((person) => person.id !== viewer.id),
    team: () => findableTeams(world),
    company: () => publicCompanies(world),
  }[kind]()
  return all.some((one) => one.id === id) ? { kind, id } : refuse(404, 'NOT_FOUND')
}

/** Following, muting and blocking, and whom a handle means. */
export const relationRoutes = ({ world, caller }: Sandbox) => {
  const reader = adultCaller(caller)
  return new Hono()
    .get('/wall/handles/:handle', (c) => {
      const viewer = reader(c)
      const handle = c.req.param('handle').toLowerCase()
      const group = groupFoundBy(world, viewer, handle)
      if (group) return c.json({ ...group, handle })
      const { id } = profileFor(world, viewer, handle)
      return c.json({ kind: 'user', id, handle })
    })
    .get('/wall/blocked', (c) => {
      const set = setAgainst(world, reader(c).id)
      return c.json(
        set.flatMap(({ personId, relation: kind }): BlockedPerson[] => {
          const person = world.people.get(personId)
          const [handle] = person ? handlesOf(person) : []
          return handle ? [{ handle, name: person?.record.full_name ?? 'Somebody', kind }] : []
        }),
      )
    })
    .post('/wall/users/:handle/:relation', async (c) => {
      const person = reader(c)
      const relation = RELATIONS.find((one) => one === c.req.param('relation'))
      const other = personCalled(world, c.req.param('handle'))
      if (!relation || !other || other.id === person.id) return refuse(404, 'NOT_FOUND')
      const on = choiceIn(await bodyOf(c), 'on', [true, false])
      setRelation(world, person.id, other.id, relation, on)
      return c.body(null, 204)
    })
    .on(['POST', 'DELETE'], '/wall/follow/:kind/:id', (c) => {
      const person = reader(c)
      const whom = followable(world, person, c)
      setFollow(world, person.id, whom, c.req.method === 'POST')
      return c.json({
        following: follows(world, person.id, whom),
        followers: followersOf(world, whom).length,
      } satisfies FollowResult)
    })
    .delete('/wall/followers/:id', (c) => {
      setFollow(world, c.req.param('id'), { kind: 'user', id: reader(c).id }, false)
      return c.body(null, 204)
    })
}
