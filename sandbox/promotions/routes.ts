import { Hono, type Context } from 'hono'

import { activityWith } from '../activities/seats'
import { bodyOf, textIn, type Body } from '../http'
import { searchFrom } from '../listings/find'
import { listingFor } from '../listings/rights'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { sponsoredActivities, sponsoredPlaces, tapped } from './slots'
import { bidIn, startPromotion } from './start'
import { isRunning, promotionsOf, type StoredPromotion } from './store'
import { promotionOptions, promotionView, type Target } from './view'

function activityOf(world: World, person: Person, id: string): Target {
  const activity = activityWith(world, id)
  return activity.hostId === person.id ? { activity } : refuse(403, 'OWNER_ONLY')
}

const placeOf = (world: World, person: Person, id: string): Target => ({
  listing: listingFor(world, person, id, 'own'),
})

function change(world: World, promotion: StoredPromotion, body: Body) {
  if (!isRunning(world, promotion)) refuse(409, 'NOT_FOUND')
  const { action } = body
  if (action === 'stop') promotion.status = 'stopped'
  else if (action === 'pause' || action === 'resume') {
    if (promotion.kind === 'featured') refuse(409, 'ONLY_BOOST_PAUSES')
    promotion.status = action === 'pause' ? 'paused' : 'active'
  } else if (action === 'edit') {
    if (promotion.kind !== 'cpc') return refuse(409, 'ONLY_CPC_EDITS')
    const { bidCents, dailyCents } = promotion
    const terms = { bid_kes: bidCents / 100, daily_kes: dailyCents / 100 }
    Object.assign(promotion, bidIn({ ...terms, ...body }))
  } else refuse(400, 'VALIDATION_FAILED', { field: 'action' })
}

export const promotionRoutes = (sandbox: Sandbox) => {
  const { world, caller, viewer } = sandbox
  const ownFrom = (c: Context) => {
    const { id } = caller(c)
    const own = promotionsOf(world).find((one) => one.id === c.req.param('id'))
    return own?.ownerId === id ? own : refuse(404, 'NOT_FOUND')
  }
  return new Hono()
    .get('/promotions/slots', (c) =>
      c.json(sponsoredPlaces(world, searchFrom(c, 'group'), viewer(c))),
    )
    .get('/promotions/activity-slots', (c) => c.json(sponsoredActivities(world, c.req.query())))
    .post('/promotions/events', async (c) => {
      const person = caller(c)
      const { events } = await bodyOf(c)
      for (const { promotion_id, kind } of Array.isArray(events) ? events : []) {
        const promotion = promotionsOf(world).find(({ id }) => id === promotion_id)
        // Owners look at their own cards for nothing.
        if (!promotion || promotion.ownerId === person.id) continue
        if (kind === 'view') promotion.views += 1
        if (kind === 'tap') tapped(sandbox, person, promotion)
      }
      return c.body(null, 204)
    })

    .get('/promotions/mine', (c) => {
      const { id } = caller(c)
      const own = promotionsOf(world).filter(({ ownerId }) => ownerId === id)
      return c.json(own.map((promotion) => promotionView(world, promotion)).reverse())
    })
    .get('/promotions/listing/:id', (c) => {
      const owner = caller(c)
      return c.json(promotionOptions(world, owner, placeOf(world, owner, c.req.param('id'))))
    })
    .get('/promotions/activity/:id', (c) => {
      const host = caller(c)
      return c.json(promotionOptions(world, host, activityOf(world, host, c.req.param('id'))))
    })
    .post('/promotions', async (c) => {
      const owner = caller(c)
      const body = await bodyOf(c)
      const target = body.adventure_id
        ? activityOf(world, owner, textIn(body, 'adventure_id'))
        : placeOf(world, owner, textIn(body, 'listing_id'))
      return c.json(startPromotion(sandbox, owner, target, body), 201)
    })
    .patch('/promotions/:id', async (c) => {
      change(world, ownFrom(c), await bodyOf(c))
      return c.body(null, 204)
    })
}
