/*
 * Books four times out of order for one person, checks one of them in, and compares the order in
 * which the app lists them.
 */
import type { BookingListItem } from '@/core/api/records/booking'

import { openSandbox, time, tuesdayAt } from '../testClient'

test('bookings are listed as they come up: the one that is on, the next ones, what is over', async () => {
  const sandbox = openSandbox()
  const book = (from: string, to: string, daysLater = 0) =>
    sandbox.book('captain', time(from, to, { daysLater }))
  const later = await book('18:00', '19:00', 1)
  const over = await book('11:00', '12:00')
  const next = await book('20:00', '21:00')
  const on = await book('14:00', '15:00')
  // At 14:10 the booking until 12:00 has ended, and the one from 14:00 can be checked in to.
  sandbox.passUntil(tuesdayAt('14:10'))
  const { latitude: lat, longitude: lng } = sandbox.world.listings.get(on.listingId)!
  const captain = sandbox.appOf('captain')
  await captain('POST', `/checkin/${on.id}/gps`, { location: { lat, lng } })

  const known = [later, over, next, on].map(({ id }) => id)
  const listed = await captain<BookingListItem[]>('GET', '/bookings')
  // Other bookings the captain may have are left out.
  expect(listed.map(({ id }) => id).filter((id) => known.includes(id))).toEqual(
    [on, next, later, over].map(({ id }) => id),
  )
})
