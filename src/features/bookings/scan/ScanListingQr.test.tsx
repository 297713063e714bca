import {
  getCurrentPositionAsync,
  getForegroundPermissionsAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location'
import { Linking } from 'react-native'

import type { ListingCheckIn } from '@/core/api/records/booking'
import { otherBookingId } from '@sandbox/bookings/seedKinds'
import { doorCode } from '@sandbox/listings/doorCode'
import {
  createSandbox,
  cutAnswers,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox,
} from '@test/openApp'
import { pass, press, see, standIn } from '@test/person'

import { admittedText, ScanListingQr } from './ScanListingQr'

const routes = { 'checkin/scan': ScanListingQr, bookings: standIn('Bookings') }

/** Asha at the door of the gym where she has used three visits of ten. */
async function openAtDoor() {
  const sandbox = createSandbox()
  const pack = sandbox.world.bookings.get(otherBookingId('pack'))!
  const gym = sandbox.world.listings.get(pack.listingId)!
  // At whatever hour the tests run.
  gym.openingHours = null
  const { latitude, longitude } = gym
  jest
    .mocked(getCurrentPositionAsync)
    .mockResolvedValue({ coords: { latitude, longitude, accuracy: 20 } } as never)
  await openApp('/checkin/scan', { routes, sandbox, as: 'renter' })
  /** One code in view is read many times. */
  const scan = async (data = doorCode(gym)) => {
    const camera = await screen.findByLabelText('Camera')
    await pass(100)
    for (let reading = 0; reading < 3; reading++) fireEvent(camera, 'barcodeScanned', { data })
  }
  return { sandbox, pack, scan }
}

test('the code at the door lets people in once a day', async () => {
  const { pack, scan } = await openAtDoor()
  await scan()
  await see('Access granted ✅')
  await see('You’re checked in at Brookside Gym. Visit 4 of 10 — 6 left.')
  expect(pack.visits).toHaveLength(4)
  await press('Done')
  await see('Bookings')
})

test('another code is refused, and the next one is read only when the person is ready', async () => {
  const { pack, scan } = await openAtDoor()
  await scan('https://example.com/menu')
  await see(/That isn’t a ZUVO QR code/)
  await scan()
  expect(pack.visits).toHaveLength(3)
  await press('Try again')
  await scan()
  await see('Access granted ✅')
})

test('whoever turns location on after the refusal gets in', async () => {
  const refused = { granted: false, canAskAgain: false } as never
  jest.mocked(requestForegroundPermissionsAsync).mockResolvedValueOnce(refused)
  jest.mocked(getForegroundPermissionsAsync).mockResolvedValue(refused)
  const openSettings = jest.spyOn(Linking, 'openSettings').mockResolvedValue()
  const { scan } = await openAtDoor()
  await scan()
  await see(/Turn on location/)

  await press('Try again')
  expect(openSettings).toHaveBeenCalledTimes(1)
  jest.mocked(getForegroundPermissionsAsync).mockResolvedValue({ granted: true } as never)
  await scan()
  await see('Access granted ✅')
})

test('an answer that got lost or was cut short still lets people in', async () => {
  const { sandbox, pack, scan } = await openAtDoor()
  loseAnswers(/listing-qr$/)
  await scan()
  await see(/No connection/)
  useSandbox(sandbox)
  await press('Try again')
  await scan()
  await see('You’re checked in.')
  expect(pack.visits).toHaveLength(4)
  screen.unmount()

  const other = await openAtDoor()
  cutAnswers(/listing-qr$/)
  await other.scan()
  await see('You’re checked in.')
})

const reply: ListingCheckIn = {
  booking_id: '1',
  access: 'renter',
  team: null,
  listing: 'Mpaka Five',
  booked_by: 'Asha',
  checked_in_count: 2,
  visit: null,
}
test.each<[Partial<ListingCheckIn>, string]>([
  [{}, 'You’re checked in at Mpaka Five.'],
  [
    { visit: { used: 3, total: null, left: null } },
    'You’re checked in at Mpaka Five. Membership visit recorded — see you tomorrow.',
  ],
  [{ team: 'Mpaka FC' }, 'You’re checked in at Mpaka Five. Teammates can scan this QR too.'],
  [
    { access: 'team_member', team: 'Mpaka FC' },
    'Mpaka FC at Mpaka Five — booked by Asha. 2 checked in so far.',
  ],
  [
    { access: 'team_member', booked_by: null },
    'Your team at Mpaka Five — booked by your captain. 2 checked in so far.',
  ],
])('%j is told as “%s”', (changes, text) => {
  expect(admittedText({ ...reply, ...changes })).toBe(text)
})
