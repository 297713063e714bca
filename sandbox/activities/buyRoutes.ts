import { Hono } from 'hono'

import { contributionPrice } from '@/rules'

import { bodyOf } from '../http'
import { payByMpesa } from '../payments/bill'
import { phoneToAsk } from '../payments/phone'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { giftBill, pledge } from './gifts'
import { activityWith } from './seats'

/** What else people pay for at an activity: gifts to its cause. */
export const buyRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  return new Hono().post('/adventures/:id/contribute', async (c) => {
    const giver = caller(c)
    if (giver.record.teen) refuse(403, 'TEEN_NOT_ALLOWED')
    const body = await bodyOf(c)
    const phone = phoneToAsk(giver, body.phone)
    const gift = pledge(world, activityWith(world, c.req.param('id')), giver, body)
    const { id } = payByMpesa(sandbox, giftBill(sandbox, gift), giver, phone)
    const { amountCents, ref } = gift
    return c.json({
      contribution: { ...contributionPrice(amountCents), ref },
      payment: { attempt_id: id },
    })
  })
}
