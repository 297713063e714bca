import { formatDate, formatTime } from '@/core/format/dates'
import { HOUR_MS } from '@/rules'
import { releaseFunds } from '@sandbox/bookings/release'
import { seededBookingId } from '@sandbox/bookings/seed'
import { recordsOf } from '@sandbox/condition/records'
import { createSandbox, openApp, screen } from '@test/openApp'
import { see } from '@test/person'

import { BookingDetail } from '../detail/BookingDetail'

test('money that is released early ends the time to report something there and then', async () => {
  const sandbox = createSandbox()
  const { world } = sandbox
  const booking = world.bookings.get(seededBookingId('car'))!
  const fundsReleaseAt = new Date(world.now() + HOUR_MS).toISOString()
  Object.assign(booking, { status: 'completed', fundsReleaseAt })
  const releasedAt = world.now()
  releaseFunds(sandbox, booking)
  await openApp(`/booking/${booking.id}`, {
    routes: { 'booking/[id]': BookingDetail },
    sandbox,
    as: 'parent',
  })
  await see(
    `The 2 h window to report an issue closed ${formatDate(releasedAt)} at ${formatTime(releasedAt)}.`,
  )
})

test('after the time to report something, only the payout waits, and only for photos', async () => {
  const sandbox = createSandbox()
  const { world } = sandbox
  const booking = world.bookings.get(seededBookingId('car'))!
  const endedAt = new Date(world.now() - 2 * HOUR_MS).toISOString()
  Object.assign(booking, {
    status: 'completed',
    timer: { actualStart: endedAt, status: 'ended', overtimeMinutes: 0 },
    fundsReleaseAt: endedAt,
  })
  sandbox.tick()
  const open = (as: 'carHost' | 'parent') =>
    openApp(`/booking/${booking.id}`, { routes: { 'booking/[id]': BookingDetail }, sandbox, as })

  await open('parent')
  await see(/^Your KES [\d,]+ deposit was returned to your ZUVO wallet\.$/)
  expect(screen.queryByText(/Payout waits/)).toBeNull()
  screen.unmount()

  await open('carHost')
  await see(/will be added to your wallet once the return photos are taken/)
  await see('Payout waits for a signed return record.')
  await see('📸 Return photos')
  screen.unmount()

  const unsigned = { signed: false, photos: [], ai: null, inside: { takenAt: 0, code: null } }
  recordsOf(world).set(booking.id, { return: unsigned as never })
  sandbox.tick()
  await open('carHost')
  await see(/added to your ZUVO wallet\.$/)
  await see('View photos')
  expect(screen.queryByText(/Payout waits/)).toBeNull()
})

test('a renter who complains first doesn’t keep the host from photographing the return', async () => {
  const sandbox = createSandbox()
  const booking = sandbox.world.bookings.get(seededBookingId('car'))!
  const timer = { actualStart: booking.startDatetime, status: 'ended' } as const
  Object.assign(booking, { status: 'disputed', timer })
  await openApp(`/booking/${booking.id}`, {
    routes: { 'booking/[id]': BookingDetail },
    sandbox,
    as: 'carHost',
  })
  await see('📸 Return photos')
})
