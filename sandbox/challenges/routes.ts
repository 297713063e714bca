import { Hono, type Context } from 'hono'

import { bodyOf, type Body } from '../http'
import { pointIn } from '../listings/view'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { teamFor } from '../teams/rights'
import { cancel } from './cancel'
import { agreedTime, challengeWith, seesChallenge } from './challenges'
import { accept, counter, create, decline, select, showInterest, type Move } from './moves'
import { pitchesFor } from './places'
import { challengesFor, openChallenges, viewChallenge } from './view'

const MOVES = new Map<string, (sandbox: Sandbox, move: Move, body: Body) => void>(
  Object.entries({ accept, counter, decline, interest: showInterest, select, cancel }),
)

export const challengeRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const wanted = (c: Context): Move => {
    const by = caller(c)
    const challenge = challengeWith(world, c.req.param('id') ?? '')
    return challenge && seesChallenge(world, challenge, by)
      ? { challenge, by }
      : refuse(404, 'CHALLENGE_NOT_FOUND')
  }

  return new Hono()
    .get('/challenges', (c) => {
      const viewer = caller(c)
      const team = teamFor(world, viewer, c.req.query('team_id') ?? '', 'belong')
      return c.json(challengesFor(world, team, viewer))
    })
    .post('/challenges', async (c) => {
      const by = caller(c)
      return c.json(viewChallenge(world, create(sandbox, by, await bodyOf(c)), by), 201)
    })
    .get('/challenges/open', (c) => c.json(openChallenges(world, caller(c), c.req.query())))
    .get('/challenges/:id', (c) => {
      const { challenge, by } = wanted(c)
      return c.json(viewChallenge(world, challenge, by))
    })
    .get('/challenges/:id/pitches', (c) => {
      const { challenge, by: viewer } = wanted(c)
      const time = agreedTime(world, challenge) ?? refuse(409, 'NOT_AGREED_YET')
      const from = pointIn(c.req.query())
      return c.json(pitchesFor(world, challenge, { viewer, time, from }))
    })
    .post('/challenges/:id/:move', async (c) => {
      const move = MOVES.get(c.req.param('move')) ?? refuse(404, 'NOT_FOUND')
      const { challenge, by } = wanted(c)
      move(sandbox, { challenge, by }, await bodyOf(c))
      return c.json(viewChallenge(world, challenge, by))
    })
}
