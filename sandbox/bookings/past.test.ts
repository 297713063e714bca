import type { PastBookingsPage } from '@/core/api/records/past'
import { HOUR_MS } from '@/rules'

import { idOf } from '../ids'
import { doorCode } from '../listings/doorCode'
import { openSandbox, time, tuesdayAt } from '../testClient'
import { otherBookingId } from './seedKinds'

test('a team’s player has the game behind them too, once they have scanned in', async () => {
  const sandbox = openSandbox()
  const pastOf = (role: 'captain' | 'striker' | 'keeper') =>
    sandbox.appOf(role)<PastBookingsPage>('GET', '/bookings/past')
  const before = (await pastOf('striker')).total
  const absent = (await pastOf('keeper')).total
  const { id } = await sandbox.book('captain', {
    ...time('11:00', '12:00'),
    team_id: idOf('team:rovers'),
  })
  const booking = sandbox.world.bookings.get(id)!
  const { latitude: lat, longitude: lng } = sandbox.world.listings.get(booking.listingId)!
  const qr_data = doorCode(sandbox.world.listings.get(booking.listingId)!)
  sandbox.passUntil(tuesdayAt('11:00'))
  for (const role of ['captain', 'striker'] as const) {
    await sandbox.appOf(role)('POST', '/checkin/listing-qr', { qr_data, location: { lat, lng } })
  }
  expect((await pastOf('striker')).total).toBe(before)
  sandbox.pass(3 * HOUR_MS)

  expect((await pastOf('captain')).items[0]).toMatchObject({ bookingId: id, canReview: true })
  expect((await pastOf('striker')).items[0]).toMatchObject({
    bookingId: id,
    withTeam: true,
    canReview: false,
  })
  expect((await pastOf('keeper')).total).toBe(absent)
})

test('what is past comes in pages, also when all of it ended at once', async () => {
  const { world, appOf } = openSandbox()
  const weekend = world.bookings.get(otherBookingId('weekend'))!
  for (let nth = 0; nth < 45; nth++) world.bookings.set(`${nth}`, { ...weekend, id: `${nth}` })
  const seen = new Set<string | undefined>()
  let before: string | null = ''
  for (let pages = 0; before !== null && pages < 9; pages++) {
    const path = `/bookings/past?group=stays${before && `&before=${before}`}`
    const page: PastBookingsPage = await appOf('renter')('GET', path)
    expect(page.byGroup.stays).toBe(46)
    page.items.forEach(({ bookingId }) => seen.add(bookingId))
    before = page.nextBefore
  }
  expect(seen.size).toBe(46)
})
