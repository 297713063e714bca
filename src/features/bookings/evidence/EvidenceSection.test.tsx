import { seededBookingId } from '@sandbox/bookings/seed'
import { photosOf } from '@sandbox/disputes/photos'
import {
  createSandbox,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox as connectTo,
} from '@test/openApp'
import { pass, press } from '@test/person'
import { loseSent, slowDown } from '@test/sandboxConnection'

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

test('photos that got lost aren’t taken for there because a colleague has added some', async () => {
  const sandbox = createSandbox()
  const booking = sandbox.world.bookings.get(seededBookingId('completed'))!
  const routes = { 'booking/[id]': BookingDetail }
  await openApp(`/booking/${booking.id}`, { routes, sandbox, as: 'owner' })
  const add = async () => {
    await press('Add 1 photo')
    await pass(1000)
  }
  const take = async () => {
    await press('+ Add photos')
    await press('Take photo')
    await screen.findByRole('button', { name: 'Add 1 photo' })
  }
  await take()
  await add()
  await take()

  const photos = photosOf(sandbox.world, booking)
  let isLost = true
  const fetch = (request: Request) => {
    if (!isLost || !/\/photos$/.test(request.url) || request.method !== 'POST')
      return sandbox.fetch(request)
    isLost = false
    photos.push({ ...photos[0]!, id: 'colleague', by: 'Kevin Mutua' })
    throw new TypeError('Network request failed')
  }
  connectTo({ ...sandbox, fetch })
  await add()
  await press('OK')
  await add()
  expect(photosOf(sandbox.world, booking)).toHaveLength(3)
})

test('older photos, which couldn’t be loaded, aren’t taken for those that got lost', async () => {
  const sandbox = createSandbox()
  const booking = sandbox.world.bookings.get(seededBookingId('completed'))!
  const open = () =>
    openApp(`/booking/${booking.id}`, {
      routes: { 'booking/[id]': BookingDetail },
      sandbox,
      as: 'renter',
    })
  const take = async () => {
    await press('+ Add photos')
    await press('Take photo')
    await screen.findByRole('button', { name: 'Add 1 photo' })
  }
  await open()
  await take()
  await press('Add 1 photo')
  await pass(1000)
  screen.unmount()

  const opened = open()
  loseAnswers(/photos$/, 'GET')
  await opened
  await take()
  connectTo(sandbox)
  loseSent(/photos$/)
  await press('Add 1 photo')
  await press('OK')
  connectTo(sandbox)
  await press('Add 1 photo')
  await pass(1000)
  expect(photosOf(sandbox.world, booking)).toHaveLength(2)
})
