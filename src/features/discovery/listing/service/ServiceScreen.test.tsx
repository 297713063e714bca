import { router, useLocalSearchParams } from 'expo-router'
import { Text } from 'react-native'

import type { Listing } from '@/core/api/records/listing'
import { dayLabel } from '@/core/format/dates'
import { listingId } from '@sandbox/listings/place'
import type { Role } from '@sandbox/people/seed'
import { dayAfter, openSandbox, tuesdayAt } from '@sandbox/testClient'
import { act, fireEvent, openApp, screen, waitFor } from '@test/openApp'
import { button, press, see } from '@test/person'

import { ListingDetail } from '../ListingDetail'

const STUDIO = listingId('musyoka-photos')
const PORTRAIT = /^Family portrait/

const Opened = () => <Text>{`Opened ${JSON.stringify(useLocalSearchParams())}`}</Text>
const routes = {
  'listing/[id]': ListingDetail,
  'book/service/[listingId]': Opened,
  'owner/services/[id]': Opened,
}

beforeEach(() => void jest.useFakeTimers({ now: tuesdayAt('10:00') }))
afterEach(() => void jest.useRealTimers())

/** A photographer with a studio who also travels, on a Tuesday at ten. */
async function openStudio({
  as = 'renter',
  ...service
}: Partial<NonNullable<Listing['service']>> & { as?: Role } = {}) {
  const sandbox = openSandbox()
  Object.assign(sandbox.world.listings.get(STUDIO)!.service!, service)
  await openApp(`/listing/${STUDIO}`, { routes, sandbox, as })
  await see('Services')
  return sandbox
}

const openedWith = async () =>
  JSON.parse((await screen.findByText(/^Opened/)).props.children.slice('Opened '.length))

test('a home visit needs an address and a pin, and costs the way', async () => {
  await openStudio()
  await see('from KES 600')
  await press(PORTRAIT)
  await press('At my place (+KES 500)')
  await see('KES 8,500')
  await press(dayLabel(dayAfter(3)))
  await press('14:00')
  expect(await button('Book →')).toBeDisabled()
  fireEvent.changeText(screen.getByLabelText('Your address'), ' Gate ')
  await press('📍 Use my current location')
  await see(/drag the pin/)
  expect(await button('Book →')).toBeDisabled()
  fireEvent.changeText(screen.getByLabelText('Your address'), ' Gate 4 ')
  await press('Book →')
  expect(await openedWith()).toMatchObject({
    start: new Date(tuesdayAt('14:00', 3)).toISOString(),
    atHome: '1',
    address: 'Gate 4',
    lat: '-1.2676',
    lng: '36.8108',
  })
})

test('who changes the day or the service picks a time anew', async () => {
  await openStudio()
  await press(PORTRAIT)
  await press('14:00')
  expect(await button('Book →')).toBeEnabled()
  await press(dayLabel(dayAfter(1)))
  await press('14:00')
  await press(/^Passport photos/)
  await button('18:45')
  expect(await button('Book →')).toBeDisabled()
  expect(screen.queryByText(/At my place/)).toBeNull()
  await press('18:45')
  await press('Book →')
  expect(await openedWith()).toMatchObject({ atHome: '0' })
})

test('back from their booking nobody is told to pick a time', async () => {
  const sandbox = await openStudio()
  await press(PORTRAIT)
  fireEvent.press(screen.getByText('Book →'))
  await see('⚠️ Pick a time.')
  await press('14:00')
  await press('Book →')
  const { listingId: listing_id, itemId: item_id, start } = await openedWith()
  await sandbox.appOf('renter')('POST', '/bookings/services', {
    listing_id,
    item_id,
    start,
    at_home: false,
  })
  act(() => router.back())
  await waitFor(() => expect(screen.queryByText('14:00')).toBeNull())
  expect(await button('Book →')).toBeDisabled()
  expect(screen.queryByText(/Pick a time/)).toBeNull()
})

test('nobody is offered a time that is too soon for the way to them', async () => {
  await openStudio()
  await press(PORTRAIT)
  await button('11:00')
  await press('At my place (+KES 500)')
  await button('12:15')
  expect(screen.queryByText('12:00')).toBeNull()
})

test('a service that is left over from visits to homes can’t be booked at the shop', async () => {
  const sandbox = openSandbox()
  const { items } = sandbox.world.listings.get(STUDIO)!.service!
  await openStudio({ atHome: false, items: items.map((item) => ({ ...item, where: 'home' })) })
  await press(PORTRAIT)
  await see(/can’t be booked right now/)
  expect(await button('Book →')).toBeDisabled()
})

test('providers see their page as customers do, but can’t book', async () => {
  await openStudio({ as: 'photographer' })
  await press(PORTRAIT)
  expect(screen.queryByText('When')).toBeNull()
  expect(screen.queryByText('Book →')).toBeNull()
  await press('Manage services →')
  expect(await openedWith()).toMatchObject({ id: STUDIO })
})
