import { Hono } from 'hono'

import { POLL_RESPONSES, TEAM_POLL_TITLE_MAX } from '@/rules'

import { bodyOf, choiceIn, instantIn, wordsIn } from '../http'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { answerPoll, askSquad, pollsFor } from './polls'
import { teamFor } from './rights'

export const pollRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  return new Hono()
    .get('/teams/:id/polls', (c) => {
      const viewer = caller(c)
      return c.json(pollsFor(world, teamFor(world, viewer, c.req.param('id'), 'belong'), viewer))
    })
    .post('/teams/:id/polls', async (c) => {
      const person = caller(c)
      const team = teamFor(world, person, c.req.param('id'), 'manage')
      const body = await bodyOf(c)
      const title = wordsIn(body, 'title', [1, TEAM_POLL_TITLE_MAX])
      const eventAt = instantIn(body, 'event_at').getTime()
      if (eventAt <= world.now()) refuse(400, 'EVENT_IN_PAST')
      askSquad(sandbox, team, { by: person.id, title, eventAt })
      return c.body(null, 204)
    })
    .post('/teams/:id/polls/:pollId/respond', async (c) => {
      const { id, pollId } = c.req.param()
      const person = caller(c)
      const team = teamFor(world, person, id, 'belong')
      const response = choiceIn(await bodyOf(c), 'response', POLL_RESPONSES)
      answerPoll(sandbox, person, team, { pollId, response })
      return c.body(null, 204)
    })
}
