import { Hono, type Context } from 'hono'

import type { ServiceItem, ServiceMenu, ServiceSettings } from '@/core/api/records/listing'
import {
  homeVisitProblem,
  isServiceCategory,
  kes,
  SERVICE_MAX_ITEMS,
  SERVICE_MAX_TRAVEL_FEE_KES,
  SERVICE_MAX_TRAVEL_KM,
  serviceItemProblem,
} from '@/rules'

import { bodyOf, type Body } from '../http'
import { newId } from '../ids'
import { endOffersOnRaise } from '../listings/offers'
import type { StoredListing } from '../listings/records'
import { listingFor } from '../listings/rights'
import { ownerShown } from '../people/scores'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'

function homeProblemOf(world: World, { category, ownerId }: StoredListing) {
  const owner = ownerShown(world, ownerId)
  return homeVisitProblem(category, {
    ownerScore: owner?.ownerScore ?? 0,
    ownerCompletions: owner?.completions ?? 0,
  })
}

function menuOf(world: World, listing: StoredListing): ServiceMenu {
  const { category, service } = listing
  const homeProblem = homeProblemOf(world, listing)
  const { items = [], ...settings } = service ?? {}
  return {
    category,
    settings: service ? (settings as ServiceSettings) : null,
    items: items.map((item) => ({ ...item, active: true })),
    homeAllowed: homeProblem === null,
    homeProblem,
  }
}

function settingsIn(world: World, body: Body, listing: StoredListing): ServiceSettings {
  const settings = {
    atShop: body.at_shop === true,
    atHome: body.at_home === true,
    travelRadiusKm: Number(body.travel_radius_km),
    travelFeeCents: Number(body.travel_fee_cents),
  }
  const { travelRadiusKm: km, travelFeeCents: fee } = settings
  const isFine =
    Number.isInteger(km) &&
    km >= 1 &&
    km <= SERVICE_MAX_TRAVEL_KM &&
    Number.isInteger(fee) &&
    fee >= 0 &&
    fee <= kes(SERVICE_MAX_TRAVEL_FEE_KES)
  if (!isFine) refuse(400, 'INVALID_TRAVEL')
  if (!settings.atShop && !settings.atHome) refuse(400, 'INVALID_WHERE')
  const problem = settings.atHome && homeProblemOf(world, listing)
  return problem ? refuse(403, problem) : settings
}

function itemIn(body: Body, { category, service }: StoredListing): ServiceItem {
  const item = {
    name: String(body.name ?? '').trim(),
    durationMin: Number(body.duration_min),
    priceCents: Number(body.price_cents),
    where: body.where as ServiceItem['where'],
    depositPercent: (body.deposit_percent as number | undefined) ?? null,
    deliveryDays: (body.delivery_days as number | undefined) ?? null,
    description: typeof body.description === 'string' ? body.description : null,
  }
  const problem = serviceItemProblem(category, item)
  if (problem) refuse(400, problem)
  const isKnown = service?.items.some(({ id }) => id === body.id)
  return { id: isKnown ? String(body.id) : newId(), ...item }
}

/** Where somebody works who offers services, and what. */
export function serviceRoutes({ world, caller }: Sandbox) {
  const runBy = (c: Context) => {
    const listing = listingFor(world, caller(c), c.req.param('id') ?? '', 'run')
    return isServiceCategory(listing.category) ? listing : refuse(404, 'NOT_FOUND')
  }
  return new Hono()
    .get('/listings/:id/services', (c) => c.json(menuOf(world, runBy(c))))
    .put('/listings/:id/services/settings', async (c) => {
      const listing = runBy(c)
      const settings = settingsIn(world, await bodyOf(c), listing)
      listing.service = { ...settings, items: listing.service?.items ?? [] }
      return c.body(null, 204)
    })
    .put('/listings/:id/services/items', async (c) => {
      const listing = runBy(c)
      const { items } = await bodyOf(c)
      if (!Array.isArray(items) || !listing.service) return refuse(400, 'VALIDATION_FAILED')
      if (items.length > SERVICE_MAX_ITEMS) refuse(400, 'TOO_MANY_SERVICES')
      const before = { ...listing, service: { ...listing.service } }
      listing.service.items = (items as Body[]).map((item) => itemIn(item, listing))
      endOffersOnRaise(world, before, listing)
      return c.json(menuOf(world, listing))
    })
}
