import type { HappeningFeed, RecommendationFeed } from '@/core/api/records/happening'
import type { BookingQuote } from '@/core/api/records/quote'

import { openSandbox, PITCH, tuesdayAt } from '../testClient'

const HERE = '&lat=-1.2676&lng=36.8108'

test('what is on is counted by kind, near and farther, the earliest first', async () => {
  const app = openSandbox().appOf('renter')
  const near = await app<HappeningFeed>('GET', `/happening?kind=class&days=7${HERE}&radius_km=3`)
  expect(near.items.length).toBe(near.counts?.class)
  expect(near.farther?.class).toBeGreaterThan(0)
  const all = await app<HappeningFeed>('GET', `/happening?kind=all&days=30${HERE}&radius_km=1000`)
  const starts = all.items.map(({ startAt }) => startAt ?? '9')
  expect(starts).toEqual([...starts].sort())
})

test('an hour that somebody books is free no more tonight', async () => {
  const sandbox = openSandbox(tuesdayAt('14:00'))
  const path = `/happening?kind=all&days=2${HERE}&radius_km=30`
  const freeAtPitch = async () => {
    const { freeTonight } = await sandbox.appOf('renter')<HappeningFeed>('GET', path)
    return freeTonight?.find(({ listingId }) => listingId === PITCH)
  }
  const before = await freeAtPitch()
  const [start = '', end = ''] = [before?.startAt, before?.endAt]
  await sandbox.book('captain', { listing_id: PITCH, start, end })
  expect((await freeAtPitch())?.startAt).toBe(end)
})

test('the price of a free hour is what it costs whoever looks, its offer included', async () => {
  const sandbox = openSandbox(tuesdayAt('14:00'))
  const renter = sandbox.appOf('renter')
  const path = `/happening?kind=all&days=2${HERE}&radius_km=30`
  const freeTonight = (await renter<HappeningFeed>('GET', path)).freeTonight ?? []
  const reduced = freeTonight.filter(({ priceCents, usualCents }) => priceCents < usualCents)
  expect(reduced.map(({ priceLabel }) => priceLabel)).toContain('Last-minute · 20% off')
  for (const { listingId: listing_id, startAt: start, endAt: end, priceCents } of freeTonight) {
    const quote = await renter<BookingQuote>('POST', '/bookings/quote', { listing_id, start, end })
    expect(priceCents).toBe(quote.baseCents)
  }
})

test('a pick says why it is there, and nobody is offered their own', async () => {
  const { appOf, personOf, world } = openSandbox()
  personOf('renter').record.interests = ['hiking']
  const { items, personal } = await appOf('renter')<RecommendationFeed>('GET', '/recommendations')
  expect(personal).toBe(true)
  expect(items.some(({ reason }) => reason === 'Because you like hiking & camping')).toBe(true)
  const own = await appOf('owner')<RecommendationFeed>('GET', '/recommendations')
  const isOwn = ({ id }: { id: string }) => world.listings.get(id)?.ownerId === personOf('owner').id
  expect(own.items.filter(isOwn)).toEqual([])
})
