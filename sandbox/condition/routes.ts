import { Hono, type Context } from 'hono'

import type { BookingCondition } from '@/core/api/records/condition'
import { ANGLE_LABEL, requiredAngles } from '@/rules'

import { bookingFor } from '../bookings/read'
import { releaseFunds } from '../bookings/release'
import { bodyOf, choiceIn } from '../http'
import { may, type Right } from '../listings/rights'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { decideDamage, type Verdict } from './damageCheck'
import { conditionOf, recordsOf } from './records'
import { sendSigningCode, signRecord } from './sign'
import { groupWithRecords, takeRecord, typeIn } from './take'

/** How cars and venues are handed over and come back. */
export const conditionRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const asked = (c: Context, right: Right) =>
    bookingFor(world, caller(c), c.req.param('id') ?? '', right)

  return new Hono()
    .get('/bookings/:id/condition', (c) => {
      const booking = asked(c, 'read')
      const group = groupWithRecords(booking)
      return c.json({
        group,
        isOwner: may(world, caller(c), 'run', booking),
        angles: requiredAngles(group).map((key) => ({ key, label: ANGLE_LABEL[key] })),
        ...conditionOf(world, booking),
      } satisfies BookingCondition)
    })
    .post('/bookings/:id/condition', async (c) => {
      takeRecord(sandbox, asked(c, 'run'), caller(c), await bodyOf(c))
      return c.body(null, 204)
    })
    .post('/bookings/:id/condition/send-otp', async (c) => {
      sendSigningCode(world, asked(c, 'run'), typeIn(await bodyOf(c)))
      return c.body(null, 204)
    })
    .post('/bookings/:id/condition/sign', async (c) => {
      signRecord(sandbox, asked(c, 'act'), caller(c), await bodyOf(c))
      return c.body(null, 204)
    })
    .post('/bookings/:id/release-now', (c) => {
      const booking = asked(c, 'run')
      groupWithRecords(booking)
      const record = recordsOf(world).get(booking.id)?.return
      const isOpen = booking.status === 'completed' && !booking.fundsReleasedAt
      if (!isOpen || !record?.signed || record.ai?.damageSuspected) refuse(409, 'NOT_RELEASABLE')
      releaseFunds(sandbox, booking)
      return c.body(null, 204)
    })
}

const VERDICTS: readonly Verdict[] = ['clean', 'damage', 'unclear']

/** {"verdict": "damage"} says what the automatic check finds on a booking's return photos. */
export const conditionPageRoutes = (sandbox: Sandbox) =>
  new Hono().post('/sandbox/condition/:id', async (c) => {
    const { world } = sandbox
    const verdict = choiceIn(await bodyOf(c), 'verdict', VERDICTS)
    const booking = world.bookings.get(c.req.param('id')) ?? refuse(404, 'BOOKING_NOT_FOUND')
    const record = recordsOf(world).get(booking.id)?.return ?? refuse(409, 'RECORD_NOT_FOUND')
    decideDamage(sandbox, booking, record, verdict)
    return c.body(null, 204)
  })
