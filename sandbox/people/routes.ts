import { Hono } from 'hono'

import { normalizeUserHandle } from '@/rules'

import { bodyOf } from '../http'
import type { Sandbox } from '../sandbox'
import { isFreeFor } from './called'
import { mailLinkAgain } from './emailLinks'
import { changeOwnRecord } from './ownRecord'
import { ownRecord } from './people'

export const userRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/users/me', (c) => c.json(ownRecord(caller(c))))
    .patch('/users/me', async (c) => {
      const person = caller(c)
      changeOwnRecord(world, person, await bodyOf(c))
      return c.json(ownRecord(person))
    })
    .post('/users/me/email/resend', (c) => {
      const person = caller(c)
      const sent = person.email !== null && !person.record.email_verified
      if (sent) mailLinkAgain(world, person)
      return c.json({ sent, sent_to: person.email })
    })
    .get('/users/handle-available', (c) => {
      const person = caller(c)
      const handle = normalizeUserHandle(c.req.query('handle') ?? '')
      if (!handle) return c.json({ available: false })
      return c.json({ available: isFreeFor(world, person, handle), handle })
    })
