import { router, useLocalSearchParams } from 'expo-router'
import { Text } from 'react-native'

import type { TeamBooking } from '@/core/api/records/booking'
import { eatSlot } from '@/core/format/dates'
import { saveDraft } from '@/entities/booking/drafts'
import { bookingsQuery } from '@/entities/booking/queries'
import { forgetCoPay, noteCoPay } from '@/entities/payment/coPay'
import { HOUR_MS, MINUTE_MS } from '@/rules'
import { seededBookingId } from '@sandbox/bookings/seed'
import { personId } from '@sandbox/people/seed'
import { act, createSandbox, fireEvent, loseConnection, openApp, screen } from '@test/openApp'
import { pass, see } from '@test/person'
import { slowDown } from '@test/sandboxConnection'
import { never, sandboxWhere } from '@test/sandboxWhere'

import { Bookings } from './Bookings'

/** A screen that only says what it was opened with. */
const Opened = () => <Text>{Object.values(useLocalSearchParams()).join(' ')}</Text>

const routes = {
  bookings: Bookings,
  'booking/[id]': Opened,
  'book/[listingId]': Opened,
  'pay/[bookingId]': Opened,
}

// A Friday.
const NOON = Date.parse('2027-01-01T12:00:00+03:00')
beforeEach(() => jest.useFakeTimers({ now: NOON }))

const press = async (name: string | RegExp, role: 'button' | 'tab' = 'button') =>
  fireEvent.press(await screen.findByRole(role, { name }))

/** The rows as a screen reader tells them: "Rhapta Road Turf, Mon, 28 Dec 09:00 – 10:00, Cancelled". */
const rows = async () => {
  const found = await screen.findAllByRole('button', { name: /^.+, \w+, \d+ \w+ \d\d:\d\d – / })
  return found.map((row) => row.props.accessibilityLabel)
}
/** The filters stand above the rows that say the same of themselves. */
const choose = async (name: string) =>
  fireEvent.press((await screen.findAllByRole('button', { name }))[0]!)
const statuses = async () => (await rows()).map((label) => label.split(', ').at(-1))

test('lists what is ahead by day, and what is over by what became of it', async () => {
  await openApp('/bookings', { routes, as: 'renter' })
  expect(await rows()).toEqual([
    'Wood Avenue Basketball Court, Fri, 1 Jan 11:45 – 12:45, Live now',
    'Mpaka Road Five-a-side, Sat, 2 Jan 16:00 – 17:00, Confirmed',
    'School Lane Desks, Sun, 3 Jan 07:00 – 21:00, Confirmed',
    'Lenana Road Badminton Hall, Sun, 3 Jan 11:00 – 12:00 · KES 950, Pending payment',
    'Stone Cottage under the Figs, Mon, 4 Jan 14:00 – Wed, 6 Jan 10:00, Confirmed',
    'Musyoka Photography, Westlands, Thu, 7 Jan 14:00 – 15:30, Confirmed',
  ])
  await press(/^History/, 'tab')
  expect(await statuses()).toEqual([
    'Completed',
    'Disputed',
    'Payment failed',
    'Cancelled',
    'Cancelled by owner',
    'Refunded',
    'Completed',
    'Completed',
    'Completed',
    'Completed',
  ])
  await see('21 so far · 4 to rate')
  await choose('Disputed')
  expect(await statuses()).toEqual(['Disputed'])
})

test('whoever never came finds that under its own filter, not under “Completed”', async () => {
  const sandbox = createSandbox()
  const missed = sandbox.world.bookings.get(seededBookingId('completed'))!
  Object.assign(missed, { timer: { ...missed.timer, status: 'no_show' } })
  await openApp('/bookings?tab=history', { routes, sandbox, as: 'renter' })
  await choose('No-show')
  expect(await statuses()).toEqual(['No-show'])
  await choose('Completed')
  expect(new Set(await statuses())).toEqual(new Set(['Completed']))
})

test.each([
  { kept: 'all there was', isSaid: true },
  { kept: 'a part of thousands', isSaid: false },
])('with $kept on the phone, “No history yet” is said at once: $isSaid', async ({ isSaid }) => {
  const { queryClient } = await openApp('/', { routes: { ...routes, index: Opened }, as: 'renter' })
  await pass(0)
  queryClient.setQueryData(bookingsQuery.queryKey, [])
  if (!isSaid) await queryClient.invalidateQueries({ ...bookingsQuery, refetchType: 'none' })
  slowDown(/bookings$/, 5000)
  act(() => router.push('/bookings?tab=history'))
  await pass(1000)
  expect(screen.queryAllByText('No history yet')).toHaveLength(Number(isSaid))
  await pass(5000)
  expect(await statuses()).toContain('Completed')
})

test('an owner finds guests under Hosting; for others there is no such tab', async () => {
  await openApp('/bookings?tab=hosting', { routes, as: 'owner' })
  for (const row of await rows()) expect(row).toContain('· Guest booking')
  act(() => router.setParams({ tab: 'history' }))
  expect(await screen.findByRole('tab', { name: /^History/ })).toBeSelected()

  screen.unmount()
  await openApp('/bookings?tab=hosting', { routes, as: 'latecomer' })
  await see('Nothing coming up')
  expect(screen.queryByRole('tab', { name: /^Hosting/ })).toBeNull()
})

test('a team’s booking is listed once, also for whoever made it', async () => {
  const teams: TeamBooking[] = ['confirmed' as const, 'refunded' as const].map((name) => ({
    id: seededBookingId(name),
    status: 'confirmed',
    startDatetime: eatSlot(1, 18).toISOString(),
    endDatetime: eatSlot(1, 19).toISOString(),
    listing: { title: 'Team pitch' },
    team: { name: 'Red Lions' },
    myCheckedInAt: null,
  }))
  const sandbox = sandboxWhere('/v1/bookings/team', () => Response.json(teams))
  // Somebody else’s, that is only the team’s to Asha.
  sandbox.world.bookings.get(seededBookingId('refunded'))!.renterId = personId('booker')
  await openApp('/bookings', { routes, sandbox, as: 'renter' })
  await see('18:00 – 19:00 · Red Lions')
  expect((await statuses()).slice(0, 3)).toEqual(['Live now', 'Confirmed', 'Team'])
})

test('on its day, a booking stands under “Today”, though nobody has looked since', async () => {
  await openApp('/bookings', { routes, as: 'renter' })
  // Its date, which isn't told of today's.
  await see('2')
  jest.setSystemTime(NOON + 12 * HOUR_MS)
  await pass(MINUTE_MS)
  expect(screen.queryByText('2')).toBeNull()
})

test('overtime that is owed leads to the booking it is for', async () => {
  await openApp('/bookings', { routes, as: 'latecomer' })
  await press(/^Overtime to pay · KES 575/)
  await see(seededBookingId('overtime'))
})

test('what is left to pay of a held booking is the person’s own part, also after a restart', async () => {
  const sandbox = createSandbox()
  const held = sandbox.world.bookings.get(seededBookingId('pending_payment'))!
  const company = { id: 'studio', name: 'Jacaranda Studio' }
  const shared = { youPayCents: 20_000, companyPaysCents: 75_000, company }
  const parts: [string, Partial<typeof held>][] = [
    ['KES 200', { coPay: shared }],
    ['KES 650', { coPay: null, walletCreditApplied: 10_000, sponsorPaidCents: 20_000 }],
  ]
  for (const [left, paid] of parts) {
    Object.assign(held, paid)
    await openApp('/bookings', { routes, sandbox, as: 'renter' })
    await see(new RegExp(`^Held for you · .* left · ${left}$`))
    await see(new RegExp(`^\\d.* · ${left}$`))
    screen.unmount()
  }
})

test('on an older server, too, the whole is left to pay once a shared price is given up', async () => {
  const sandbox = createSandbox()
  sandbox.world.controls.olderServer = true
  await openApp('/bookings', { routes, sandbox, as: 'renter' })
  await see(/^Held for you · .* left · KES 950$/)
  const id = seededBookingId('pending_payment')
  const company = { id: 'studio', name: 'Jacaranda Studio' }
  act(() => noteCoPay(id, { youPayCents: 20_000, companyPaysCents: 75_000, company }))
  await see(/^Held for you · .* left · KES 200$/)
  await see(/^\d.* · KES 200$/)
  act(() => forgetCoPay(id))
  await see(/^Held for you · .* left · KES 950$/)
  await see(/^\d.* · KES 950$/)
})

test('a hold that ran out and a time that was only looked at are both picked up again', async () => {
  const sandbox = createSandbox()
  const held = sandbox.world.bookings.get(seededBookingId('pending_payment'))!
  held.holdExpiresAt = new Date(NOON + MINUTE_MS).toISOString()
  saveDraft({
    kind: 'hourly',
    listingId: 'some-pitch',
    title: 'Ngong Road Turf',
    startAt: eatSlot(2, 9).toISOString(),
    totalCents: 120_000,
    params: { listingId: 'some-pitch', spots: '2' },
  })
  await openApp('/bookings', { routes, sandbox, as: 'renter' })
  await see('Held for you · 1 min left · KES 950')
  await see('You picked this but didn’t book · KES 1,200')
  await press('Pay now')
  await see(held.id)
  act(() => router.back())

  await pass(MINUTE_MS)
  await see('Not paid in time — the hold ended')
  await press('Try again')
  await see(new RegExp(`^${held.listingId} ${held.startDatetime} ${held.endDatetime}$`))
  act(() => router.back())

  await press('Continue')
  await see('some-pitch 2')
  act(() => router.back())
  await act(() => press('Dismiss Ngong Road Turf'))
  expect(screen.queryByText('Ngong Road Turf')).toBeNull()
})

test('a membership to be paid is told by its last day, not by an hour', async () => {
  const sandbox = createSandbox()
  const held = sandbox.world.bookings.get(seededBookingId('pending_payment'))!
  const [startDatetime, endDatetime] = ['2027-01-03T00:00:00+03:00', '2027-02-02T00:00:00+03:00']
  Object.assign(held, { isMembership: true, startDatetime, endDatetime })
  await openApp('/bookings', { routes, sandbox, as: 'renter' })
  await see('Membership · until Mon, 1 Feb')
  expect(screen.queryByText(/00:00/)).toBeNull()
})

test('what somebody has to approve waits, and leads to its booking', async () => {
  const sandbox = createSandbox()
  const booking = sandbox.world.bookings.get(seededBookingId('pending_payment'))!
  booking.inside.waitsForAnswer = true
  await openApp('/bookings', { routes, sandbox, as: 'renter' })
  expect(await rows()).toContainEqual(
    expect.stringMatching(/· Waiting for approval, Pending payment$/),
  )
  expect(screen.queryByText(/^Pay( now)?$/)).toBeNull()
  await press(/Waiting for approval/)
  await see(booking.id)
})

test('what is booked is listed, though quotes can’t be asked for', async () => {
  const sandbox = sandboxWhere('/v1/enquiries', () => new Response('{}', { status: 500 }))
  await openApp('/bookings', { routes, sandbox, as: 'renter' })
  await pass(5000)
  expect(await rows()).toHaveLength(6)
})

test.each([
  ['tickets', '/v1/adventures/tickets'],
  ['enquiries', '/v1/enquiries'],
])('people at a gate soon find what is booked, though their %s don’t come', async (_, path) => {
  const sandbox = sandboxWhere(path, never)
  await openApp('/bookings', { routes, sandbox, as: 'renter' })
  await pass(1500)
  expect(await rows()).toHaveLength(6)
})

test('nobody reads that nothing is coming up while their tickets aren’t known', async () => {
  const sandbox = sandboxWhere('/v1/adventures/tickets', never)
  await openApp('/bookings', { routes, sandbox, as: 'latecomer' })
  await pass(1500)
  await screen.findByRole('tab', { name: /^History/ })
  expect(screen.queryByText('Nothing coming up')).toBeNull()
})

test('what couldn’t be loaded is never told as nothing, and what was loaded stays', async () => {
  let failing = true
  const sandbox = sandboxWhere('/v1/bookings', () =>
    failing ? new Response('{}', { status: 500 }) : null,
  )
  const { queryClient } = await openApp('/bookings', { routes, sandbox, as: 'renter' })
  const tryAgain = await screen.findByRole('button', { name: 'Try again' }, { timeout: 5000 })
  expect(screen.queryByText('Nothing coming up')).toBeNull()
  failing = false
  fireEvent.press(tryAgain)
  expect(await rows()).toHaveLength(6)

  loseConnection()
  void queryClient.refetchQueries()
  await pass(5000)
  await see(/No connection/)
  expect(await rows()).toHaveLength(6)
  screen.unmount()

  // Where nothing is ahead, it is told in place of that, and only there.
  const { queryClient: kevins } = await openApp('/bookings', { routes, as: 'latecomer' })
  await see('Nothing coming up')
  loseConnection()
  void kevins.refetchQueries()
  await pass(5000)
  expect(screen.getAllByText(/No connection/)).toHaveLength(1)
})
