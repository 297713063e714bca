import { Hono } from 'hono'

import { bodyOf, textIn } from '../http'
import type { Sandbox } from '../sandbox'
import { claimReferral, redeemPromo, referralSummary } from './credit'

/** Invites to friends, promo codes, and the booking credit that both give. */
export const creditRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/referrals/me', (c) => c.json(referralSummary(world, caller(c))))
    .post('/referrals/claim', async (c) => {
      const person = caller(c)
      const invitedBy = claimReferral(world, person, textIn(await bodyOf(c), 'code'))
      return c.json({ ...referralSummary(world, person), invitedBy })
    })
    .post('/credits/redeem', async (c) => {
      const person = caller(c)
      const added = redeemPromo(world, person, textIn(await bodyOf(c), 'code'))
      return c.json({ ...referralSummary(world, person), ...added })
    })
