import { router, useLocalSearchParams } from 'expo-router'
import { Text } from 'react-native'

import type { Listing } from '@/core/api/records/listing'
import type { BookingQuote } from '@/core/api/records/quote'
import { HOUR_MS, kes, MINUTE_MS, formatKes } from '@/rules'
import type { Role } from '@sandbox/people/seed'
import { openSandbox, tuesdayAt } from '@sandbox/testClient'
import { act, fireEvent, openApp, screen } from '@test/openApp'
import { press, see } from '@test/person'

import { ListingDetail } from './ListingDetail'

const Opened = () => <Text>{`Opened ${JSON.stringify(useLocalSearchParams())}`}</Text>
const routes = {
  'listing/[id]': ListingDetail,
  'book/[listingId]': Opened,
  'book/day-pass/[listingId]': Opened,
  'enquiry/new': Opened,
  'pay/[bookingId]': Opened,
  'owner/manage/[id]': Opened,
}

const button = (name: string | RegExp) => screen.getByRole('button', { name })
const opened = async (): Promise<unknown> => {
  const { children } = (await screen.findByText(/^Opened/)).props
  return JSON.parse(children.slice('Opened '.length))
}

beforeEach(() => void jest.useFakeTimers({ now: tuesdayAt('12:00') }))
afterEach(() => void jest.useRealTimers())

type Circumstances = {
  as?: Role
  noBookedTimes?: boolean
  /** When the hour begins that they haven't paid for yet. */
  holds?: string
}

/** Opens a place like the pitch on Mpaka Road but for what is given. */
async function openPlace(
  differences: Partial<Listing>,
  { as = 'renter', noBookedTimes = false, holds }: Circumstances = {},
) {
  const sandbox = openSandbox(tuesdayAt('12:00'))
  const id = sandbox.addPlace('place', differences)
  if (holds) {
    const start = tuesdayAt(holds)
    const [from, to] = [start, start + HOUR_MS].map((at) => new Date(at).toISOString())
    await sandbox.appOf(as)('POST', '/bookings', { listing_id: id, start: from, end: to })
  }
  const answer = (request: Request) =>
    noBookedTimes && request.url.includes('/booked')
      ? Promise.reject(new TypeError('Network request failed'))
      : sandbox.fetch(request)
  await openApp(`/listing/${id}`, { routes, sandbox: { ...sandbox, fetch: answer }, as })
  await see('Mpaka Road Five-a-side')
  return { id, sandbox }
}

test('the chosen time goes to the booking as it stands, at the price that was shown', async () => {
  const { id, sandbox } = await openPlace({ category: 'sports_court', capacity: 4 })
  expect(button('Book now →')).toBeDisabled()
  await press('Tomorrow')
  await press('One more')
  await press('18:00')
  await press('3 hrs')

  const wanted = {
    start: new Date(tuesdayAt('18:00', 1)).toISOString(),
    end: new Date(tuesdayAt('21:00', 1)).toISOString(),
  }
  const quote = await sandbox.appOf('renter')<BookingQuote>('POST', '/bookings/quote', {
    listing_id: id,
    spots: 2,
    ...wanted,
  })
  expect(screen.getByText(formatKes(quote.totalChargedCents))).toBeOnTheScreen()
  await press('Book now →')
  expect(await opened()).toMatchObject({ listingId: id, spots: '2', ...wanted })
})

test('a keyboard stops at “Book now”, not at the bar around it, which has no name', async () => {
  await openPlace({})
  await press('18:00')
  const stops = screen.root.findAll(
    ({ type, props }) => typeof type === 'string' && props.focusable && props.tabIndex !== -1,
  )
  expect(stops).toContain(button('Book now →'))
  expect(stops.filter(({ props }) => props.accessible === false)).toHaveLength(0)
})

test('a long stay costs what the page says of a day, also for two bays and from a dearer hour', async () => {
  await openPlace({
    category: 'parking_compound',
    capacity: 4,
    pricePerHour: kes(100),
    pricePerDay: kes(500),
    priceRules: [{ kind: 'weekly', days: [2], from: 8 * 60, to: 10 * 60, adjustBps: 2000 }],
  })
  await press('Tomorrow')
  await press('One more')
  await press('08:00')
  await press('12 hrs')
  const { children } = screen.getByText(/^A day never costs more/).props
  const price = screen.getByText(/^KES [\d,]+$/).props.children
  expect(children).toContain(`than ${price} —`)
})

test('a time that somebody else took meanwhile is full on the way back', async () => {
  const { id, sandbox } = await openPlace({})
  await press('18:00')
  await press('Book now →')
  await opened()
  await sandbox.book('booker', {
    listing_id: id,
    start: new Date(tuesdayAt('18:00')).toISOString(),
    end: new Date(tuesdayAt('19:00')).toISOString(),
  })
  act(() => router.back())
  expect(await screen.findByRole('button', { name: '18:00 · FULL' })).toBeDisabled()
  // It may well be their own booking that took it.
  expect(screen.queryByText(/That time isn’t available/)).toBeNull()
  expect(button('Book now →')).toBeDisabled()
})

test('a day with one bay left isn’t called full to who wants two', async () => {
  const { id, sandbox } = await openPlace({ category: 'parking_compound', capacity: 2 })
  const at = (clock: string) => new Date(tuesdayAt(clock)).toISOString()
  await sandbox.book('booker', { listing_id: id, start: at('12:00'), end: at('23:00') })
  await press('One more')
  await press('18:00')
  await press('Book now →')
  await opened()
  act(() => router.back())
  expect(await screen.findByText(/^No time that day has 2 bays free/)).toBeOnTheScreen()
  await press('One less')
  expect(screen.queryByText(/^No time that day/)).toBeNull()
})

test('whoever holds an hour sees it as theirs, with the way to pay', async () => {
  await openPlace({}, { holds: '18:00' })
  expect(await screen.findByRole('button', { name: '18:00 · YOURS' })).toBeDisabled()
  await press('Pay now')
  expect(await opened()).toHaveProperty('bookingId')
})

test('a start that the clock overtakes can’t be booked any more', async () => {
  await openPlace({ noticeMinutes: 30 })
  await press('13:00')
  expect(button('Book now →')).toBeEnabled()
  act(() => void jest.advanceTimersByTime(31 * MINUTE_MS))
  expect(button('Book now →')).toBeDisabled()
  expect(screen.getByText(/That time isn’t available/)).toBeOnTheScreen()
})

test('without the taken times the picker can still be used', async () => {
  await openPlace({}, { noBookedTimes: true })
  await press('18:00')
  expect(button('Book now →')).toBeEnabled()
})

test('a paused place can be seen, but not booked', async () => {
  await openPlace({ status: 'paused' })
  await press('18:00')
  expect(button('Book now →')).toBeDisabled()
})

test.each<[string, Partial<Listing>, Role, string, object]>([
  ['a venue', { category: 'venue_hall' }, 'renter', 'Send enquiry →', {}],
  [
    'a plane',
    { category: 'aircraft_plane', capacity: 5 },
    'renter',
    'Request a quote →',
    { charter: '1', seats: '5' },
  ],
  [
    'a gym that sells passes only',
    {
      category: 'sports_gym',
      capacity: 30,
      pricePerHour: null,
      pricePerDay: kes(600),
      dayPassPrice: kes(600),
    },
    'renter',
    'Buy a day pass →',
    {},
  ],
  ['one’s own place', {}, 'owner', 'Manage →', {}],
])('%s has no times to choose from', async (_, differences, as, action, params) => {
  await openPlace(differences, { as })
  expect(screen.queryByText('Choose a time')).toBeNull()
  expect(screen.queryByText(/pick a start time/)).toBeNull()
  // The last one is the bar's; a card above may offer the same.
  fireEvent.press(screen.getAllByRole('button', { name: action }).at(-1)!)
  expect(await opened()).toMatchObject(params)
})

test.each<[boolean, number]>([
  [true, 1],
  [false, 0],
])('under-18s book sports places that welcome them: %s', async (minorsWelcome, buttons) => {
  await openPlace({ minorsWelcome }, { as: 'teen' })
  expect(screen.queryAllByRole('button', { name: 'Book now →' })).toHaveLength(buttons)
})
