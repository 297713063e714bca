import { Hono, type Context } from 'hono'

import { contributionPrice } from '@/rules'

import { payWithCompany } from '../companies/pay'
import { payWithFamily } from '../families/pay'
import { bodyOf, type Body } from '../http'
import { payByMpesa, payFromWallet } from '../payments/bill'
import { phoneToAsk } from '../payments/phone'
import type { Sandbox } from '../sandbox'
import { giftBill, pledge } from './gifts'
import { passBill, passToPay } from './passes'
import { activityWith } from './seats'

/** What else people pay for at an activity: passes, and gifts to its cause. */
export const buyRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const billFrom = (c: Context, body: Body) => {
    const activity = activityWith(world, c.req.param('id') ?? '')
    const kind = body.pack === true || body.kind === 'pack' ? 'pack' : 'month'
    return passBill(sandbox, passToPay(sandbox, caller(c), activity, kind))
  }

  return new Hono()
    .post('/adventures/:id/pass', async (c) => {
      const payer = caller(c)
      const body = await bodyOf(c)
      const phone = phoneToAsk(payer, body.phone)
      const { id } = payByMpesa(sandbox, billFrom(c, body), payer, phone)
      return c.json({ attempt_id: id })
    })
    .post('/adventures/:id/pass/wallet', async (c) => {
      const payer = caller(c)
      const bill = billFrom(c, await bodyOf(c))
      payFromWallet(sandbox, bill, payer)
      return c.json({ status: bill.dueCents() === 0 ? 'confirmed' : 'partial' })
    })
    .post('/adventures/:id/pass/pay-company', async (c) => {
      const body = await bodyOf(c)
      payWithCompany(sandbox, billFrom(c, body), caller(c), body)
      return c.body(null, 204)
    })
    .post('/family/adventures/:id/pass', async (c) =>
      c.json(payWithFamily(sandbox, billFrom(c, await bodyOf(c)), caller(c))),
    )
    .post('/adventures/:id/contribute', async (c) => {
      const giver = caller(c)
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
