import { Hono } from 'hono'

import { billOf } from '../bookings/bill'
import { timeIn } from '../bookings/kinds/hours'
import { rentedBy } from '../bookings/read'
import { bodyOf, textIfAny, textIn } from '../http'
import type { Sandbox } from '../sandbox'
import { liveHalfYear } from './before/halfYear'
import { askFirst } from './before/waiting'
import { payWithCompany } from './pay'
import { rateAt } from './rates'
import { membershipIn, spenderIn } from './rights'
import { bookSeries, priceSeries } from './series'
import { accountFor, companiesOf } from './view'

export const companyRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  return (
    new Hono()
      .get('/companies/mine', (c) => {
        const person = caller(c)
        askFirst(sandbox, person)
        return c.json(companiesOf(world, person))
      })
      .get('/companies/:id/rates/:listingId', (c) => {
        const { company } = membershipIn(world, caller(c), c.req.param('id'))
        return c.json({
          discountBps: rateAt(world, company, world.listings.get(c.req.param('listingId'))),
        })
      })
      // Whatever stands below shows what a company has spent, or who has asked it for money.
      .use('/companies/:id/*', (c, next) => {
        askFirst(sandbox, caller(c))
        liveHalfYear(world)
        return next()
      })
      .get('/companies/:id', (c) =>
        c.json(accountFor(world, membershipIn(world, caller(c), c.req.param('id')))),
      )
      .post('/bookings/series/quote', async (c) => {
        const person = caller(c)
        const body = await bodyOf(c)
        const request = { ...timeIn(body), weeks: Number(body.weeks) }
        return c.json({ totalChargedCents: priceSeries(world, person, request) })
      })
      .post('/bookings/series', async (c) => {
        const person = caller(c)
        const body = await bodyOf(c)
        const membership = spenderIn(world, person, textIn(body, 'company_id'))
        const bookings = bookSeries(sandbox, person, membership, {
          ...timeIn(body),
          weeks: Number(body.weeks),
          costCentre: textIfAny(body, 'cost_centre'),
        })
        return c.json({ bookings: bookings.map(({ id }) => ({ id })) }, 201)
      })
      .post('/bookings/:id/pay-company', async (c) => {
        const person = caller(c)
        const bill = billOf(sandbox, rentedBy(world, person, c.req.param('id')))
        return c.json(payWithCompany(sandbox, bill, person, await bodyOf(c)))
      })
  )
}
