import { Hono, type Context } from 'hono'

import type { ListingOffers, OfferResult } from '@/core/api/records/offer'
import {
  DAY_MS,
  groupOf,
  LAUNCH_STAY_MAX_BOOKINGS,
  OFFER_ALERT_COOLDOWN_DAYS,
  OFFER_KINDS,
  offerProblem,
  quietHoursApply,
  type OfferKind,
} from '@/rules'

import { isPaidFor } from '../bookings/outcome'
import { bodyOf, instantIn, isoOrNull, type Body } from '../http'
import { kept } from '../kept'
import { endOffers, isRunning, newOffer, quietHoursOf, type StoredOffer } from '../listings/offers'
import type { StoredListing } from '../listings/records'
import { listingFor } from '../listings/rights'
import { sendPush } from '../notifications/push'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'

function resultsOf(world: World, { id }: StoredListing): OfferResult[] {
  const paid = [...world.bookings.values()].filter(
    (booking) => booking.listingId === id && isPaidFor(booking),
  )
  return [...OFFER_KINDS, 'quiet_hours' as const].flatMap((kind) => {
    const its = paid.filter(
      ({ offerKind, inside }) => (offerKind ?? (inside.quietCents && 'quiet_hours')) === kind,
    )
    if (its.length === 0) return []
    return {
      kind,
      bookings: its.length,
      rentalCents: its.reduce((sum, { baseAmount }) => sum + baseAmount, 0),
      givenCents: its.reduce(
        (sum, { offerDiscount, inside }) => sum + (offerDiscount ?? inside.quietCents ?? 0),
        0,
      ),
    }
  })
}

function listingOffers(world: World, listing: StoredListing): ListingOffers {
  const { category, inside } = listing
  const isStay = groupOf(category) === 'stays'
  return {
    offers: inside.offers.map((offer) => ({
      id: offer.id,
      kind: offer.kind,
      percent: offer.percent,
      windowMinutes: offer.windowMinutes,
      endsAt: new Date(offer.endsAt).toISOString(),
      live: isRunning(world, offer),
    })),
    results: resultsOf(world, listing),
    listingCreatedAt: new Date(inside.createdAt).toISOString(),
    priceRaisedAt: isoOrNull(inside.priceRaisedAt),
    launchBookings: isStay ? LAUNCH_STAY_MAX_BOOKINGS : null,
    quietHours: quietHoursApply(category)
      ? quietHoursOf(listing).map(({ label }) => ({ label }))
      : null,
  }
}

function offerIn(world: World, { category, inside }: StoredListing, body: Body): StoredOffer {
  const { createdAt, priceRaisedAt } = inside
  const percent = Number(body.percent)
  const windowMinutes = body.kind === 'last_minute' ? Number(body.window_minutes) : null
  const endsAt = instantIn(body, 'ends_at').getTime()
  const asked = { kind: String(body.kind), discountBps: percent * 100, endsAt, windowMinutes }
  const place = { category, createdAt, priceRaisedAt }
  // A place takes part in a campaign there, not here.
  const isOwn = asked.kind !== 'campaign'
  const problem = isOwn ? offerProblem(asked, place, world.now()) : 'INVALID_OFFER'
  if (problem) return refuse(400, problem)
  const kind = asked.kind as OfferKind
  return newOffer({ category }, { kind, percent, windowMinutes, startsAt: world.now(), endsAt })
}

/** When somebody last heard of an offer at a place that they saved. */
const alertsOf = kept(() => new Map<string, number>())

function tellThoseWhoSavedIt(sandbox: Sandbox, { id, title }: StoredListing, percent: number) {
  const { world } = sandbox
  const alerts = alertsOf(world)
  const saved = world.wishlists.filter(({ things }) => things.some((thing) => thing.id === id))
  for (const personId of new Set(saved.map(({ ownerId }) => ownerId))) {
    const person = world.people.get(personId)
    const toldAt = alerts.get(personId) ?? -Infinity
    if (!person?.record.marketing_opt_in) continue
    if (world.now() < toldAt + OFFER_ALERT_COOLDOWN_DAYS * DAY_MS) continue
    alerts.set(personId, world.now())
    sendPush(sandbox, person, { title: `${percent}% off`, body: title, route: `/listing/${id}` })
  }
}

/** An owner's offers at one place. */
export const offerRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const ownedBy = (c: Context) => listingFor(world, caller(c), c.req.param('id') ?? '', 'own')
  return new Hono()
    .get('/listings/:id/offers', (c) => c.json(listingOffers(world, ownedBy(c))))
    .post('/listings/:id/offers', async (c) => {
      const listing = ownedBy(c)
      const offer = offerIn(world, listing, await bodyOf(c))
      endOffers(world, listing, ({ kind }) => kind === offer.kind)
      listing.inside.offers.push(offer)
      if (listing.status === 'active') tellThoseWhoSavedIt(sandbox, listing, offer.percent)
      return c.json(listingOffers(world, listing))
    })
    .post('/listings/:id/offers/:offerId/end', (c) => {
      const listing = ownedBy(c)
      endOffers(world, listing, ({ id }) => id === c.req.param('offerId'))
      return c.json(listingOffers(world, listing))
    })
}
