import { seededBookingId } from '@sandbox/bookings/seed'
import { photosOf } from '@sandbox/disputes/photos'
import { createSandbox, fireEvent, openApp, screen } from '@test/openApp'
import { press } from '@test/person'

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
