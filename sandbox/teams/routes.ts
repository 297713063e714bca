import { Hono } from 'hono'

import type { Sandbox } from '../sandbox'
import { answerInvite, askToJoin } from './joining'
import { teamFor } from './rights'
import { myTeams, viewTeam } from './view'

export const teamRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/teams', (c) => c.json(myTeams(world, caller(c))))
    .post('/teams/invites/:memberId/:answer', (c) => {
      const joins = c.req.param('answer') === 'accept'
      const team = answerInvite(world, caller(c), c.req.param('memberId'), joins)
      return c.json({ teamId: team.id })
    })
    .get('/teams/:id', (c) => {
      const viewer = caller(c)
      return c.json(viewTeam(world, teamFor(world, viewer, c.req.param('id'), 'find'), viewer))
    })
    .post('/teams/:id/join-requests', (c) => {
      askToJoin(world, c.req.param('id'), caller(c))
      return c.body(null, 204)
    })
