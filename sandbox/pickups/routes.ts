import { Hono, type Context } from 'hono'

import { PICKUP_POST_TYPES } from '@/rules'

import { bodyOf, choiceIn, textIn } from '../http'
import { adultCaller } from '../people/sight'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { cardsOf, freeAgents, inviteAgent, saveCard } from './agents'
import { apply, close, decide, post, withdraw } from './answers'
import { pickupWith, seesPickup } from './pickups'
import { openPickups, pickupsOf, viewPickup, viewWholePickup } from './view'

/** Games that need players, and players who need a game. */
export const pickupRoutes = (sandbox: Sandbox) => {
  const { world } = sandbox
  const caller = adultCaller(sandbox.caller)
  const wanted = (c: Context) => {
    const by = caller(c)
    const found = pickupWith(world, c.req.param('id') ?? '')
    return found && seesPickup(world, by, found) ? { by, found } : refuse(404, 'PICKUP_NOT_FOUND')
  }

  return new Hono()
    .get('/pickup', (c) => {
      const viewer = caller(c)
      const type = choiceIn(c.req.query(), 'type', PICKUP_POST_TYPES)
      const open = openPickups(world, viewer).filter((one) => one.type === type)
      return c.json(open.map((one) => viewPickup(world, one, viewer)))
    })
    .post('/pickup', async (c) => {
      const poster = caller(c)
      return c.json(viewWholePickup(world, post(sandbox, poster, await bodyOf(c)), poster), 201)
    })
    .get('/pickup/mine', (c) => c.json(pickupsOf(world, caller(c))))
    .get('/pickup/:id', (c) => {
      const { found, by } = wanted(c)
      return c.json(viewWholePickup(world, found, by))
    })
    .post('/pickup/:id/apply', async (c) => {
      const { found, by } = wanted(c)
      apply(sandbox, found, by, await bodyOf(c))
      return c.body(null, 204)
    })
    .post('/pickup/:id/withdraw', (c) => {
      const { found, by } = wanted(c)
      withdraw(sandbox, found, by)
      return c.body(null, 204)
    })
    .post('/pickup/:id/cancel', (c) => {
      const { found, by } = wanted(c)
      close(sandbox, found, by)
      return c.body(null, 204)
    })
    .post('/pickup/:id/applications/:answerId/:decision', (c) => {
      const { found, by } = wanted(c)
      const { answerId, decision } = c.req.param()
      const isWelcome = choiceIn({ decision }, 'decision', ['accept', 'decline']) === 'accept'
      decide(sandbox, found, by, { answerId, isWelcome })
      return c.body(null, 204)
    })
}

/** What players tell captains of themselves. */
export const agentRoutes = (sandbox: Sandbox) => {
  const { world } = sandbox
  const caller = adultCaller(sandbox.caller)
  return new Hono()
    .get('/free-agents', (c) => c.json(freeAgents(world, caller(c))))
    .post('/free-agents/:userId/invite', async (c) => {
      const captain = caller(c)
      inviteAgent(sandbox, captain, c.req.param('userId'), textIn(await bodyOf(c), 'team_id'))
      return c.body(null, 204)
    })
    .get('/free-agent', (c) => c.json(cardsOf(world).get(caller(c).id) ?? null))
    .put('/free-agent', async (c) => {
      saveCard(world, caller(c), await bodyOf(c))
      return c.body(null, 204)
    })
}
