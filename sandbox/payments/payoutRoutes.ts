/*
 * Serves payouts over HTTP to two sides: people who list and request their own, and whoever plays
 * M-Pesa and ZUVO's staff in the sandbox. The card draws the payouts that are still on their way,
 * and its buttons post an answer to the route in `payoutPages`. That route hands the payout to
 * `sendOff`, `holdBack` or `fail`, which do the real work.
 */
import { Hono } from 'hono'
import { html } from 'hono/html'

import { formatKes } from '@/rules'

import type { Card } from '../area'
import { bodyOf, choiceIn } from '../http'
import { calls } from '../page/layout'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import {
  fail,
  holdBack,
  isOnItsWay,
  PAYOUT_FAILURES,
  payoutsFor,
  payoutsOf,
  sendOff,
  withdraw,
} from './payouts'

export const payoutRoutes = (sandbox: Sandbox) =>
  new Hono()
    .get('/payouts', (c) => c.json(payoutsFor(sandbox.world, sandbox.caller(c))))
    .post('/wallet/withdraw', async (c) =>
      c.json(withdraw(sandbox, sandbox.caller(c), await bodyOf(c))),
    )

/**
 * Keyed by the list of failures itself, so a reason added there doesn't compile until it has a
 * label here.
 */
const FAILURE: Record<(typeof PAYOUT_FAILURES)[number], string> = {
  NOT_MPESA_NUMBER: 'No M-Pesa on that number',
  MPESA_LIMIT: 'M-Pesa is full',
  ZUVO_FLOAT_LOW: 'ZUVO is out of money',
  ZUVO_CONFIG: 'ZUVO is set up wrongly',
}

/** What M-Pesa and ZUVO's staff do with payouts: {"answer": "send"}, "hold", or why it fails. */
export const payoutPages = (sandbox: Sandbox) =>
  new Hono().post('/sandbox/payouts/:id', async (c) => {
    const payout = payoutsOf(sandbox.world).find(({ id }) => id === c.req.param('id'))
    if (!payout) return refuse(404, 'NOT_FOUND')
    // Once "send" and "hold" are dealt with, only a failure reason is left, which is why `answer`
    // can go to `fail` as it is.
    const answer = choiceIn(await bodyOf(c), 'answer', ['send', 'hold', ...PAYOUT_FAILURES])
    // Has to come before any of the three answers: failing a payout twice would put its money back
    // twice.
    if (!isOnItsWay(payout)) refuse(409, 'ALREADY_ANSWERED')
    if (answer === 'send') sendOff(sandbox, payout)
    else if (answer === 'hold') holdBack(sandbox, payout)
    else fail(sandbox, payout, answer)
    return c.body(null, 204)
  })

export const payoutCard: Card = {
  id: 'payouts',
  title: 'Payouts to M-Pesa',
  content: (world) => {
    // Held payouts are among these, since they still need somebody to send or fail them.
    const waiting = payoutsOf(world).filter(isOnItsWay)
    if (waiting.length === 0) {
      return [html`<p id="no-payouts" class="note">What people withdraw passes here.</p>`]
    }
    return waiting.map(({ id, personId, amountCents, feeCents, status }) => {
      const button = (answer: string, label: string, look = '') =>
        html`<button class="${look}" ${calls(`/sandbox/payouts/${id}`, { answer })}>
          ${label}
        </button>`
      // Shows what arrives, not what left the wallet: KES 2,000 with a fee of KES 30 reads as KES
      // 1,970. A held payout has neither the hint nor the button to hold it.
      return html`<div id="payout-${id}" class="booking">
        <p>
          <b>${formatKes(amountCents - feeCents)}</b> to
          ${world.people.get(personId)?.record.full_name}
          ${
            status !== 'held' &&
            !world.controls.promptsWait &&
            html`<small>Sent by itself in a moment, unless “Prompts wait” is on.</small>`
          }
        </p>
        <div class="choices">
          ${button('send', 'Send', 'primary')} ${status !== 'held' && button('hold', 'Hold back')}
          ${PAYOUT_FAILURES.map((reason) => button(reason, FAILURE[reason]))}
        </div>
      </div>`
    })
  },
}
