import type { Booking, BookingListItem } from '@/core/api/records/booking'
import type { HostStats, ListingAnalytics, LiveOccupancy } from '@/core/api/records/figures'
import type { OwnListing } from '@/core/api/records/listing'
import type { WalletSummary } from '@/core/api/records/wallet'
import { DAY_MS, HOUR_MS } from '@/rules'

import { seededBookingId } from '../bookings/seed'
import { doorCode } from '../listings/doorCode'
import { addManager, openSandbox, PITCH, time, tuesdayAt } from '../testClient'

/** Brian's app, and what it says of his pitch on Mpaka Road. */
function openBrians() {
  const sandbox = openSandbox()
  const app = sandbox.appOf('owner')
  const earned = async () => {
    const mine = await app<OwnListing[]>('GET', '/listings/mine')
    const { earnedThisMonth } = await app<HostStats>('GET', '/bookings/stats')
    const ofPlaces = mine.reduce((sum, { stats }) => sum + stats.earnedThisMonthCents, 0)
    return { pitch: mine.find(({ id }) => id === PITCH)!.stats, ofPlaces, earnedThisMonth }
  }
  const insights = (weeks = 4) =>
    app<ListingAnalytics>('GET', `/listings/${PITCH}/analytics?weeks=${weeks}`)
  return { ...sandbox, app, earned, insights }
}

test('whoever is let in is told to the owner, with what the wallet will pay for it', async () => {
  const { app, appOf, book, earned, insights, passUntil, pass, world, movedBy } = openBrians()
  const booking = await book('renter', time('11:00', '12:00'))
  passUntil(tuesdayAt('11:00'))
  const before = await earned()
  const { revenue } = await insights()
  expect(before.earnedThisMonth).toBe(before.ofPlaces)

  const { latitude: lat, longitude: lng } = world.listings.get(PITCH)!
  const qr_data = doorCode(world.listings.get(PITCH)!)
  await appOf('renter')('POST', '/checkin/listing-qr', { qr_data, location: { lat, lng } })
  const live = await app<LiveOccupancy>('GET', '/owner/occupancy/live')
  expect(live.listings.find(({ id }) => id === PITCH)).toMatchObject({
    occupied: 1,
    pct: 1,
    sessions: [{ renter: 'Asha Wanjiru', overtime: false, endsAt: booking.endDatetime }],
  })
  const { pending_earnings } = await app<WalletSummary>('GET', '/wallet')
  const promised = pending_earnings.find(
    ({ booking_ref }) => booking_ref === booking.bookingRef,
  )!.amount_cents
  expect(promised).toBeGreaterThan(0)
  const after = await earned()
  expect(after.earnedThisMonth).toBe(before.earnedThisMonth + promised)
  expect(after.ofPlaces).toBe(after.earnedThisMonth)
  expect((await insights()).revenue.allTime).toBe(revenue.allTime + promised)

  // The money has arrived: it doesn't count twice.
  pass(4 * HOUR_MS)
  expect(movedBy(booking).owner).toBe(promised)
  expect((await earned()).pitch.earnedThisMonthCents).toBe(after.pitch.earnedThisMonthCents)
})

test('what is kept of a late cancellation counts as earned, and nothing of one in time', async () => {
  const { appOf, book, earned, movedBy } = openBrians()
  const late = await book('renter', time('14:00', '15:00'))
  const inTime = await book('captain', time('14:00', '15:00', { daysLater: 5 }))
  const before = await earned()
  await appOf('renter')('POST', `/bookings/${late.id}/cancel`)
  await appOf('captain')('POST', `/bookings/${inTime.id}/cancel`)
  expect(movedBy(late).owner).toBeGreaterThan(0)
  expect((await earned()).earnedThisMonth).toBe(before.earnedThisMonth + movedBy(late).owner)
})

test('overtime that is paid late is earned too', async () => {
  const { appOf, earned, movedBy, world, tick } = openBrians()
  const booking = world.bookings.get(seededBookingId('overtime'))!
  const before = await earned()
  await appOf('latecomer')('POST', `/bookings/${booking.id}/overtime/pay`, {})
  world.prompts.at(-1)!.at = 0
  tick()
  expect(movedBy(booking).owner).toBeGreaterThan(0)
  expect((await earned()).earnedThisMonth).toBe(before.earnedThisMonth + movedBy(booking).owner)
})

test('somebody counts as one who looked once a day, and the owner never', async () => {
  const { app, appOf, insights, pass } = openBrians()
  const { views } = (await insights()).metrics
  for (const look of [appOf('renter'), appOf('renter'), appOf('captain'), app]) {
    await look('POST', `/listings/${PITCH}/view`)
  }
  expect((await insights()).metrics.views).toBe(views + 2)
  pass(DAY_MS)
  await appOf('renter')('POST', `/listings/${PITCH}/view`)
  expect((await insights(12)).metrics.views).toBeGreaterThan(views + 2)
})

test('Brian’s past weeks stand in his list, his wallet and his insights', async () => {
  const { app, insights, world } = openBrians()
  const list = await app<BookingListItem[]>('GET', '/bookings')
  const oldest = list.reduce((one, other) => (one.endDatetime < other.endDatetime ? one : other))
  const days = (world.now() - Date.parse(oldest.endDatetime)) / DAY_MS
  expect(days).toBeGreaterThan(28)
  expect(days).toBeLessThanOrEqual(30)
  expect(await app<Booking>('GET', `/bookings/${oldest.id}`)).toMatchObject({ id: oldest.id })

  const { balance_cents, transactions } = await app<WalletSummary>('GET', '/wallet')
  expect(transactions.reduce((sum, { amount }) => sum + amount, 0)).toBe(balance_cents)
  expect(transactions).toContainEqual(expect.objectContaining({ type: 'owner_earning' }))

  const { insights: stretches, metrics } = await insights(12)
  expect(metrics.completed).toBeGreaterThan(80)
  expect(stretches.peak.length).toBeGreaterThan(0)
})

test('a place that is listed now has had no guests and earned nothing', async () => {
  const app = openSandbox(tuesdayAt('23:00')).appOf('captain')
  const where = { latitude: -1.2676, longitude: 36.8108 }
  const what = { category: 'sports_pitch', title: 'Acacia Yard', price_per_hour: 240_000 }
  const terms = { description: 'Short turf with lights.', cancellation_policy: 'standard' }
  await app('POST', '/listings', { ...what, ...where, ...terms })
  const [place] = await app<OwnListing[]>('GET', '/listings/mine')
  expect(place?.stats).toMatchObject({ completedBookings: 0, earnedThisMonthCents: 0 })
})

test('a manager isn’t told what the owner earns', async () => {
  const { appOf, world } = openBrians()
  addManager(world)
  const asked = appOf('manager')('GET', `/listings/${PITCH}/analytics?weeks=4`)
  await expect(asked).rejects.toThrow('OWNER_ONLY')
})

test.each(['stayHost', 'carHost', 'venueHost', 'pilot', 'photographer'] as const)(
  'whoever has rated a place has been there, and it has paid its host: %s',
  async (role) => {
    const app = openSandbox().appOf(role)
    for (const { title, stats } of await app<OwnListing[]>('GET', '/listings/mine')) {
      expect([title, stats.completedBookings >= stats.reviewCount]).toEqual([title, true])
    }
    const { balance_cents, transactions } = await app<WalletSummary>('GET', '/wallet')
    expect(transactions.length).toBeGreaterThan(0)
    expect(transactions.reduce((sum, { amount }) => sum + amount, 0)).toBe(balance_cents)
  },
)
