import { Hono } from 'hono'

import { bodyOf, choiceIn, textIfAny } from '../http'
import type { Sandbox } from '../sandbox'
import { answerInvite, answerRequest, askToJoin, withdrawRequest } from './joining'
import { endPlace, endTeam } from './leaving'
import { teamFor } from './rights'
import { myTeams, viewTeam } from './view'

export const teamRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  return new Hono()
    .get('/teams', (c) => c.json(myTeams(world, caller(c))))
    .post('/teams/invites/:memberId/:answer', (c) => {
      const { memberId, answer } = c.req.param()
      const joins = choiceIn({ answer }, 'answer', ['accept', 'decline']) === 'accept'
      return c.json({ teamId: answerInvite(sandbox, caller(c), memberId, joins).id })
    })

    .get('/teams/:id', (c) => {
      const viewer = caller(c)
      return c.json(viewTeam(world, teamFor(world, viewer, c.req.param('id'), 'find'), viewer))
    })
    .delete('/teams/:id', (c) => {
      const captain = caller(c)
      endTeam(sandbox, captain, teamFor(world, captain, c.req.param('id'), 'delete'))
      return c.body(null, 204)
    })
    .delete('/teams/:id/members/:memberId', (c) => {
      const { id, memberId } = c.req.param()
      const person = caller(c)
      endPlace(sandbox, person, teamFor(world, person, id, 'belong'), memberId)
      return c.body(null, 204)
    })

    .post('/teams/:id/join-requests', async (c) => {
      const person = caller(c)
      const note = textIfAny(await bodyOf(c), 'note') ?? null
      askToJoin(sandbox, person, c.req.param('id'), note)
      return c.body(null, 204)
    })
    .delete('/teams/:id/join-requests', (c) => {
      withdrawRequest(sandbox, caller(c), c.req.param('id'))
      return c.body(null, 204)
    })
    .post('/teams/:id/join-requests/:requestId/:answer', (c) => {
      const { id, requestId, answer } = c.req.param()
      const isWelcome = choiceIn({ answer }, 'answer', ['approve', 'decline']) === 'approve'
      answerRequest(sandbox, teamFor(world, caller(c), id, 'manage'), requestId, isWelcome)
      return c.body(null, 204)
    })
}
