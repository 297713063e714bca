import { Hono, type Context } from 'hono'

import { bodyOf } from '../http'
import type { Sandbox } from '../sandbox'
import { sendEnquiry, writtenIn } from './ask'
import { accept, decline, requestChanges, sendQuote, withdraw } from './negotiate'
import { enquiriesOf, enquiryFor, isOwnerSide } from './records'
import { forApp, listItem } from './view'

/** Venues and aircraft: somebody asks, the owner quotes, and both come to terms, or don't. */
export const enquiryRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const asked = (c: Context, side?: 'renter' | 'owner') =>
    enquiryFor(world, caller(c), c.req.param('id') ?? '', side)

  return new Hono()
    .get('/enquiries', (c) => {
      const person = caller(c)
      const { role, listing } = c.req.query()
      const forOwner = role === 'owner'
      const found = [...enquiriesOf(world).values()].filter(
        (enquiry) =>
          (forOwner ? isOwnerSide(world, person, enquiry) : enquiry.renterId === person.id) &&
          (!listing || enquiry.listingId === listing),
      )
      return c.json(found.reverse().map((enquiry) => listItem(world, enquiry, forOwner)))
    })
    .get('/enquiries/:id', (c) => c.json(forApp(world, asked(c), caller(c))))
    .post('/listings/:id/enquiry', async (c) => {
      const { id } = sendEnquiry(sandbox, caller(c), c.req.param('id'), await bodyOf(c))
      return c.json({ id }, 201)
    })
    .post('/enquiries/:id/quote', async (c) => {
      sendQuote(sandbox, asked(c, 'owner'), await bodyOf(c))
      return c.body(null, 204)
    })
    .post('/enquiries/:id/decline', async (c) => {
      decline(sandbox, asked(c, 'owner'), writtenIn(await bodyOf(c), 'reason'))
      return c.body(null, 204)
    })
    .post('/enquiries/:id/accept', async (c) => {
      const { id } = accept(sandbox, asked(c, 'renter'), caller(c), await bodyOf(c))
      return c.json({ booking: { id } })
    })
    .post('/enquiries/:id/request-changes', async (c) => {
      requestChanges(sandbox, asked(c, 'renter'), writtenIn(await bodyOf(c), 'message'))
      return c.body(null, 204)
    })
    .post('/enquiries/:id/withdraw', (c) => {
      withdraw(sandbox, asked(c, 'renter'))
      return c.body(null, 204)
    })
}
