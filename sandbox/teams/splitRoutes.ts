import { Hono, type Context } from 'hono'

import { formatKes, kes, normalizePhone, SPONSOR_MIN_CENTS } from '@/rules'

import { rentedBy } from '../bookings/read'
import { bodyOf } from '../http'
import { phoneToAsk } from '../payments/phone'
import { refuse, Refusal } from '../refusal'
import type { Sandbox } from '../sandbox'
import { payShare, sharesOwedBy } from './shares'
import { createSplit, remind, viewSplit, waive } from './splits'
import { sponsorPage } from './sponsorPage'
import { closeSponsoring, openSponsoring, payAsSponsor, sponsorsOf } from './sponsors'

/** How a team shares what one of them pays, and whom else they ask. */
export const splitRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const rented = (c: Context) => rentedBy(world, caller(c), c.req.param('id') ?? '')
  const originOf = (c: Context) => new URL(c.req.url).origin

  return new Hono()
    .get('/bookings/:id/split', (c) => c.json(viewSplit(world, rented(c), caller(c))))
    .post('/bookings/:id/split', async (c) => {
      const booking = rented(c)
      createSplit(sandbox, booking, (await bodyOf(c)).member_ids)
      return c.json(viewSplit(world, booking, caller(c)), 201)
    })
    .post('/bookings/:id/split/members/:memberId/waive', (c) => {
      waive(sandbox, rented(c), c.req.param('memberId'))
      return c.body(null, 204)
    })
    .post('/bookings/:id/split/remind', (c) => c.json({ reminded: remind(sandbox, rented(c)) }))
    .post('/bookings/:id/split/pay', async (c) => {
      const payer = caller(c)
      const booking = world.bookings.get(c.req.param('id')) ?? refuse(404, 'BOOKING_NOT_FOUND')
      const phone = phoneToAsk(payer, (await bodyOf(c)).phone)
      return c.json({ attempt_id: payShare(sandbox, booking, payer, phone).id })
    })
    .get('/splits/mine', (c) => c.json(sharesOwedBy(world, caller(c))))

    .get('/bookings/:id/sponsors', (c) => c.json(sponsorsOf(sandbox, rented(c), originOf(c))))
    .post('/bookings/:id/sponsor-link', (c) => {
      const booking = rented(c)
      openSponsoring(sandbox, booking)
      return c.json({ link: sponsorsOf(sandbox, booking, originOf(c)).link })
    })
    .delete('/bookings/:id/sponsor-link', (c) => {
      closeSponsoring(sandbox, rented(c))
      return c.body(null, 204)
    })
}

/** "1,500" as people type it; 0 for what is no whole number of shillings. */
const centsIn = (text: string) => {
  const shillings = text.replace(/[\s,]/g, '')
  return /^\d{1,7}$/.test(shillings) ? kes(Number(shillings)) : 0
}

const PROBLEMS: Record<string, string> = {
  WHOLE_SHILLINGS_ONLY: 'Enter a whole number of shillings.',
  ALREADY_PAID: 'Nothing is left to pay. Thank you!',
  MORE_THAN_LEFT: 'That is more than what is left.',
  BELOW_SPONSOR_MINIMUM: `Please give at least ${formatKes(SPONSOR_MIN_CENTS)}.`,
  PHONE_INVALID: 'Enter a Kenyan mobile number.',
}

/** The page behind a sponsor link, for people without the app. */
export const sponsorPageRoutes = (sandbox: Sandbox) =>
  new Hono()
    .get('/pay/:code', (c) => c.html(sponsorPage(sandbox, c.req.param('code'))))
    .post('/pay/:code', async (c) => {
      const code = c.req.param('code')
      const { name, amount, phone } = await c.req.parseBody()
      try {
        payAsSponsor(sandbox, code, {
          name: String(name ?? ''),
          phone: normalizePhone(String(phone), ['KE']) ?? refuse(400, 'PHONE_INVALID'),
          amountCents: centsIn(String(amount)),
        })
      } catch (refusal) {
        const problem = refusal instanceof Refusal ? PROBLEMS[refusal.code] : undefined
        if (!problem) throw refusal
        return c.html(sponsorPage(sandbox, code, problem))
      }
      return c.html(sponsorPage(sandbox, code, 'Check your phone and enter your M-Pesa PIN.'))
    })
