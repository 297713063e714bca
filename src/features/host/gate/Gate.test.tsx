import { jump } from '@sandbox/bookings/jumps'
import { seededBookingId } from '@sandbox/bookings/seed'
import { listingId } from '@sandbox/listings/place'
import { attendantsOf } from '@sandbox/listings/staff'
import { personWith } from '@sandbox/people/seed'
import {
  createSandbox,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox as connectTo,
} from '@test/openApp'
import { button, pass, press, see, standIn } from '@test/person'
import { loseSent } from '@test/sandboxConnection'

import { Attendants } from './Attendants'
import { GateToday } from './GateToday'
import { MyGates } from './MyGates'

const PITCH = listingId('mpaka-five')
const routes = {
  'owner/attendants/[id]': Attendants,
  'attendant/index': MyGates,
  'attendant/[id]': GateToday,
  'owner/scan': standIn('Scanner'),
}

const { phone } = personWith('attendant')

test('an owner adds an attendant by their number, and removes them', async () => {
  const { sandbox } = await openApp(`/owner/attendants/${PITCH}`, { routes, as: 'owner' })
  await see('Nobody yet.')
  const number = screen.getByLabelText('Their phone number')
  fireEvent.changeText(number, phone)
  await press('Add attendant')
  await see(`${phone} · on ZUVO as Ruth Akinyi`)
  await press('Remove Ruth Akinyi')
  await see(`Remove ${phone}?`)
  await press('Remove')
  await see('Nobody yet.')

  fireEvent.changeText(number, '0733 0001')
  expect(await button('Add attendant')).toBeDisabled()
  fireEvent.changeText(number, '0733 000 122')
  fireEvent.changeText(screen.getByLabelText('Name (optional)'), '  ')
  await press('Add attendant')
  await see('Attendants (1)')
  await see('+254733000122 · hasn’t signed in yet')
  const ofPitch = attendantsOf(sandbox.world).filter(({ listingId }) => listingId === PITCH)
  expect(ofPitch).toMatchObject([{ phone: '+254733000122', name: null }])
})

test('nobody is said to be added because of an older entry that couldn’t be loaded', async () => {
  const sandbox = createSandbox()
  const address = `/owner/attendants/${PITCH}`
  const add = async () => {
    fireEvent.changeText(await screen.findByLabelText('Their phone number'), phone)
    await press('Add attendant')
  }
  await openApp(address, { routes, sandbox, as: 'owner' })
  await see('Nobody yet.')
  await add()
  await see('Attendants (1)')
  screen.unmount()

  const opened = openApp(address, { routes, sandbox, as: 'owner' })
  loseAnswers(/attendants$/, 'GET')
  await opened
  await see('Try again')
  connectTo(sandbox)
  loseSent(/attendants$/)
  await add()
  await see(/No connection/)
  connectTo(sandbox)
  await press('Add attendant')
  await see(/already an attendant/)
})

test('who is taken off a gate loses its list, however they got there', async () => {
  const sandbox = createSandbox()
  jump(sandbox, sandbox.world.bookings.get(seededBookingId('confirmed'))!, 'start')
  const attendants = attendantsOf(sandbox.world)
  attendants.push({ id: 'ruth', listingId: PITCH, phone, name: null })
  await openApp(`/attendant/${PITCH}`, { routes, sandbox, as: 'attendant' })
  await see(/· Asha Wanjiru$/)
  attendants.length = 0
  await pass(31_000)
  expect(screen.queryByText(/Asha Wanjiru/)).toBeNull()
  await button('Try again')
})

test('an attendant sees who comes today, and soon whom others have let in', async () => {
  const sandbox = createSandbox()
  const booking = sandbox.world.bookings.get(seededBookingId('confirmed'))!
  jump(sandbox, booking, 'start')
  attendantsOf(sandbox.world).push({ id: 'ruth', listingId: PITCH, phone, name: null })
  await openApp('/attendant', { routes, sandbox, as: 'attendant' })
  await press(/^Mpaka Road Five-a-side/)
  await see(/· Asha Wanjiru$/)
  const row = new RegExp(`^${booking.bookingRef} · ⭐ .* · `)
  await see(new RegExp(`${row.source}not checked in yet$`))

  booking.timer = { actualStart: new Date().toISOString(), status: 'running' }
  await pass(31_000)
  await see(new RegExp(`${row.source}checked in \\d\\d:\\d\\d$`))
  await press('📷 Scan booking QR')
  await see('Scanner')
})

test('somebody without a gate is told how to get one', async () => {
  await openApp('/attendant', { routes, as: 'renter' })
  await see('No gates')
  expect(screen.queryByRole('button', { name: 'Scan a booking QR' })).toBeNull()
})
