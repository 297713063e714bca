import { seededBookingId } from '@sandbox/bookings/seed'
import { photosOf } from '@sandbox/disputes/photos'
import { createSandbox, fireEvent, openApp, screen } from '@test/openApp'
import { pass, press } from '@test/person'
import { slowDown } from '@test/sandboxConnection'

import { BookingDetail } from '../detail/BookingDetail'

test('photos and their note are there again after the phone has closed the app', async () => {
  const sandbox = createSandbox()
  const id = seededBookingId('completed')
  const open = () =>
    openApp(`/booking/${id}`, { routes: { 'booking/[id]': BookingDetail }, sandbox, as: 'renter' })
  await open()
  await press('+ Add photos')
  await press('Take photo')
  fireEvent.changeText(screen.getByLabelText('Note (optional)'), 'The net was torn before.')
  screen.unmount()

  await open()
  await press('Add 1 photo')
  await screen.findByRole('button', { name: '+ Add photos' })
  expect(photosOf(sandbox.world, sandbox.world.bookings.get(id)!)).toMatchObject([
    { caption: 'The net was torn before.', stage: 'return' },
  ])
})

test('a photo and a note that are added while others are sent go the next time', async () => {
  const sandbox = createSandbox()
  const id = seededBookingId('completed')
  await openApp(`/booking/${id}`, {
    routes: { 'booking/[id]': BookingDetail },
    sandbox,
    as: 'renter',
  })
  await press('+ Add photos')
  await press('Take photo')
  await screen.findByRole('button', { name: 'Add 1 photo' })
  slowDown(/photos$/, 2_000)
  await press('Add 1 photo')
  await press('Take photo')
  fireEvent.changeText(screen.getByLabelText('Note (optional)'), 'And the goal.')
  await pass(4_000)
  await press('Add 1 photo')
  await screen.findByRole('button', { name: '+ Add photos' })
  const added = photosOf(sandbox.world, sandbox.world.bookings.get(id)!)
  expect(added.map(({ caption }) => caption)).toEqual([undefined, 'And the goal.'])
})
