import { router, useLocalSearchParams } from 'expo-router'
import { Text } from 'react-native'

import type { Listing } from '@/core/api/records/listing'
import type { StayQuote } from '@/core/api/records/quote'
import { dayLabel } from '@/core/format/dates'
import { DAY_MS, MINUTE_MS, formatKes } from '@/rules'
import { listingId } from '@sandbox/listings/place'
import type { Role } from '@sandbox/people/seed'
import { dayAfter, openSandbox, tuesdayAt } from '@sandbox/testClient'
import { act, fireEvent, openApp, screen, waitFor } from '@test/openApp'
import { button, pass, press, see } from '@test/person'

import { ListingDetail } from '../ListingDetail'

const FLAT = listingId('riverside-flat')

const Opened = () => <Text>{`Opened ${JSON.stringify(useLocalSearchParams())}`}</Text>
const routes = {
  'listing/[id]': ListingDetail,
  'book/stay/[listingId]': Opened,
  'owner/stay/[id]': Opened,
}

beforeEach(() => void jest.useFakeTimers({ now: tuesdayAt('12:00') }))
afterEach(() => void jest.useRealTimers())

/** The flat is let from two nights to 28. Somebody is in it until Wednesday. */
async function openFlat({ as, ...changes }: Partial<Listing> & { as?: Role } = {}) {
  const sandbox = openSandbox(tuesdayAt('12:00'))
  Object.assign(sandbox.world.listings.get(FLAT)!, changes)
  const book = (from: number, to: number, guests = 2) => ({
    listing_id: FLAT,
    check_in: dayAfter(from),
    check_out: dayAfter(to),
    guests,
  })
  const take = (from: number, to: number) =>
    sandbox.book('booker', book(from, to), '/bookings/stays')
  const open = async () => {
    await openApp(`/listing/${FLAT}`, { routes, sandbox, as })
    await see('House rules')
  }
  const priceOf = async (from: number, to: number, guests: number) => {
    const wanted = book(from, to, guests)
    const app = sandbox.appOf('renter')
    const { feesTotalCents } = await app<StayQuote>('POST', '/bookings/stays/quote', wanted)
    return formatKes(feesTotalCents)
  }
  return { sandbox, take, open, priceOf }
}

const day = (days: number) => dayLabel(dayAfter(days))

test('the chosen nights go on to their booking, at the server’s price', async () => {
  const { open, priceOf } = await openFlat({ as: 'renter' })
  await open()
  await waitFor(async () => expect(await button('Today')).toBeDisabled())
  expect(await button('Reserve →')).toBeDisabled()
  expect(await button('Nights: one less')).toBeDisabled()
  await press(day(2))
  await press('Nights: one more')
  await press('Guests: one more')
  await see(`${day(2)} 2 pm → ${day(5)} 10 am`)
  await see(await priceOf(2, 5, 3))
  await press('Reserve →')
  const wanted = { checkIn: dayAfter(2), checkOut: dayAfter(5), guests: '3', listingId: FLAT }
  const { children } = (await screen.findByText(/^Opened/)).props
  expect(JSON.parse(children.slice('Opened '.length))).toMatchObject(wanted)
})

test('a page that was left open asks for another day once the chosen one is over', async () => {
  const { open, sandbox } = await openFlat({ as: 'renter' })
  await open()
  await press(day(2))
  await see(`${day(2)} 2 pm → ${day(4)} 10 am`)
  sandbox.pass(3 * DAY_MS)
  jest.setSystemTime(Date.now() + 3 * DAY_MS)
  await pass(MINUTE_MS)
  expect(screen.queryByText(/ 2 pm → /)).toBeNull()
  expect(await button('Reserve →')).toBeDisabled()
})

test('fewer free nights than the host asks for can’t be reserved, and another day starts anew', async () => {
  const { take, open } = await openFlat({ as: 'renter' })
  await take(4, 6)
  await open()
  await press(day(3))
  await see(/Some of those nights are booked/)
  expect(await button('Reserve →')).toBeDisabled()
  expect(await button('Nights: one more')).toBeDisabled()
  // Its last two free nights: the next guest comes in the afternoon.
  await press(day(2))
  await waitFor(async () => expect(await button('Reserve →')).toBeEnabled())
  expect(await button('Nights: one more')).toBeDisabled()
  expect(screen.queryByText(/Some of those nights/)).toBeNull()
})

test('on the way back nobody is told that the nights they hold themselves are gone', async () => {
  const { sandbox, open } = await openFlat({ as: 'renter' })
  await open()
  fireEvent.press(screen.getByText('Reserve →'))
  await see('⚠️ Pick a check-in date.')
  await press(day(2))
  await waitFor(async () => expect(await button('Reserve →')).toBeEnabled())
  await press('Reserve →')
  await see(/^Opened/)
  await sandbox.appOf('renter')('POST', '/bookings/stays', {
    listing_id: FLAT,
    check_in: dayAfter(2),
    check_out: dayAfter(4),
    guests: 2,
  })
  act(() => router.back())
  await waitFor(async () => expect(await button(day(2))).toBeDisabled())
  expect(screen.queryByText(/Some of those nights|Pick a check-in/)).toBeNull()
  expect(await button('Reserve →')).toBeDisabled()
})

test('nights that are refused for the hour say so, in the host’s terms', async () => {
  const { sandbox, open } = await openFlat({ as: 'renter' })
  sandbox.world.listings.get(FLAT)!.inside.stay!.sameDay = false
  await open()
  await press(day(1))
  await see(/the host takes bookings by 12:00 the day before/)
})

test('a host sees the page as guests do, but can’t reserve', async () => {
  const { open } = await openFlat({ as: 'stayHost' })
  await open()
  expect(screen.queryByText('Reserve →')).toBeNull()
  await press('Manage stay →')
  await see(/^Opened/)
})

test('without an account the dates can be chosen, and a price comes with signing in', async () => {
  const { open } = await openFlat()
  await open()
  await see('Sign in to see the price for your dates.')
  await press(day(2))
  expect(await button('Reserve →')).toBeDisabled()
})
