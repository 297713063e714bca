import type { ListingSummary, ServiceMenu } from '@/core/api/records/listing'
import type { ListingOffers } from '@/core/api/records/offer'
import type { BookingQuote } from '@/core/api/records/quote'
import { DAY_MS } from '@/rules'

import { addManager, openSandbox, time, tuesdayAt } from '../testClient'
import { listingId } from './place'

const HERE = 'lat=-1.2676&lng=36.8108&radius_km=5'
const inDays = (days: number) => new Date(tuesdayAt('10:00') + days * DAY_MS).toISOString()

function open() {
  const sandbox = openSandbox()
  const place = sandbox.addPlace('a new pitch', {})
  const renter = sandbox.appOf('renter')
  return {
    ...sandbox,
    place,
    owner: sandbox.appOf('owner'),
    quote: () => renter<BookingQuote>('POST', '/bookings/quote', time('16:00', '17:00', { place })),
    badge: async () => {
      const found = await renter<ListingSummary[]>(
        'GET',
        `/listings/nearby?category=sports&${HERE}`,
      )
      return found.find(({ id }) => id === place)?.offer_badge
    },
  }
}

test('an offer stands on the tile and in the quote until its owner ends it', async () => {
  const { place, owner, quote, badge } = open()
  const full = await quote()
  const start = { kind: 'first_visit', percent: 20, ends_at: inDays(30) }
  await owner('POST', `/listings/${place}/offers`, { ...start, percent: 10 })
  const { offers } = await owner<ListingOffers>('POST', `/listings/${place}/offers`, start)
  expect(offers.filter(({ live }) => live)).toEqual([expect.objectContaining({ percent: 20 })])
  expect(await badge()).toBe('−20% first visit')
  expect((await quote()).baseCents).toBe(full.baseCents * 0.8)

  await owner('POST', `/listings/${place}/offers/${offers.at(-1)?.id}/end`)
  expect(await badge()).toBeNull()
  expect((await quote()).baseCents).toBe(full.baseCents)
})

test('results tell what an offer has brought in and cost', async () => {
  const { place, owner, book } = open()
  const start = { kind: 'first_visit', percent: 20, ends_at: inDays(30) }
  await owner('POST', `/listings/${place}/offers`, start)
  const booking = await book('captain', time('18:00', '19:00', { place }))
  const { results } = await owner<ListingOffers>('GET', `/listings/${place}/offers`)
  expect(results).toContainEqual({
    kind: 'first_visit',
    bookings: 1,
    rentalCents: booking.baseAmount,
    givenCents: booking.offerDiscount,
  })
})

test('raising the price ends the offers, and lets none begin for a month', async () => {
  const { place, owner, world, badge, pass } = open()
  const start = (days: number) =>
    owner('POST', `/listings/${place}/offers`, {
      kind: 'first_visit',
      percent: 20,
      ends_at: inDays(days),
    })
  await start(30)
  const { title, description, cancellationPolicy: cancellation_policy } = world.listings.get(place)!
  const told = { title, description, cancellation_policy }
  await owner('PATCH', `/listings/${place}`, { ...told, price_per_hour: 200_000 })
  expect(await badge()).toBe('−20% first visit')
  await owner('PATCH', `/listings/${place}`, { ...told, price_per_hour: 300_000 })
  expect(await badge()).toBeNull()

  await expect(start(30)).rejects.toThrow('PRICE_RAISED_RECENTLY')
  pass(30 * DAY_MS)
  await start(60)
  expect(await badge()).toBe('−20% first visit')
})

test('so does a dearer service on a menu', async () => {
  const { appOf, world } = open()
  const provider = appOf('photographer')
  const place = listingId('musyoka-photos')
  const { inside } = world.listings.get(place)!
  const offer = { kind: 'first_visit', percent: 20, ends_at: inDays(30) }
  await provider('POST', `/listings/${place}/offers`, offer)
  const { items } = await provider<ServiceMenu>('GET', `/listings/${place}/services`)
  const dearerBy = (cents: number) =>
    provider('PUT', `/listings/${place}/services/items`, {
      items: items.map(({ durationMin, priceCents, depositPercent, deliveryDays, ...item }) => ({
        ...item,
        duration_min: durationMin,
        price_cents: priceCents + cents,
        deposit_percent: depositPercent ?? null,
        delivery_days: deliveryDays ?? null,
      })),
    })
  await dearerBy(0)
  expect(inside.offers.at(-1)?.endsAt).toBeGreaterThan(world.now())
  await dearerBy(10_000)
  expect(inside.offers.at(-1)?.endsAt).toBe(world.now())
})

test('offers are the owner’s business, not a manager’s', async () => {
  const { place, world, appOf } = open()
  addManager(world)
  for (const path of [`/listings/${place}/offers`, `/promotions/listing/${place}`]) {
    await expect(appOf('manager')('GET', path)).rejects.toThrow('OWNER_ONLY')
  }
})
