import { Hono } from 'hono'

import { bodyOf } from '../http'
import type { Sandbox } from '../sandbox'
import { inviteIn } from './inviting'
import { tellSquad } from './news'
import { teamFor } from './rights'
import { changePlace } from './squad'
import { viewMember } from './view'

/** Asking people into a squad, and changing who is what in it. */
export const memberRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  return new Hono()
    .post('/teams/:id/invites', async (c) => {
      const manager = caller(c)
      const team = teamFor(world, manager, c.req.param('id'), 'manage')
      const member = inviteIn(sandbox, manager, team, await bodyOf(c))
      return c.json(viewMember(world, team)(member), 201)
    })
    .patch('/teams/:id/members/:memberId', async (c) => {
      const { id, memberId } = c.req.param()
      const person = caller(c)
      const team = teamFor(world, person, id, 'belong')
      changePlace(person, team, memberId, await bodyOf(c))
      tellSquad(sandbox, team)
      return c.body(null, 204)
    })
}
