import { Hono } from 'hono'

import { cleanInterests, normalizeEmail } from '@/rules'

import { bodyOf, textIn, type Body } from '../http'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { ownRecord, releaseEmail } from './people'

const MIN_NAME = 2

/** An address that replaces another one needs the password besides. */
function changeEmail(world: World, person: Person, body: Body) {
  const email = normalizeEmail(textIn(body, 'email')) ?? refuse(400, 'EMAIL_INVALID')
  if (email === person.email) return
  if (person.email !== null && person.password !== null) {
    if (!body.current_password) refuse(400, 'PASSWORD_REQUIRED')
    if (body.current_password !== person.password) refuse(400, 'PASSWORD_INCORRECT')
  }
  releaseEmail(world, email)
  person.email = email
  person.record.email_verified = false
}

export const userRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/users/me', (c) => c.json(ownRecord(caller(c))))
    .patch('/users/me', async (c) => {
      const person = caller(c)
      const { record } = person
      const body = await bodyOf(c)
      const name = 'full_name' in body ? textIn(body, 'full_name').trim() : undefined
      if (name !== undefined && name.length < MIN_NAME) {
        refuse(400, 'VALIDATION_FAILED', { field: 'full_name' })
      }
      // The only change that can still be refused, so that a refusal changes nothing.
      if ('email' in body) changeEmail(world, person, body)
      if (name !== undefined) record.full_name = name
      if (typeof body.area === 'string') record.area = body.area.trim()
      for (const setting of ['hide_from_connections', 'browse_privately'] as const) {
        const on = body[setting]
        if (typeof on === 'boolean') record[setting] = on
      }
      if (Array.isArray(body.interests)) record.interests = cleanInterests(body.interests)
      if (body.preferred_language === 'en' || body.preferred_language === 'sw') {
        record.preferred_language = body.preferred_language
      }
      return c.json(ownRecord(person))
    })
