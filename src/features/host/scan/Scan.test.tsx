import { getCurrentPositionAsync } from 'expo-location'
import { Text } from 'react-native'

import { encodeQr, MINUTE_MS } from '@/rules'
import { jump, moveBooking } from '@sandbox/bookings/jumps'
import { seededBookingId } from '@sandbox/bookings/seed'
import { hostId } from '@sandbox/people/hosts'
import { allowLocation } from '@test/location'
import {
  act,
  createSandbox,
  cutAnswers,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox,
} from '@test/openApp'
import { see } from '@test/person'

import { referenceLine, Scan } from './Scan'

const routes = { 'owner/scan': Scan, me: () => <Text>Profile</Text> }

/** Brian at the gate of his pitch, or on his way there, and Asha, who has booked it for now. */
async function openGate({ offMetres = [0] } = {}) {
  const sandbox = createSandbox()
  const booking = sandbox.world.bookings.get(seededBookingId('confirmed'))!
  jump(sandbox, booking, 'start')
  const { latitude, longitude } = sandbox.world.listings.get(booking.listingId)!
  for (const metres of offMetres) {
    jest.mocked(getCurrentPositionAsync).mockResolvedValueOnce({
      coords: { latitude: latitude + metres / 111_000, longitude, accuracy: 20 },
    } as never)
  }

  const requests: unknown[] = []
  const counted = {
    ...sandbox,
    fetch: async (request: Request) => {
      if (request.url.endsWith('/qr/scan')) requests.push(await request.clone().json())
      return sandbox.fetch(request)
    },
  }
  await openApp('/owner/scan', { routes, sandbox: counted, as: 'owner' })
  await screen.findByLabelText('Camera')
  await act(() => jest.advanceTimersByTimeAsync(100))

  const { payload, secret_hex } = booking.inside.qr
  /** One code in view is read many times. */
  const show = async () => {
    const camera = await screen.findByLabelText('Camera')
    const data = encodeQr(payload, secret_hex, Date.now())
    for (let reading = 0; reading < 3; reading++) fireEvent(camera, 'barcodeScanned', { data })
  }
  return { sandbox, booking, requests, show }
}

const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms))
const scanAgain = () => fireEvent.press(screen.getByText('Tap to scan again'))

test('a renter is let in once, however often the camera reads the code', async () => {
  const { booking, requests, show } = await openGate()
  await show()
  await see('CONFIRMED')
  await see('Asha Wanjiru checked in')
  await see(booking.bookingRef)
  expect(booking.status).toBe('active')
  expect(requests).toHaveLength(1)

  // The phone still points at the same code, which may have changed meanwhile.
  scanAgain()
  await wait(1_500)
  await show()
  await wait(1_500)
  await show()
  expect(requests).toHaveLength(1)

  await wait(3_000)
  await show()
  await see('NOT ADMITTED')
  await see('Already checked in.')
  expect(requests).toHaveLength(2)
})

test('an answer that is cut short still lets people in', async () => {
  const { booking, show } = await openGate()
  cutAnswers(/scan$/)
  await show()
  await see('CONFIRMED')
  await see('Renter checked in')
  expect(booking.status).toBe('active')
})

test('after an answer that got lost, the gate learns that its own scan may have counted', async () => {
  const { sandbox, show } = await openGate()
  loseAnswers(/scan$/)
  await show()
  await see('NOT ADMITTED')
  await see(/No connection/)

  useSandbox(sandbox)
  scanAgain()
  await show()
  await see(/Already checked in. That may have been your last scan/)
})

type Gate = Awaited<ReturnType<typeof openGate>>

test.each<[string, RegExp, (gate: Gate) => void]>([
  [
    'comes too early',
    /outside its valid time window/,
    ({ sandbox, booking }) => moveBooking(sandbox, booking, 31 * MINUTE_MS),
  ],
  [
    'hasn’t paid',
    /not confirmed yet — do not admit/,
    ({ sandbox, booking }) => jump(sandbox, booking, 'unpaid'),
  ],
  [
    'has booked somebody else’s place',
    /a listing you do not manage/,
    ({ booking }) => (booking.ownerId = hostId('njoki')),
  ],
])('a renter who %s is kept out, and why is said', async (_, reason, happen) => {
  const gate = await openGate()
  happen(gate)
  const { status } = gate.booking
  await gate.show()
  await see('NOT ADMITTED')
  await see(reason)
  expect(gate.booking.status).toBe(status)
})

test('nobody is let in from far away, until the phone has found out that it is there', async () => {
  const { booking, show } = await openGate({ offMetres: [600, 0] })
  await show()
  await see("You're not at this listing's location.")
  expect(booking.status).toBe('confirmed')

  scanAgain()
  await show()
  await see('CONFIRMED')
})

test('a scanner opened on the way knows a minute later where it is', async () => {
  const { show } = await openGate({ offMetres: [5_000, 0] })
  await wait(MINUTE_MS)
  await show()
  await see('CONFIRMED')
})

test('a gate that may tell only roughly where it is lets people in, and never asks to switch location on', async () => {
  jest.mocked(getCurrentPositionAsync).mockResolvedValueOnce({
    coords: { latitude: -1.29, longitude: 36.83, accuracy: 2_000 },
  } as never)
  const { requests, show } = await openGate()
  await show()
  await see('CONFIRMED')
  expect(requests[0]).not.toHaveProperty('location')
  await wait(MINUTE_MS)
  for (const [options] of jest.mocked(getCurrentPositionAsync).mock.calls) {
    expect(options).toHaveProperty('mayShowUserSettingsDialog', false)
  }
})

test('a gate that keeps its position to itself still lets people in', async () => {
  allowLocation('none')
  const { requests, show } = await openGate()
  await show()
  await see('CONFIRMED')
  expect(requests[0]).not.toHaveProperty('location')
})

test('the scanner can be closed where nothing lies below it', async () => {
  await openGate()
  fireEvent.press(screen.getByRole('button', { name: 'Close scanner' }))
  await see('Profile')
})

test.each([
  ['a plain booking', undefined, 'ZV-1'],
  ['a visit pack', { used: 3, total: 10, left: 7 }, 'ZV-1 · Visit 3 of 10 · 7 left'],
  ['a membership', { used: 3, total: null }, 'ZV-1 · Member · visit 3'],
])('the reference of %s', (_, visit, expected) => {
  expect(referenceLine({ booking_ref: 'ZV-1', visit })).toBe(expected)
})
