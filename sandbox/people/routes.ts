import { Hono } from 'hono'

import { normalizeUserHandle } from '@/rules'

import { membershipsOf, roleMay } from '../companies/rights'
import { bodyOf } from '../http'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { isFreeFor } from './called'
import { mailLinkAgain } from './emailLinks'
import { changeOwnRecord } from './ownRecord'
import { ownRecord } from './people'

/** Somebody as they see themselves, and whether they look after a company's money. */
const viewSelf = (world: World, person: Person) => ({
  ...ownRecord(person),
  company_money: membershipsOf(world, person).some(({ member }) => roleMay(member.role, 'money')),
})

export const userRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/users/me', (c) => c.json(viewSelf(world, caller(c))))
    .patch('/users/me', async (c) => {
      const person = caller(c)
      changeOwnRecord(world, person, await bodyOf(c))
      return c.json(viewSelf(world, person))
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
