import { getCurrentPositionAsync, requestForegroundPermissionsAsync } from 'expo-location'
import { router, useLocalSearchParams } from 'expo-router'
import { AppState, Linking, Text, type AppStateStatus } from 'react-native'

import type { Booking, BookingStatus } from '@/core/api/records/booking'
import { eatSlot } from '@/core/format/dates'
import { isToldOnScreen } from '@/core/realtime/toldOnScreen'
import { useSavedCache } from '@/core/start/useSavedCache'
import { QrCode } from '@/core/ui/QrCode'
import { forgetCoPay, noteCoPay } from '@/entities/payment/coPay'
import { DAY_MS, eatDateOf, HOUR_MS, kes, MINUTE_MS } from '@/rules'
import { scanQr } from '@sandbox/bookings/checkIn'
import { jump, moveBooking } from '@sandbox/bookings/jumps'
import { seededBookingId } from '@sandbox/bookings/seed'
import { companyId } from '@sandbox/companies/seed'
import { listingId } from '@sandbox/listings/place'
import { answerPrompt } from '@sandbox/payments/payers'
import { personId, type Role } from '@sandbox/people/seed'
import { askForShare } from '@sandbox/teams/shares'
import { appWith } from '@sandbox/testClient'
import { allowLocation } from '@test/location'
import {
  act,
  createSandbox,
  fireEvent,
  loseAnswers,
  loseConnection,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { heard, pass, press, see } from '@test/person'
import { slowDown } from '@test/sandboxConnection'
import { never, sandboxWhere } from '@test/sandboxWhere'

import { BookingDetail } from './BookingDetail'

/** The booking as the app runs it, with what the phone keeps between two starts. */
function Detail() {
  useSavedCache()
  return <BookingDetail />
}

const Place = () => <Text>{`Place ${useLocalSearchParams<{ id: string }>().id}`}</Text>

const routes = {
  'booking/[id]': Detail,
  'listing/[id]': Place,
  index: () => <Text>Home</Text>,
}

type Opened = { as?: Role; sandbox?: ReturnType<typeof createSandbox>; more?: Partial<Booking> }

/** One of Asha's bookings at Brian's places, seen by either of them. */
async function openBooking(status: BookingStatus, { as = 'renter', sandbox, more }: Opened = {}) {
  const server = sandbox ?? createSandbox()
  const booking = server.world.bookings.get(seededBookingId(status))!
  Object.assign(booking, more)
  const { queryClient } = await openApp(`/booking/${booking.id}`, { routes, sandbox: server, as })
  /** All that the screen asked for has been answered. */
  const settled = async () => {
    await screen.findByText(/^Ref: /)
    await pass(1000)
    await waitFor(() => expect(queryClient.isFetching()).toBe(0))
    await pass(1000)
  }
  return { sandbox: server, booking, settled }
}

/** In the order in which the expectations below name them. */
const PARTS = {
  session: '● SESSION ACTIVE',
  safety: '🆘 Safety help',
  outcome: '✓ Session complete',
  review: /^⭐ REVIEW /,
  code: 'Show this at the gate',
  scan: "Scan renter's QR",
  pay: 'Complete payment',
  receipt: /^🧾 RECEIPT /,
  refunds: /^IF YOU CANCEL · /,
  cancel: 'Cancel booking',
} as const
type Part = keyof typeof PARTS

const partsShown = () =>
  (Object.keys(PARTS) as Part[]).filter((part) => screen.queryByText(PARTS[part]))

describe('each side sees what it can do', () => {
  test.each<[BookingStatus, string, { renter: Part[]; owner: Part[] }]>([
    [
      'pending_payment',
      'PENDING PAYMENT',
      { renter: ['pay', 'refunds', 'cancel'], owner: ['cancel'] },
    ],
    ['payment_failed', 'PAYMENT FAILED', { renter: [], owner: [] }],
    [
      'confirmed',
      'CONFIRMED',
      { renter: ['code', 'receipt', 'refunds', 'cancel'], owner: ['scan', 'cancel'] },
    ],
    [
      'active',
      'ACTIVE NOW',
      { renter: ['session', 'safety', 'receipt'], owner: ['session', 'safety'] },
    ],
    [
      'completed',
      'COMPLETED',
      { renter: ['outcome', 'review', 'receipt'], owner: ['outcome', 'review'] },
    ],
    ['cancelled_renter', 'CANCELLED', { renter: ['receipt'], owner: [] }],
    ['cancelled_owner', 'CANCELLED BY OWNER', { renter: ['receipt'], owner: [] }],
    ['disputed', 'DISPUTED', { renter: ['review', 'receipt'], owner: ['review'] }],
    // Longer ago than a review is asked for.
    ['refunded', 'REFUNDED', { renter: ['receipt'], owner: [] }],
  ])('of a booking that is %s, and with whom it is', async (status, badge, expected) => {
    const people = { renter: 'Hosted by Brian Otieno', owner: 'Booked by Asha Wanjiru' }
    for (const as of ['renter', 'owner'] as const) {
      const { settled } = await openBooking(status, { as })
      await settled()
      expect(screen.getByText(badge)).toBeOnTheScreen()
      expect(screen.getByText(people[as])).toBeOnTheScreen()
      expect([as, ...partsShown()]).toEqual([as, ...expected[as]])
      screen.unmount()
    }
  })
})

test.each<[BookingStatus, boolean]>([
  ['confirmed', true],
  ['pending_payment', false],
])(
  'a booking is called confirmed only if it is, whatever a link says: %s',
  async (status, isPaid) => {
    heard()
    await openApp(`/booking/${seededBookingId(status)}?justPaid=1`, { routes, as: 'renter' })
    await screen.findByText(/^Ref: /)
    expect(screen.queryAllByText('✅ Booking confirmed!')).toHaveLength(isPaid ? 1 : 0)
    expect(heard()).toEqual(isPaid ? ['Booking confirmed!'] : [])
  },
)

test('a booking is followed while people see it, and read at once when they come back to it', async () => {
  await openApp(`/booking/${seededBookingId('active')}`, {
    // Without what the phone keeps: the next test may open it as somebody else.
    routes: { ...routes, 'booking/[id]': BookingDetail },
    as: 'renter',
  })
  await screen.findByText(/^Ref: /)
  await pass(1000)
  const asked = jest.spyOn(globalThis, 'fetch')
  const asksIn = async (ms: number) => {
    asked.mockClear()
    await pass(ms)
    return asked.mock.calls.length
  }
  // The booking, and its session.
  expect(await asksIn(30_000)).toBe(4)
  act(() => router.push('/'))
  expect(await asksIn(60_000)).toBe(0)
  act(() => router.back())
  expect(await asksIn(1000)).toBe(2)
})

test('whoever has just paid isn’t told again that it is confirmed, but reminded later', async () => {
  const route = `/booking/${seededBookingId('confirmed')}`
  await openApp(`${route}?justPaid=1`, { routes, as: 'renter' })
  await see('✅ Booking confirmed!')
  expect(isToldOnScreen(route)).toBe(true)
  await pass(MINUTE_MS)
  expect(isToldOnScreen(route)).toBe(false)
})

test('who pays behind another app hears that it went well once they are back', async () => {
  const move = (state: AppStateStatus) => {
    AppState.currentState = state
    for (const [, change] of jest.mocked(AppState.addEventListener).mock.calls) change(state)
  }
  heard()
  move('background')
  await openApp(`/booking/${seededBookingId('confirmed')}?justPaid=1`, { routes, as: 'renter' })
  await screen.findByText(/^Ref: /)
  expect(heard()).toEqual([])
  act(() => move('active'))
  expect(heard()).toEqual(['Booking confirmed!'])
})

test('of those who see a disputed booking, its two sides can write to each other', async () => {
  const chats: Partial<Record<Role, boolean>> = { renter: true, owner: true, staff: false }
  for (const [as, isLetIn] of Object.entries(chats) as [Role, boolean][]) {
    const { sandbox, booking, settled } = await openBooking('disputed', { as })
    await settled()
    expect(screen.queryAllByRole('button', { name: /Message the/ })).toHaveLength(isLetIn ? 1 : 0)
    const app = appWith(sandbox, sandbox.world.people.get(personId(as))!)
    const chat = app('POST', '/chat/threads', { kind: 'booking', id: booking.id })
    expect(await chat.then(Boolean, () => false)).toBe(isLetIn)
    screen.unmount()
  }
})

test('the name of the place opens its page', async () => {
  const { booking } = await openBooking('confirmed')
  fireEvent.press(await screen.findByRole('link', { name: booking.listing!.title }))
  await see(`Place ${booking.listingId}`)
})

test('what somebody has to approve isn’t offered to be paid', async () => {
  const sandbox = createSandbox()
  const { inside } = sandbox.world.bookings.get(seededBookingId('pending_payment'))!
  inside.waitsForAnswer = true
  await openBooking('pending_payment', { sandbox })
  await see('⏳ Waiting for approval')
  expect(partsShown()).toEqual(['refunds', 'cancel'])
})

test('a phone that is hours ahead doesn’t end the time to report something', async () => {
  const sandbox = createSandbox({ now: () => Date.now() - 3 * HOUR_MS })
  const fundsReleaseAt = new Date(sandbox.world.now() + HOUR_MS).toISOString()
  await openBooking('completed', { sandbox, more: { fundsReleaseAt, fundsReleasedAt: null } })
  await see(/^Report an issue · /)
})

test('until it is known who this is, neither side is shown', async () => {
  const sandbox = createSandbox()
  const unknown = {
    ...sandbox,
    fetch: (request: Request) => {
      if (request.url.endsWith('/users/me')) throw new TypeError('Network request failed')
      return sandbox.fetch(request)
    },
  }
  const { settled } = await openBooking('confirmed', { sandbox: unknown })
  await settled()
  expect(partsShown()).toEqual([])

  useSandbox(sandbox)
  await press('Try again')
  await see(PARTS.code)
  expect(screen.queryByText(PARTS.scan)).toBeNull()
})

describe('the code for the gate', () => {
  const codeShown = () => screen.UNSAFE_getByType(QrCode).props.value as string

  /** Opens the booking once, so that the phone has its key, and leaves the app. */
  async function openedBefore() {
    const { sandbox, booking } = await openBooking('confirmed')
    await see(PARTS.code)
    await pass(3000)
    screen.unmount()
    const owner = sandbox.world.people.get(personId('owner'))!
    return { sandbox, booking, scan: (text: string) => scanQr(sandbox, owner, text) }
  }

  test('opens it after a restart without a connection, also minutes later', async () => {
    const { sandbox, booking, scan } = await openedBefore()
    jump(sandbox, booking, 'start')

    const unreachable = {
      ...sandbox,
      fetch: () => {
        throw new TypeError('Network request failed')
      },
    }
    await openApp(`/booking/${booking.id}`, { routes, sandbox: unreachable, as: 'renter' })
    await see(/No connection/)
    await see(PARTS.code)
    await pass(5 * MINUTE_MS)
    expect(scan(codeShown()).status).toBe('active')

    useSandbox(sandbox)
    await pass(20_000)
    await see('ACTIVE NOW')
    expect(screen.queryByText(PARTS.code)).toBeNull()
  })

  test('serves nobody else who uses the phone', async () => {
    const { booking } = await openedBefore()
    await openApp('/', { routes, as: 'latecomer' })
    await see('Home')
    loseConnection()
    act(() => router.push(`/booking/${booking.id}`))
    await see(/No connection/)
    // Long enough for any stored key to be found.
    await pass(1000)
    expect(screen.queryByText(PARTS.code)).toBeNull()
  })

  test('is good on a phone whose clock is wrong', async () => {
    const sandbox = createSandbox({ now: () => Date.now() + 10 * MINUTE_MS })
    const { booking } = await openBooking('confirmed', { sandbox })
    await see(PARTS.code)
    await pass(1000)
    jump(sandbox, booking, 'start')
    scanQr(sandbox, sandbox.world.people.get(personId('owner'))!, codeShown())
    expect(booking.status).toBe('active')
  })
})

test('being there lets the renter in, once the phone may say so', async () => {
  const { sandbox, booking } = await openBooking('confirmed')
  await see(PARTS.code)
  jump(sandbox, booking, 'start')

  allowLocation('none')
  await press(/check in with GPS/)
  await see(/Location permission is needed/)
  allowLocation('fine')

  const { latitude, longitude } = sandbox.world.listings.get(booking.listingId)!
  const at = (degreesOff: number) =>
    jest.mocked(getCurrentPositionAsync).mockResolvedValueOnce({
      coords: { latitude: latitude + degreesOff, longitude, accuracy: null },
    } as never)
  at(0.1)
  await press(/check in with GPS/)
  await see(/not close enough/)

  at(0)
  await press(/check in with GPS/)
  await see('ACTIVE NOW')
  expect(screen.queryByText(PARTS.code)).toBeNull()
})

test('whoever tells only roughly where they are is asked for more, and led to the settings', async () => {
  const { sandbox, booking } = await openBooking('confirmed')
  await see(PARTS.code)
  jump(sandbox, booking, 'start')
  const { latitude, longitude } = sandbox.world.listings.get(booking.listingId)!
  const coords = { latitude, longitude, accuracy: 10 }
  jest.mocked(getCurrentPositionAsync).mockResolvedValue({ coords } as never)
  const openSettings = jest.spyOn(Linking, 'openSettings').mockResolvedValue()

  allowLocation('coarse')
  jest.mocked(requestForegroundPermissionsAsync).mockClear()
  await press(/check in with GPS/)
  await press('Open settings')
  expect(requestForegroundPermissionsAsync).toHaveBeenCalledTimes(1)
  expect(openSettings).toHaveBeenCalledTimes(1)
  await see(/This needs your precise location/)
  expect(booking.status).toBe('confirmed')

  allowLocation('fine')
  await press(/check in with GPS/)
  await see('ACTIVE NOW')
})

describe('cancelling', () => {
  const centsIn = (text: string) => Number(/KES\s([\d,]+)/.exec(text)?.[1]?.replace(/,/g, '')) * 100

  /** Opens the question and gives the refund it promises. */
  async function promised() {
    await press('Cancel booking')
    const terms = await screen.findByText(/You get KES|full refund of KES/)
    return { terms: terms.props.children as string, cents: centsIn(terms.props.children) }
  }

  test.each([
    ['in the free period', 72, '100% of the rental'],
    ['later', 30, '70% of the rental'],
    ['too late', 12, '0% of the rental'],
  ])('%s gives back what was promised', async (_, hoursAhead, share) => {
    const { sandbox, booking } = await openBooking('confirmed', {
      more: { cancellationPolicy: 'standard' },
    })
    moveBooking(
      sandbox,
      booking,
      Date.now() + hoursAhead * HOUR_MS - Date.parse(booking.startDatetime),
    )
    const wallet = () =>
      sandbox.world.people.get(personId('renter'))!.record.wallet_balance_cents ?? 0
    const before = wallet()

    const { terms, cents } = await promised()
    expect(terms).toContain(share)
    expect(terms.includes('ZUVO Score')).toBe(hoursAhead < 24)
    const buttons = screen.getAllByRole('button', { name: 'Cancel booking' })
    fireEvent.press(buttons.at(-1)!)
    await see('CANCELLED')
    expect(wallet() - before).toBe(cents)
    expect(partsShown()).not.toContain('cancel')
  })

  test('asks again once the line for the refund has passed, and then tells what came of it', async () => {
    const { sandbox, booking } = await openBooking('confirmed', {
      more: { cancellationPolicy: 'standard' },
    })
    const { world } = sandbox
    const startsIn = (ms: number) =>
      moveBooking(sandbox, booking, world.now() + ms - Date.parse(booking.startDatetime))
    startsIn(24 * HOUR_MS + MINUTE_MS)
    const sure = () =>
      act(async () =>
        fireEvent.press(screen.getAllByRole('button', { name: 'Cancel booking' }).at(-1)!),
      )
    expect((await promised()).cents).toBeGreaterThan(0)
    startsIn(24 * HOUR_MS - MINUTE_MS)
    await sure()
    await see(/^This has changed since you were asked\.\s+You get KES .*\(0% of the rental/)
    expect(booking.status).toBe('confirmed')
    await sure()
    await see('CANCELLED')
    expect(booking.depositAmount).toBe(0)
    await see('Booking cancelled.')
  })

  test('by the owner gives back everything, and can be thought better of', async () => {
    const { booking, settled } = await openBooking('confirmed', { as: 'owner' })
    expect((await promised()).cents).toBe(booking.totalCharged)
    await press('Keep booking')
    await settled()
    expect(booking.status).toBe('confirmed')
  })

  test('names whoever paid, and gives it back to them', async () => {
    const sandbox = createSandbox()
    const booking = sandbox.world.bookings.get(seededBookingId('confirmed'))!
    const { inside, totalCharged } = booking
    // Early enough for all of it, at any time of the day.
    moveBooking(sandbox, booking, 2 * DAY_MS)
    const company = sandbox.world.companies.get(companyId('freight'))!
    const before = company.walletCents
    inside.payments = [
      {
        at: Date.now(),
        by: 'company',
        companyId: company.id,
        payerId: personId('renter'),
        amountCents: totalCharged,
        reference: company.name,
      },
    ]
    await openBooking('confirmed', { sandbox, more: { cancellationPolicy: 'flexible' } })
    await see(/Refunds go to Mwamba Freight\.$/)
    await press('Cancel booking')
    await see(/^KES [\d,]+ goes back to Mwamba Freight \(100% of the rental\)/)
    fireEvent.press(screen.getAllByRole('button', { name: 'Cancel booking' }).at(-1)!)
    await see('CANCELLED')
    expect(company.walletCents).toBeGreaterThan(before)
  })

  test('a pitch that players from outside have paid for tells that they get their money back', async () => {
    const sandbox = createSandbox()
    const booking = sandbox.world.bookings.get(seededBookingId('confirmed'))!
    moveBooking(sandbox, booking, 2 * DAY_MS)
    const [player, payeeId] = [personId('returning'), booking.renterId]
    askForShare(sandbox, booking, {
      of: 'guest',
      name: 'Grace Moraa',
      personId: player,
      payeeId,
      amount: kes(200),
    })
    answerPrompt(sandbox.world, sandbox.world.prompts.at(-1)!, 'paid')
    await openBooking('confirmed', { sandbox })
    await press('Cancel booking')
    await see(/The KES 200 that players paid you .* goes back to them from your ZUVO wallet\./)
    fireEvent.press(screen.getAllByRole('button', { name: 'Cancel booking' }).at(-1)!)
    await see(/^Booking cancelled\. .* The players get their KES 200 back\./)
  })

  test('without a connection changes nothing, and says so', async () => {
    const { settled } = await openBooking('confirmed')
    await settled()
    loseConnection()
    await press('Cancel booking')
    await see(/No connection/)
    expect(partsShown()).toContain('cancel')
  })

  test('isn’t asked about once the renter has gone on', async () => {
    const { settled } = await openBooking('confirmed')
    await settled()
    slowDown(/cancellation$/, 3_000)
    await press('Cancel booking')
    act(() => router.push('/'))
    await see('Home')
    await pass(5_000)
    expect(screen.queryByText('Cancel this booking?')).toBeNull()
  })

  test('tells what comes back also where only the answer got lost', async () => {
    const { sandbox, booking, settled } = await openBooking('confirmed')
    moveBooking(sandbox, booking, 3 * DAY_MS)
    await settled()
    // What an earlier test has announced is gone by then.
    await pass(4_000)
    await promised()
    loseAnswers(/\/cancel$/)
    fireEvent.press(screen.getAllByRole('button', { name: 'Cancel booking' }).at(-1)!)
    await see(/^Booking cancelled\. You get KES .* back to your ZUVO wallet\.$/)
    await see('CANCELLED')
  })

  test('announces no refund where it has failed', async () => {
    const { booking, settled } = await openBooking('confirmed')
    await settled()
    // What an earlier test has announced is gone by then.
    await pass(4_000)
    await promised()
    loseConnection()
    fireEvent.press(screen.getAllByRole('button', { name: 'Cancel booking' }).at(-1)!)
    await see(/No connection/)
    expect(screen.queryByText(/^Booking cancelled/)).toBeNull()
    expect(booking.status).toBe('confirmed')
  })
})

test('a company’s name gets onto the receipt, with a PIN of the right form', async () => {
  const { booking } = await openBooking('confirmed')
  await press(/^Add company details/)
  fireEvent.changeText(screen.getByLabelText('Company name'), ' Tumaini Traders ')
  const pin = screen.getByLabelText('Company KRA PIN')
  fireEvent.changeText(pin, 'x051234567x')
  expect(screen.getByRole('button', { name: 'Save company details' })).toBeDisabled()
  fireEvent.changeText(pin, 'p051234567x')
  slowDown(/\/billing$/, 300)
  await press('Save company details')
  // The form goes once they are saved, with whatever else was typed.
  expect(pin).toBeDisabled()
  await see('For Tumaini Traders · KRA PIN P051234567X')
  expect(booking.billingEmail).toBe('')
})

test('whoever looks at something else finds the company’s details as they have left them', async () => {
  const typeName = async () => {
    await press(/^Add company details/)
    return screen.getByLabelText('Company name')
  }
  const { sandbox } = await openBooking('confirmed')
  fireEvent.changeText(await typeName(), 'Tumaini Traders')
  await pass(100)
  screen.unmount()
  await openBooking('confirmed', { sandbox })
  expect(await typeName()).toHaveDisplayValue('Tumaini Traders')
  await press('Cancel')
  screen.unmount()
  await openBooking('confirmed', { sandbox })
  expect(await typeName()).toHaveDisplayValue('')
})

test.each<[BookingStatus, number]>([
  ['confirmed', 2],
  ['pending_payment', 0],
  ['cancelled_renter', 0],
])('of a pack that is %s, the visits left are told %s times', async (status, times) => {
  const pack = { isMembership: true, packVisits: 10, visitsUsed: 0 }
  const { settled } = await openBooking(status, { more: pack })
  await settled()
  expect(screen.queryAllByText('10 of 10 visits left')).toHaveLength(times)
})

test('a member is let in once a day, until the visits are used up', async () => {
  const now = Date.now()
  const visitAt = (at: number) => ({
    day: eatDateOf(at),
    checkedInAt: new Date(at).toISOString(),
  })
  const { booking } = await openBooking('active', {
    more: {
      isMembership: true,
      packVisits: 3,
      visitsUsed: 2,
      visits: [visitAt(now), visitAt(now - 4 * DAY_MS)],
      endDatetime: new Date(now + 10 * DAY_MS).toISOString(),
    },
  })
  await see('CHECKED IN TODAY')
  expect(partsShown()).not.toContain('code')

  jest.setSystemTime(now + DAY_MS)
  await pass(30_000)
  await see('VALID · 1 VISITS LEFT')
  await see(PARTS.code)

  booking.visits?.unshift(visitAt(now + DAY_MS))
  booking.visitsUsed = 3
  jest.setSystemTime(now + 2 * DAY_MS)
  await pass(30_000)
  await see('VALID · 0 VISITS LEFT')
  expect(partsShown()).not.toContain('code')
})

test('only the card that says who has the money waits for a dispute that doesn’t come', async () => {
  const id = seededBookingId('completed')
  let isHanging = true
  const sandbox = sandboxWhere(`/v1/bookings/${id}/dispute`, () => (isHanging ? never() : null))
  sandbox.world.bookings.get(id)!.inside.depositReturnedAt = new Date().toISOString()
  await openBooking('completed', { sandbox })
  await see(/^Ref: /)
  await pass(1500)
  await see(PARTS.receipt)
  expect(partsShown()).toEqual(['review', 'receipt'])

  // The app gives up on such a request, and asks again.
  isHanging = false
  await pass(30_000)
  await see(PARTS.outcome)
})

test('whoever shares the price with a company reads what became of their part', async () => {
  const sandbox = createSandbox()
  const { world } = sandbox
  world.controls.promptsWait = true
  const app = appWith(sandbox, world.people.get(personId('booker'))!)
  const time = { start: eatSlot(1, 14), end: eatSlot(1, 15) }
  const body = { listing_id: listingId('mpaka-five'), ...time }
  const { id } = await app<Booking>('POST', '/bookings', body)
  const company = { company_id: companyId('studio'), cost_centre: 'Sales' }
  await app('POST', `/bookings/${id}/pay-company`, { ...company, co_pay: true })
  await openApp(`/booking/${id}`, { routes, sandbox, as: 'booker' })
  await see(/^Check your phone — .* to pay KES 750\.$/)
  answerPrompt(world, world.prompts.at(-1)!, 'wrong_pin')
  await pass(3000)
  await see(/Wrong M-Pesa PIN — try again/)
  await see('You pay KES 750, Jacaranda Studio the other KES 2,000.')
  expect(partsShown()).toContain('pay')
})

test('a price that is shared no more isn’t called so, though the server never told', async () => {
  const sandbox = createSandbox()
  sandbox.world.controls.olderServer = true
  const { booking } = await openBooking('pending_payment', { sandbox })
  await see(PARTS.pay)
  const company = { id: 'studio', name: 'Jacaranda Studio' }
  const price = { youPayCents: kes(600), companyPaysCents: kes(1400), company }
  act(() => noteCoPay(booking.id, price))
  await see('You pay KES 600, Jacaranda Studio the other KES 1,400.')
  act(() => forgetCoPay(booking.id))
  expect(screen.queryByText(/Jacaranda Studio/)).toBeNull()
})
