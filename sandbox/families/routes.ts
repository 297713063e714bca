import { Hono } from 'hono'

import { billOf } from '../bookings/bill'
import { rentedBy } from '../bookings/read'
import { bodyOf, choiceIn, monthIn } from '../http'
import { answerRequest } from '../payments/requests'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { familyOf } from './families'
import { payWithFamily } from './pay'
import {
  answerInvitation,
  changeRelative,
  inviteAdult,
  leaveFamily,
  removeRelative,
} from './relatives'
import { removeCard, saveCard } from './savedCard'
import { activityOf, statementOf } from './spending'
import { openTeenAccount, sendTeenCode } from './teens'
import { accountOf, ownFamily } from './view'

export const familyRoutes = (sandbox: Sandbox) =>
  new Hono()
    .route('/family', ownRoutes(sandbox))
    .route('/family', moneyRoutes(sandbox))
    .route('/family', relativeRoutes(sandbox))

/** What somebody does who is paid for, or may be. */
const ownRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  return new Hono()
    .get('/me', (c) => c.json(ownFamily(world, caller(c))))
    .post('/bookings/:id/pay', (c) => {
      const person = caller(c)
      const booking = rentedBy(world, person, c.req.param('id'))
      return c.json(payWithFamily(sandbox, billOf(sandbox, booking), person))
    })
    .post('/leave', (c) => {
      leaveFamily(sandbox, caller(c))
      return c.body(null, 204)
    })
    .post('/invites/:id/:answer{accept|decline}', (c) => {
      const { id, answer } = c.req.param()
      answerInvitation(sandbox, caller(c), id, answer as 'accept' | 'decline')
      return c.body(null, 204)
    })
}

/** What a payer sees of their money, and decides. */
const moneyRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const requestFor = (payerId: string, id: string) => {
    const request = world.requests.get(id)
    return request?.payerId === payerId ? request : refuse(404, 'REQUEST_NOT_FOUND')
  }
  return new Hono()
    .get('/', (c) => c.json(accountOf(world, caller(c))))
    .get('/statement', (c) =>
      c.json(statementOf(world, familyOf(world, caller(c)), monthIn(c.req.query('month')))),
    )
    .post('/requests/:id/approve', async (c) => {
      const request = requestFor(caller(c).id, c.req.param('id'))
      const method = choiceIn(await bodyOf(c), 'method', ['card', 'mpesa'])
      answerRequest(sandbox, request, 'approved', { by: method })
      return c.body(null, 204)
    })
    .post('/requests/:id/decline', (c) => {
      answerRequest(sandbox, requestFor(caller(c).id, c.req.param('id')), 'declined')
      return c.body(null, 204)
    })
    .post('/card', (c) => {
      const { id } = saveCard(sandbox, caller(c))
      return c.json({ checkout_url: new URL(`/sandbox/card/${id}`, c.req.url).href })
    })
    .delete('/card', (c) => {
      removeCard(sandbox, caller(c))
      return c.body(null, 204)
    })
}

/** Those whom somebody pays for. */
const relativeRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  return new Hono()
    .post('/members', async (c) => c.json(inviteAdult(sandbox, caller(c), await bodyOf(c))))
    .patch('/members/:id', async (c) => {
      changeRelative(sandbox, caller(c), c.req.param('id'), await bodyOf(c))
      return c.body(null, 204)
    })
    .delete('/members/:id', (c) => {
      removeRelative(sandbox, caller(c), c.req.param('id'))
      return c.body(null, 204)
    })
    .get('/members/:id/activity', (c) => {
      const family = familyOf(world, caller(c))
      const relative = family.relatives.find(({ id }) => id === c.req.param('id'))
      if (!relative) return refuse(404, 'FAMILY_MEMBER_GONE')
      return c.json({ items: activityOf(world, family, relative.personId ?? '') })
    })
    .post('/teens/code', async (c) => c.json(sendTeenCode(sandbox, caller(c), await bodyOf(c))))
    .post('/teens', async (c) => {
      openTeenAccount(sandbox, caller(c), await bodyOf(c))
      return c.body(null, 204)
    })
}
