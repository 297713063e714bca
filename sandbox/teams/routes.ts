import { Hono } from 'hono'

import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { challengeWith } from './challenges'
import { upcomingFor } from './matches'
import { answerInvite, askToJoin, myTeams, teamWith, viewTeam } from './teams'

export const teamRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/teams', (c) => c.json(myTeams(world, caller(c))))
    .post('/teams/invites/:memberId/:answer', (c) => {
      const joins = c.req.param('answer') === 'accept'
      const team = answerInvite(world, caller(c), c.req.param('memberId'), joins)
      return c.json({ teamId: team.id })
    })
    .get('/matches/upcoming', (c) => c.json(upcomingFor(world, caller(c))))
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
