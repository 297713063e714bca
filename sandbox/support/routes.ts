import { Hono, type Context } from 'hono'

import type { SupportContact } from '@/core/api/records/support'
import { HOUR_MS, SUPPORT_HOURS_LABEL, SUPPORT_REPLY_TARGET_MS, SUPPORT_TOPICS } from '@/rules'

import { bookingFor } from '../bookings/read'
import { bodyOf, textIfAny } from '../http'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { findArticles } from './articles'
import { ask, forApp, listItem, messageIn, reply, requestsOf, resolve } from './requests'

const CONTACT: SupportContact = {
  whatsapp: '254700000111',
  phone: '+254 700 000 111',
  email: 'support@zuvo.example',
  hours: SUPPORT_HOURS_LABEL,
  replyWithinHours: SUPPORT_REPLY_TARGET_MS / HOUR_MS,
}

/** What people ask ZUVO. Nothing is refused for what it says, as it is in chats. */
export const supportRoutes = ({ world, caller }: Sandbox) => {
  const theirs = (c: Context) => {
    const { id } = caller(c)
    return requestsOf(world).filter(({ personId }) => personId === id)
  }
  const asked = (c: Context) =>
    theirs(c).find(({ id }) => id === c.req.param('id')) ?? refuse(404, 'NOT_FOUND')

  return new Hono()
    .get('/help/articles', (c) => {
      caller(c)
      return c.json(findArticles(c.req.query('q') ?? '', c.req.query('topic')))
    })
    .get('/help/contact', (c) => {
      caller(c)
      return c.json(CONTACT)
    })
    .get('/support/tickets', (c) => {
      const items = theirs(c).map(listItem)
      return c.json(items.sort((one, other) => other.updatedAt.localeCompare(one.updatedAt)))
    })
    .post('/support/tickets', async (c) => {
      const person = caller(c)
      const body = await bodyOf(c)
      const topic = SUPPORT_TOPICS.find((known) => known === body.topic)
      const about = textIfAny(body, 'booking_id')
      const request = ask(world, person, {
        topic: topic ?? refuse(400, 'INVALID_TOPIC'),
        message: messageIn(body),
        bookingId: about && bookingFor(world, person, about, 'read').id,
      })
      return c.json(forApp(world, request), 201)
    })
    .get('/support/tickets/:id', (c) => c.json(forApp(world, asked(c))))
    .post('/support/tickets/:id/messages', async (c) => {
      const request = asked(c)
      reply(world, request, messageIn(await bodyOf(c)))
      return c.json(forApp(world, request))
    })
    .post('/support/tickets/:id/resolve', (c) => {
      const request = asked(c)
      resolve(world, request)
      return c.json(forApp(world, request))
    })
}
