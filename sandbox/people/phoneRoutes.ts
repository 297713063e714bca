import { Hono } from 'hono'

import { bodyOf } from '../http'
import { tellApps } from '../notifications/push'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person } from '../world'
import { rightCode, sendCodes } from './oneTimeCodes'

const purposeOf = ({ id }: Person) => `phone:${id}`

/** Shows that the number somebody signed up with is theirs. */
export const phoneRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  return new Hono()
    .post('/users/me/phone/send-code', (c) => {
      const person = caller(c)
      if (world.controls.smsDown) refuse(503, 'SMS_UNAVAILABLE')
      sendCodes(world, [{ kind: 'sms', to: person.phone, purpose: purposeOf(person) }])
      return c.body(null, 204)
    })
    .post('/users/me/phone/confirm', async (c) => {
      const person = caller(c)
      rightCode(world, purposeOf(person), (await bodyOf(c)).otp).used = true
      person.record.phone_verified = true
      tellApps(sandbox, person.id, '/wallet')
      return c.body(null, 204)
    })
}
