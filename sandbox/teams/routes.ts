import { Hono } from 'hono'

import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { challengeWith } from './challenges'
import { askToJoin, myTeams, teamWith, viewTeam } from './teams'

export const teamRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/teams', (c) => c.json({ teams: myTeams(world, caller(c)) }))
    .get('/teams/:id', (c) => {
      const viewer = caller(c)
      const team = teamWith(world, c.req.param('id')) ?? refuse(404, 'TEAM_NOT_FOUND')
      return c.json(viewTeam(world, team, viewer))
    })
    .get('/challenges/:id', (c) => {
      caller(c)
      return c.json(challengeWith(world, c.req.param('id')) ?? refuse(404, 'NOT_FOUND'))
    })
    .post('/teams/:id/join-requests', (c) => {
      askToJoin(world, c.req.param('id'), caller(c))
      return c.body(null, 204)
    })
