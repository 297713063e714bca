import type { Booking } from '@/core/api/records/booking'
import type { Campaign, OwnerCampaign } from '@/core/api/records/campaign'
import type { ListingSummary } from '@/core/api/records/listing'
import type { BookingQuote } from '@/core/api/records/quote'
import { HOUR_MS } from '@/rules'

import { openSandbox, time } from '../testClient'

type Deals = { listings: ListingSummary[] }

test('a campaign leads to the places that take part in it, of every group or of one', async () => {
  const app = openSandbox().appOf('renter')
  const [campaign] = await app<Campaign[]>('GET', '/campaigns/live')
  expect(campaign).toMatchObject({ phase: 'live', groups: expect.arrayContaining(['sports']) })
  const path = `/campaigns/${campaign!.slug}/listings`
  const all = await app<Deals>('GET', path)
  const desks = await app<Deals>('GET', `${path}?group=workspace`)
  expect(desks.listings.length).toBeGreaterThan(0)
  expect(desks.listings.length).toBeLessThan(all.listings.length)
  expect(all.listings.every(({ offer_badge }) => offer_badge)).toBe(true)
})

async function openEntry() {
  const sandbox = openSandbox()
  const place = sandbox.addPlace('a new pitch', {})
  const owner = sandbox.appOf('owner')
  const campaignsOf = () => owner<OwnerCampaign[]>('GET', '/campaigns/mine')
  const [live, next] = await campaignsOf()
  const join = ({ id }: OwnerCampaign, percent: number, max_bookings: number | null = null) =>
    owner('PUT', `/campaigns/${id}/listings/${place}`, { percent, max_bookings })
  const quote = (daysLater = 1) =>
    sandbox.appOf('renter')<BookingQuote>(
      'POST',
      '/bookings/quote',
      time('16:00', '17:00', { place, daysLater }),
    )
  const entry = async (index: number) =>
    (await campaignsOf())[index]?.listings.find(({ id }) => id === place)?.entry
  return { ...sandbox, place, owner, live: live!, next: next!, join, quote, entry }
}

test('a deal takes off the rental and ZUVO’s fee, for as many bookings as its owner wants', async () => {
  const { place, live, join, quote, entry, book, owner, appOf } = await openEntry()
  const full = await quote()
  await join(live, 20, 1)
  const deal = await quote()
  expect(deal.offer).toMatchObject({ kind: 'campaign', percent: 20 })
  expect(deal.platformFeeBps).toBe(full.platformFeeBps * 0.75)
  // The same once more, after a lost answer, is no change; another price would be one.
  await join(live, 20, 1)
  await expect(join(live, 10, 1)).rejects.toThrow('CAMPAIGN_STARTED')

  // Who holds the only one doesn't get it for another day too, but can still change the hour.
  const renter = appOf('renter')
  const hold = time('15:30', '17:30', { place, daysLater: 1 })
  const { id } = await renter<Booking>('POST', '/bookings', hold)
  expect((await quote(1)).offer).toBeDefined()
  expect((await quote(2)).offer).toBeUndefined()
  await renter('POST', `/bookings/${id}/cancel`)

  const booking = await book('captain', time('18:00', '19:00', { place }))
  expect(await entry(0)).toEqual({ percent: 20, maxBookings: 1, used: 1 })
  expect((await quote()).offer).toBeUndefined()
  await appOf('captain')('POST', `/bookings/${booking.id}/cancel`)
  expect(await entry(0)).toMatchObject({ used: 0 })
  expect((await quote()).offer).toMatchObject({ percent: 20 })

  await owner('DELETE', `/campaigns/${live.id}/listings/${place}`)
  expect(await entry(0)).toBeNull()
})

test('a place that joins early gives its deal from the first day on', async () => {
  const { next, join, quote, entry, passUntil } = await openEntry()
  await expect(join(next, 10)).rejects.toThrow('CAMPAIGN_DISCOUNT')
  await join(next, 30)
  await join(next, 25)
  expect(await entry(1)).toMatchObject({ percent: 25, used: 0 })
  expect((await quote()).offer).toBeUndefined()
  passUntil(Date.parse(next.startsAt) + HOUR_MS)
  expect((await quote(16)).offer).toMatchObject({ kind: 'campaign', percent: 25 })
})

test('a dearer place leaves all campaigns, also those to come, and can’t join them again', async () => {
  const { world, place, owner, live, next, join, entry, quote } = await openEntry()
  const { title, description, cancellationPolicy: cancellation_policy } = world.listings.get(place)!
  const priceAt = (price_per_hour: number) =>
    owner('PATCH', `/listings/${place}`, {
      title,
      description,
      cancellation_policy,
      price_per_hour,
    })
  await join(live, 20)
  await join(next, 20)
  await priceAt(300_000)
  expect([await entry(0), await entry(1), (await quote()).offer]).toEqual([null, null, undefined])
  await expect(join(next, 20)).rejects.toThrow('PRICE_RAISED_RECENTLY')
  // Whoever promotes a place takes nothing off.
  await owner('POST', '/promotions', { listing_id: place, kind: 'boost', boost_bps: 500 })
})
