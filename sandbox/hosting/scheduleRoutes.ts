import { Hono, type Context } from 'hono'

import {
  BLOCK_MAX_REPEAT_WEEKS,
  validateOpeningHours,
  validatePriceRules,
  type OpeningHours,
  type PriceRule,
} from '@/rules'

import { bodyOf, countIn, instantIn } from '../http'
import { listingFor } from '../listings/rights'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { block, scheduleOf, unblock } from './schedule'

/** When a place can be booked, and what it costs then. */
export function scheduleRoutes({ world, caller }: Sandbox) {
  const runBy = (c: Context) => listingFor(world, caller(c), c.req.param('id') ?? '', 'run')
  return new Hono()
    .get('/listings/:id/schedule', (c) => {
      const listing = runBy(c)
      const start = instantIn(c.req.query(), 'from').getTime()
      const end = instantIn(c.req.query(), 'to').getTime()
      return c.json(scheduleOf(world, listing, { start, end }))
    })
    .post('/listings/:id/blocks', async (c) => {
      const listing = runBy(c)
      const body = await bodyOf(c)
      const time = {
        start: instantIn(body, 'start').getTime(),
        end: instantIn(body, 'end').getTime(),
      }
      const created = block(world, listing, time, {
        reason: typeof body.reason === 'string' ? body.reason : null,
        repeatWeeks:
          body.repeat_weeks === undefined
            ? 0
            : countIn(body, 'repeat_weeks', [0, BLOCK_MAX_REPEAT_WEEKS - 1]),
      })
      return c.json({ created }, 201)
    })
    .delete('/listings/:id/blocks/:blockId', (c) => {
      unblock(world, runBy(c), c.req.param('blockId'), c.req.query('series') === 'true')
      return c.body(null, 204)
    })
    .put('/listings/:id/hours', async (c) => {
      const listing = runBy(c)
      const { opening_hours: hours, price_rules: rules } = await bodyOf(c)
      const problem =
        (hours === null ? null : validateOpeningHours(hours)) ?? validatePriceRules(rules)
      if (problem) return refuse(400, problem)
      listing.openingHours = hours as OpeningHours | null
      listing.priceRules = rules as PriceRule[]
      return c.body(null, 204)
    })
}
