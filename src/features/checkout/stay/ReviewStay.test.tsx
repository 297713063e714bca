import { router } from 'expo-router'

import { eatSlot } from '@/core/format/dates'
import { eatDateOf, kes } from '@/rules'
import { listingId } from '@sandbox/listings/place'
import { personId, type Role } from '@sandbox/people/seed'
import {
  act,
  createSandbox,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

import { ReviewStay } from './ReviewStay'
import { nightGroups } from './StayPrice'

const FLAT = listingId('riverside-flat')
const routes = {
  'book/stay/[listingId]': ReviewStay,
  'pay/[bookingId]': standIn('Pay'),
  'listing/[id]': standIn('Listing'),
  kyc: standIn('Check'),
}

/** From the day after tomorrow, unless another day is asked for. */
async function review({
  as = 'renter',
  from = 2,
  nights = 3,
  sandbox = createSandbox(),
}: {
  as?: Role
  from?: number
  nights?: number
  sandbox?: ReturnType<typeof createSandbox>
} = {}) {
  const [checkIn, checkOut] = [from, from + nights].map((day) => eatDateOf(eatSlot(day, 12)))
  const address = `/book/stay/${FLAT}?checkIn=${checkIn}&checkOut=${checkOut}&guests=3&title=Flat`
  await openApp(address, { routes, sandbox, as })
  const theirs = () =>
    [...sandbox.world.bookings.values()].filter(
      ({ renterId, listingId: at }) => renterId === personId(as) && at === FLAT,
    )
  return { sandbox, theirs }
}

const centsIn = (text: string) =>
  Number(text.replace(/[^\d]/g, '')) * 100 * (text.startsWith('−') ? -1 : 1)

test('whoever agrees to the house rules holds the nights, and goes on to pay', async () => {
  const { sandbox, theirs } = await review()
  await see(sandbox.world.listings.get(FLAT)!.title)
  await see('No parties or events · No pets · No smoking. Shoes off inside.')
  expect(await button(/^Confirm & pay KES/)).toBeDisabled()
  await press('I agree to the house rules')
  await press('✓ I agree to the house rules')
  expect(await button(/^Confirm & pay KES/)).toBeDisabled()
  await press('I agree to the house rules')
  const price = centsIn(screen.getByText(/^Confirm & pay KES/).props.children)
  await press(/^Confirm & pay KES/)
  await see('Pay mpesa')
  expect(theirs()).toMatchObject([
    { status: 'pending_payment', totalCharged: price, guestCount: 3 },
  ])
})

test('the lines of a week’s price add up, and the deposit comes on top', async () => {
  await review({ nights: 7 })
  await press(/How this is calculated/)
  await see('Weekly discount')
  const [price = 0, ...lines] = screen
    .getAllByText(/^([+−] )?KES [\d,]+$/)
    .map(({ props }) => centsIn(props.children))
  const [total, deposit, charged] = lines.splice(-3)
  expect(total).toBe(price)
  expect(lines.reduce((sum, cents) => sum + cents, 0)).toBe(price)
  expect(price + (deposit ?? 0)).toBe(charged)
})

test('a guest who is sent to verify comes back to the booking they were making', async () => {
  const { sandbox } = await review({ as: 'newcomer' })
  await press('I agree to the house rules')
  expect(await button(/^Confirm & pay KES/)).toBeDisabled()
  await press('Verify my ID →')
  await see('Check')
  const { record } = sandbox.world.people.get(personId('newcomer'))!
  record.kyc_status = 'pending'
  act(() => router.back())
  await see('🪪 ID in review')
  await see(/Your ID is still being checked/)
  expect(screen.queryByText(/Verify/)).toBeNull()
  act(() => router.push('/kyc'))
  record.kyc_status = 'verified'
  act(() => router.back())
  await waitFor(async () => expect(await button(/^Confirm & pay KES/)).toBeEnabled())
  expect(screen.queryByText(/ID in review/)).toBeNull()
})

test('a date that is gone, or never could be had, leads back to the dates', async () => {
  const sandbox = createSandbox()
  sandbox.world.controls.someoneIsFaster = true
  await review({ sandbox })
  await press('I agree to the house rules')
  await press(/^Confirm & pay KES/)
  await see(/Someone has just booked/)
  await press('Choose other dates')
  await see('Listing')
  screen.unmount()

  await review({ nights: 1 })
  await see(/This place has a minimum stay/)
  await press('Choose other dates')
  await see('Listing')
  screen.unmount()

  await review({ from: -1 })
  await see(/Those dates can’t be booked, or not any more/)
})

test('rules that couldn’t be loaded can be had again', async () => {
  const sandbox = createSandbox()
  const opened = review({ sandbox })
  loseAnswers(/listings\/[^/]+$/)
  await opened
  const tryAgain = await screen.findByRole('button', { name: 'Try again' }, { timeout: 5000 })
  useSandbox(sandbox)
  fireEvent.press(tryAgain)
  await see('House rules')
})

test('only nights that follow each other at one price share a line', () => {
  const [plain, dear] = [{ cents: kes(5000) }, { cents: kes(6000), label: 'Weekend' }]
  expect(nightGroups([plain, plain, dear, plain])).toEqual([
    { ...plain, label: undefined, count: 2 },
    { ...dear, count: 1 },
    { ...plain, label: undefined, count: 1 },
  ])
})
