import { Hono, type Context } from 'hono'

import { payWithCompany } from '../companies/pay'
import { payWithFamily } from '../families/pay'
import { bodyOf } from '../http'
import { payByMpesa, payFromWallet } from '../payments/bill'
import { phoneToAsk } from '../payments/phone'
import { paidIn } from '../payments/records'
import { refundShares } from '../payments/refund'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { isOnPack } from './passes'
import { pastTickets } from './past'
import { activitiesOf } from './store'
import { cancellationOf, cancelTicket, refuseGivingUp, ticketBill } from './tickets'
import { ticketOf } from './ticketView'

/** People's own tickets: paying and cancelling them. */
export const ticketRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const ticketFrom = (c: Context) => {
    const ticket = activitiesOf(world).tickets.get(c.req.param('id') ?? '')
    return ticket?.personId === caller(c).id ? ticket : refuse(404, 'NOT_FOUND')
  }

  return new Hono()
    .get('/adventures/tickets', (c) => {
      const { id } = caller(c)
      const own = [...activitiesOf(world).tickets.values()].filter((one) => one.personId === id)
      return c.json(own.map((ticket) => ticketOf(world, ticket)).reverse())
    })
    .get('/adventures/tickets/past', (c) => c.json(pastTickets(world, caller(c), c.req.query())))
    .get('/adventures/tickets/:id', (c) => c.json(ticketOf(world, ticketFrom(c))))
    .post('/adventures/tickets/:id/pay-wallet', (c) => {
      const ticket = ticketFrom(c)
      payFromWallet(sandbox, ticketBill(sandbox, ticket), caller(c))
      return c.json({ walletCents: paidIn(ticket.payments, 'wallet'), status: ticket.status })
    })
    .post('/adventures/tickets/:id/pay', async (c) => {
      const payer = caller(c)
      const phone = phoneToAsk(payer, (await bodyOf(c)).phone)
      const { id } = payByMpesa(sandbox, ticketBill(sandbox, ticketFrom(c)), payer, phone)
      return c.json({ attempt_id: id })
    })
    .post('/adventures/tickets/:id/pay-company', async (c) => {
      payWithCompany(sandbox, ticketBill(sandbox, ticketFrom(c)), caller(c), await bodyOf(c))
      return c.body(null, 204)
    })
    .post('/family/tickets/:id/pay', (c) =>
      c.json(payWithFamily(sandbox, ticketBill(sandbox, ticketFrom(c)), caller(c))),
    )
    .get('/adventures/tickets/:id/cancellation', (c) => {
      const ticket = ticketFrom(c)
      refuseGivingUp(world, ticket)
      const { refundCents, givesClassBack } = cancellationOf(world, ticket, 'attendee')
      const { cancellationSummary } = ticketOf(world, ticket)
      const packClass = givesClassBack ? 'given_back' : 'used'
      return c.json({
        paid: paidIn(ticket.payments) > 0,
        refundCents,
        refundTo: refundShares(world, ticket.payments, {
          cents: refundCents,
          buyerId: ticket.personId,
        }),
        feesKeptCents: 0,
        ...(isOnPack(world, ticket) && { packClass }),
        summary: cancellationSummary,
      })
    })
    .post('/adventures/tickets/:id/cancel', (c) => {
      cancelTicket(sandbox, ticketFrom(c), 'attendee')
      return c.body(null, 204)
    })
}
