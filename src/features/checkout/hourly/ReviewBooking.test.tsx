import { router } from 'expo-router'
import { Text } from 'react-native'

import { eatSlot } from '@/core/format/dates'
import { useNow } from '@/core/ui/useNow'
import { useBookingDrafts } from '@/entities/booking/drafts'
import { kes, MINUTE_MS, SLOT_HOLD_MS, type PriceRule } from '@/rules'
import { addBooking } from '@sandbox/bookings/hold'
import { priceBooking, wantedFrom } from '@sandbox/bookings/kinds/hours'
import { changeRate } from '@sandbox/companies/rates'
import { companyId } from '@sandbox/companies/seed'
import { listingId } from '@sandbox/listings/place'
import type { StoredListing } from '@sandbox/listings/records'
import { AWKWARD } from '@sandbox/listings/seed'
import { answerRequest } from '@sandbox/payments/requests'
import { personId, type Role } from '@sandbox/people/seed'
import { appWith, askedOfCompanies, openToTeens } from '@sandbox/testClient'
import {
  act,
  createSandbox,
  cutAnswers,
  cutDuring,
  fireEvent,
  loseAnswers,
  loseConnection,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { button, pass, press, see, standIn } from '@test/person'

import { ListingDetail } from '../../discovery/listing/ListingDetail'
import { ReviewBooking } from './ReviewBooking'

const PITCH = listingId('mpaka-five')

function Drafts() {
  const drafts = useBookingDrafts(useNow())
  return drafts.map(({ key, params }) => <Text key={key}>{JSON.stringify(params)}</Text>)
}

const routes = {
  'book/[listingId]': ReviewBooking,
  'pay/[bookingId]': standIn('Pay'),
  'booking/[id]': standIn('Booking'),
  'company/[id]': standIn('Company'),
  'listing/[id]': standIn('Listing'),
  kyc: standIn('Check'),
  index: Drafts,
}

type Review = {
  as?: Role
  place?: string
  /** Counted from today. */
  day?: number
  sandbox?: ReturnType<typeof createSandbox>
}

/** From two to three, tomorrow unless told otherwise. */
async function review({ as = 'renter', place = PITCH, day = 1, sandbox }: Review) {
  const [start, end] = [eatSlot(day, 14), eatSlot(day, 15)].map((at) => at.toISOString())
  const address = `/book/${place}?start=${start}&end=${end}&title=A%20palace`
  const app = await openApp(address, { routes, as, sandbox })
  const theirs = () =>
    [...app.sandbox.world.bookings.values()].filter(
      ({ renterId, listingId: at, startDatetime }): boolean =>
        renterId === personId(as) && at === place && startDatetime === start,
    )
  return { ...app, theirs }
}

/** "+ KES 1,150" is 115000. */
const centsIn = (text: string) =>
  Number(text.replace(/[^\d]/g, '')) * 100 * (text.startsWith('−') ? -1 : 1)

test('whatever a link says, the review names the place that is paid for, or nobody pays', async () => {
  const sandbox = createSandbox()
  let isDown = true
  const fetch = (request: Request) =>
    isDown && request.url.endsWith(`/listings/${PITCH}`)
      ? Response.json({}, { status: 500 })
      : sandbox.fetch(request)
  await review({ sandbox: { ...sandbox, fetch } })
  const again = await button('Try again')
  expect(await button(/^Confirm/)).toBeDisabled()
  isDown = false
  fireEvent.press(again)
  await see(sandbox.world.listings.get(PITCH)!.title)
  expect(await button(/^Confirm & pay KES/)).toBeEnabled()
  expect(screen.queryByText('A palace')).toBeNull()
})

test('a renter holds the time once, at the price on the button, and goes on to pay', async () => {
  const { theirs } = await review({})
  const confirm = await button(/^Confirm & pay KES/)
  const price = centsIn(screen.getByText(/^Confirm & pay KES/).props.children)
  await press(/^Confirm & pay KES/)
  fireEvent.press(confirm)

  await see('Pay mpesa')
  expect(theirs()).toMatchObject([{ status: 'pending_payment', totalCharged: price }])
})

test('the lines of the price add up, with an offer among them', async () => {
  await review({ place: listingId('kirichwa-tennis') })
  await see(/First visit offer: −KES/)
  await press(/How this is calculated/)
  const amounts = screen
    .getAllByText(/^([+−] )?KES [\d,]+$/)
    .map(({ props }) => centsIn(props.children))
  const [price, ...lines] = amounts
  expect(lines.pop()).toBe(price)
  expect(lines.reduce((sum, cents) => sum + cents, 0)).toBe(price)
})

const ALWAYS_CHEAPER: PriceRule = {
  kind: 'weekly',
  days: [0, 1, 2, 3, 4, 5, 6],
  from: 0,
  to: 24 * 60,
  adjustBps: -1500,
}

test.each([
  ['an offer', (): void => {}, /First visit offer: −KES/],
  [
    'cheaper hours',
    (place: StoredListing) => {
      place.inside.offers = []
      place.priceRules = [ALWAYS_CHEAPER]
    },
    /^PAY WITH/,
  ],
])('a company’s people are shown what their rate adds to %s', async (_, change, first) => {
  const sandbox = createSandbox()
  const { world } = sandbox
  const freight = world.companies.get(companyId('freight'))!
  const rate = { company_ref: freight.ref, discount_bps: 2000, listing_ids: [] }
  changeRate(world, world.people.get(personId('owner'))!, rate)
  const place = listingId('kirichwa-tennis')
  change(world.listings.get(place)!)
  await review({ sandbox, place, as: 'booker' })
  await see(first)
  await press(/Mwamba Freight$/)
  await see(/^🏷️ Mwamba Freight rate: 5% off the rental/)
})

test('a time that somebody else was faster to book leads back to the place', async () => {
  const sandbox = createSandbox()
  sandbox.world.controls.someoneIsFaster = true
  const { theirs } = await review({ sandbox })
  await press(/^Confirm & pay KES/)
  await see(/Someone has just booked that time/)
  expect(theirs()).toHaveLength(0)
  await press('Choose another time')
  await see('Listing')
})

test('a place that has closed that day in the meantime doesn’t offer its hours again', async () => {
  const sandbox = createSandbox()
  await openApp(`/listing/${PITCH}`, {
    routes: { ...routes, 'listing/[id]': ListingDetail },
    sandbox,
    as: 'renter',
  })
  await press('Tomorrow')
  await press('14:00')
  const closed = { 0: null, 1: null, 2: null, 3: null, 4: null, 5: null, 6: null }
  sandbox.world.listings.get(PITCH)!.openingHours = closed
  await press('Book now →')
  await press('Choose another time')
  await screen.findByRole('button', { name: 'Book now →' })
  expect(screen.queryByRole('button', { name: '14:00' })).toBeNull()
})

test('a time that sponsors have paid into is theirs still, and leads on to the rest', async () => {
  const { sandbox, theirs } = await review({})
  await press(/^Confirm & pay KES/)
  await see('Pay mpesa')
  const [held] = theirs()
  const sponsor = {
    at: 0,
    by: 'mpesa',
    payerId: null,
    amountCents: kes(500),
    reference: '',
  } as const
  held!.inside.payments.push(sponsor)
  held!.sponsorPaidCents = kes(500)
  screen.unmount()

  await review({ sandbox })
  await see('⏳ You’ve asked for this time already')
  expect(screen.queryByText(/Someone has just booked/)).toBeNull()
  expect(theirs()).toEqual([held])
})

test('whoever owes overtime is told so, and holds nothing', async () => {
  const { theirs } = await review({ as: 'latecomer' })
  await press(/^Confirm & pay KES/)
  await see(/You have unpaid overtime/)
  expect(theirs()).toHaveLength(0)
})

test('a lost connection keeps what was chosen', async () => {
  const { sandbox } = await review({})
  await press(/Card/)
  loseConnection()
  await press(/^Confirm & pay KES [\d,]+ by card/)
  await see(/No connection/)
  useSandbox(sandbox)
  await press(/^Confirm & pay KES [\d,]+ by card/)
  await see('Pay card')
})

test('an answer that comes late closes no screen that was opened meanwhile', async () => {
  const { theirs } = await review({})
  await button(/^Confirm & pay KES/)
  const { fetch } = globalThis
  let letThrough = () => {}
  const late = new Promise<void>((resolve) => (letThrough = resolve))
  globalThis.fetch = (...request) => late.then(() => fetch(...request))
  await press(/^Confirm & pay KES/)
  act(() => router.push('/listing/1'))
  letThrough()
  await waitFor(() => expect(theirs().length).toBe(1))
  await pass(1000)
  await see('Listing')
  act(() => router.back())
  await see('Pay mpesa')
})

test('an answer that is cut off can be had again', async () => {
  const { sandbox, theirs } = await review({})
  await button(/^Confirm & pay KES/)
  const { fetch } = globalThis
  globalThis.fetch = async (...request) =>
    new Response((await (await fetch(...request)).text()).slice(0, 40))
  await press(/^Confirm & pay KES/)
  await see(/No connection/)
  useSandbox(sandbox)
  await press(/^Confirm & pay KES/)
  await see('Pay mpesa')
  expect(theirs().length).toBe(1)
})

test('without a price there is nothing to confirm, until it can be loaded', async () => {
  const { sandbox } = await review({})
  loseAnswers(/bookings\/quote$/)
  // A failed request is tried once more before anybody is told.
  const tryAgain = await screen.findByRole('button', { name: 'Try again' }, { timeout: 3000 })
  expect(await button('Confirm & pay')).toBeDisabled()
  useSandbox(sandbox)
  fireEvent.press(tryAgain)
  expect(await button(/^Confirm & pay KES/)).toBeEnabled()
})

test('whoever paid for the same time meanwhile is told before they pay again', async () => {
  const sandbox = createSandbox()
  const { world } = sandbox
  world.listings.get(PITCH)!.capacity = 2
  await review({ sandbox })
  await button(/^Confirm & pay KES/)
  // From another phone, or by a prompt that was still open there.
  const renter = world.people.get(personId('renter'))!
  const time = { start: eatSlot(1, 14), end: eatSlot(1, 15), spots: 1 }
  const wanted = wantedFrom(world, renter, { listingId: PITCH, ...time })
  addBooking(sandbox, renter, priceBooking(world, renter, wanted)).status = 'confirmed'

  await press(/^Confirm & pay KES/)
  await see(/already booked this time: it’s under Bookings/)
  await see('✅ You’ve already booked this time')
  await press(/^Confirm & pay KES/)
  await see('Pay mpesa')
})

test('a price that rose in the meantime is shown before anything is paid', async () => {
  const { sandbox, theirs } = await review({})
  await button(/^Confirm & pay KES/)
  sandbox.world.listings.get(PITCH)!.pricePerHour = kes(4000)
  await press(/^Confirm & pay KES/)
  await see(/The price has gone up/)
  const [booking] = theirs()
  expect(centsIn(screen.getByText(/^Confirm & pay KES/).props.children)).toBe(booking?.totalCharged)
  await press(/^Confirm & pay KES/)
  await see('Pay mpesa')
  expect(theirs().length).toBe(1)
})

describe('a company', () => {
  test('over its limit is asked first; until then the same hold serves any way to pay', async () => {
    const { sandbox, theirs } = await review({ as: 'booker' })
    await press('🏢 Mwamba Freight')
    await press(/^Book & charge Mwamba Freight KES/)
    await see(/more than your company lets you spend/)
    await press('Not now')
    expect(askedOfCompanies(sandbox.world)).toEqual([])

    await press(/^Book & charge Mwamba Freight KES/)
    await press('Send for approval')
    await see('Company')
    expect(screen.getByText('Sent for approval')).toBeOnTheScreen()
    await press('OK')
    expect(theirs().length).toBe(1)
    expect(askedOfCompanies(sandbox.world)).toMatchObject([{ status: 'waiting' }])

    screen.unmount()
    await review({ as: 'booker', sandbox })
    await see('⏳ You’ve asked for this time already')
  })

  test('isn’t said to have paid when its wish for an approval was cut off', async () => {
    const { theirs } = await review({ as: 'booker' })
    await press('🏢 Mwamba Freight')
    await press(/^Book & charge Mwamba Freight KES/)
    await button('Send for approval')
    cutAnswers(/pay-company$/)
    await press('Send for approval')
    await see('Booking')
    expect(theirs()).toMatchObject([{ status: 'pending_payment' }])
  })

  test('that has declined meanwhile can be asked again', async () => {
    const { sandbox, theirs } = await review({ as: 'booker' })
    const fetch = async (request: Request) => {
      const answer = await sandbox.fetch(request)
      const [asked] = askedOfCompanies(sandbox.world)
      if (asked?.status !== 'waiting') return answer
      answerRequest(sandbox, asked, 'declined')
      throw new TypeError('Network request failed')
    }
    useSandbox({ ...sandbox, fetch })
    await press('🏢 Mwamba Freight')
    await press(/^Book & charge Mwamba Freight KES/)
    await press('Send for approval')
    await see(/No connection/)
    useSandbox(sandbox)
    await press(/^Book & charge Mwamba Freight KES/)
    await press('Send for approval')
    await see('Sent for approval')
    await press('OK')
    expect(theirs().map(({ status }) => status)).toEqual(['payment_failed', 'pending_payment'])
  })

  test('pays once: after a lost answer the server is asked before anything else is booked', async () => {
    const sandbox = createSandbox()
    // A second court is free at the same time.
    sandbox.world.listings.get(PITCH)!.capacity = 2
    const company = sandbox.world.companies.get(companyId('freight'))!
    company.feeBackBps = 0
    const before = company.walletCents
    const { theirs } = await review({ as: 'approver', sandbox })
    await press('🏢 Mwamba Freight')

    cutDuring(/pay-company$/)
    await press(/^Book & charge/)
    await see(/No connection/)
    await pass(SLOT_HOLD_MS + MINUTE_MS)
    const again = await button(/^Book & charge/)
    useSandbox(sandbox)
    fireEvent.press(again)

    await see('Booking just paid')
    expect(theirs()).toMatchObject([{ status: 'confirmed' }])
    expect(before - company.walletCents).toBe(theirs()[0]?.totalCharged)
  })

  test('pays anew once the first booking, of which no answer told, was cancelled', async () => {
    const { sandbox, theirs } = await review({ as: 'approver' })
    await press('🏢 Mwamba Freight')
    cutDuring(/pay-company$/)
    await press(/^Book & charge/)
    await see(/No connection/)
    const app = appWith(sandbox, sandbox.world.people.get(personId('approver'))!)
    await app('POST', `/bookings/${theirs()[0]?.id}/cancel`, {})
    useSandbox(sandbox)
    await press(/^Book & charge/)
    await see('Booking just paid')
    expect(theirs().map(({ status }) => status)).toEqual(['cancelled_renter', 'confirmed'])
  })

  test('pays up to the wellness allowance, and the person the rest by M-Pesa', async () => {
    const { sandbox, theirs } = await review({ as: 'booker' })
    await press('🏢 Jacaranda Studio')
    expect(await button(/^Send for approval · KES/)).toBeDisabled()
    await press('Sales')
    await press(/^Send for approval · KES/)
    await see('Over your allowance')
    await press(/^Pay KES [\d,]+ by M-Pesa/)
    await see('Booking')
    expect(screen.getByText('Check your phone')).toBeOnTheScreen()
    await press('OK')
    const allowanceCents = kes(2000)
    expect(sandbox.world.prompts.at(-1)?.amountCents).toBe(
      theirs()[0]!.totalCharged - allowanceCents,
    )
  })

  test('is told of its own booking by the next review, also where no place is left', async () => {
    const { sandbox, theirs } = await review({ as: 'approver' })
    await press('🏢 Mwamba Freight')
    cutDuring(/pay-company$/)
    await press(/^Book & charge/)
    await see(/No connection/)
    screen.unmount()

    await review({ as: 'approver', sandbox })
    await see('✅ You’ve already booked this time')
    expect(screen.queryByText(/Someone has just booked/)).toBeNull()
    await press('See your booking')
    await see('Booking')
    expect(theirs().length).toBe(1)
  })

  test('books the same hour for some weeks once, also when the answer gets lost', async () => {
    const sandbox = createSandbox()
    // A second court is free, and the first visit is cheaper.
    const place = listingId('kirichwa-tennis')
    sandbox.world.listings.get(place)!.capacity = 2
    await review({ as: 'approver', sandbox, place })
    await press('🏢 Mwamba Freight')
    const once = centsIn((await screen.findByText(/^Book & charge/)).props.children)
    await press('2 weeks')
    const total = centsIn((await screen.findByText(/^Book & charge .* KES/)).props.children)
    expect(total).toBeGreaterThan(2 * once)
    cutDuring(/series$/)
    await press(/^Book & charge/)
    await see(/No connection/)
    const again = await button(/^Book & charge/)
    await pass(1000)
    useSandbox(sandbox)
    fireEvent.press(again)
    await see('Booking just paid')
    const booked = [...sandbox.world.bookings.values()].filter(
      ({ renterId, listingId }) => renterId === personId('approver') && listingId === place,
    )
    expect(booked).toMatchObject([{ status: 'confirmed' }, { status: 'confirmed' }])
    expect(booked.reduce((sum, { totalCharged }) => sum + totalCharged, 0)).toBe(total)
  })
})

test('a teen’s family pays, where ZUVO has checked the place', async () => {
  const sandbox = createSandbox()
  const place = sandbox.world.listings.get(PITCH)!
  place.minorsWelcome = true
  place.inside.papers = []
  await review({ as: 'teen', sandbox })
  await see('Wanjiku Njeri can’t pay here.')
  expect(await button(/^Confirm · Wanjiku/)).toBeDisabled()
  // There is nothing to finish later.
  act(() => router.push('/'))
  await pass(100)
  expect(screen.queryByText(new RegExp(PITCH))).toBeNull()
  screen.unmount()

  openToTeens(place)
  await review({ as: 'teen', sandbox })
  await press(/^Confirm · Wanjiku Njeri pays KES/)
  await see('Pay family')
})

test('a teen whose family couldn’t be asked about can ask again', async () => {
  const sandbox = createSandbox()
  openToTeens(sandbox.world.listings.get(PITCH)!)
  let isDown = true
  const fetch = (request: Request) =>
    isDown && request.url.endsWith(`/listings/${PITCH}`)
      ? Response.json({}, { status: 500 })
      : sandbox.fetch(request)
  await review({ as: 'teen', sandbox: { ...sandbox, fetch } })
  const again = await button('Try again')
  expect(screen.queryByText(/can’t pay/)).toBeNull()
  isDown = false
  fireEvent.press(again)
  await press(/^Confirm · Wanjiku Njeri pays KES/)
  await see('Pay family')
})

test('a car waits for its driver’s licence, and no longer', async () => {
  const { sandbox } = await review({
    as: 'staff',
    place: AWKWARD.needsLicence,
    day: 3,
  })
  await see('Add your driving licence first.')
  expect(await button(/^Confirm & pay KES/)).toBeDisabled()

  await press('Add my licence →')
  await see('Check')
  sandbox.world.people.get(personId('staff'))!.record.licence_status = 'verified'
  act(() => router.back())
  await waitFor(async () => expect(await button(/^Confirm & pay KES/)).toBeEnabled())
})

test('a time that was left is offered again as it was, until it is held', async () => {
  const place = listingId('school-lane-seven')
  const { sandbox, theirs } = await review({ place })
  await button(/^Confirm & pay KES/)
  act(() => router.push('/'))
  const params = JSON.parse((await screen.findByText(new RegExp(place))).props.children)

  act(() => router.push({ pathname: '/book/[listingId]', params }))
  await see(sandbox.world.listings.get(place)!.title)
  await press(/^Confirm & pay KES/)
  await see('Pay mpesa')
  expect(theirs().length).toBe(1)
  act(() => router.push('/'))
  await waitFor(() => expect(screen.queryByText(new RegExp(place))).not.toBeOnTheScreen())
})

test.each(['', '?start=soon&end=later'])(
  'an address that names no time (%s) leads to the place, to choose one',
  async (times) => {
    await openApp(`/book/${PITCH}${times}`, { routes, as: 'renter' })
    await see('Listing')
  },
)

test.each([
  ['was cancelled on another phone', 'cancelled'],
  ['is paid for by now', 'confirmed'],
])('a time whose answer got lost, and which %s, can be booked again', async (_, meanwhile) => {
  const sandbox = createSandbox()
  // A second court is free at the same time.
  sandbox.world.listings.get(PITCH)!.capacity = 2
  const { theirs } = await review({ sandbox })
  loseAnswers(/v1\/bookings$/)
  await press(/^Confirm & pay KES/)
  await see(/No connection/)
  const [first] = theirs()
  const app = appWith(sandbox, sandbox.world.people.get(personId('renter'))!)
  if (meanwhile === 'cancelled') await app('POST', `/bookings/${first!.id}/cancel`, {})
  else first!.status = 'confirmed'
  screen.unmount()
  await review({ sandbox })
  if (meanwhile === 'confirmed') await see('✅ You’ve already booked this time')
  await press(/^Confirm & pay KES/)
  await see('Pay mpesa')
  expect(theirs().map(({ status }) => status)).toEqual([first!.status, 'pending_payment'])
})
