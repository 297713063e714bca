import { useQuery } from '@tanstack/react-query'

import { eatSlot } from '@/core/format/dates'
import { isToldOnScreen } from '@/core/realtime/toldOnScreen'
import { quoteQuery, timeBody } from '@/entities/booking/queries'
import { kes } from '@/rules'
import { listingId } from '@sandbox/listings/place'
import type { Role } from '@sandbox/people/seed'
import { askedOfCompanies, beforeAllBookings, openToTeens } from '@sandbox/testClient'
import { createSandbox, openApp, screen, waitFor } from '@test/openApp'
import { button, press, see, standIn } from '@test/person'
import { slowDown } from '@test/sandboxConnection'

import { ConfirmBar } from './ConfirmBar'
import { useCompanyPay } from './useCompanyPay'
import { useHold } from './useHold'
import { useReserve } from './useReserve'

const PITCH = listingId('mpaka-five')

/** The least that a review is made of. */
function Review() {
  const [start = '', end = ''] = [14, 15].map((hour) => eatSlot(1, hour).toISOString())
  const time = { listingId: PITCH, start, end, spots: 1 }
  const price = useQuery(quoteQuery(time))
  const cents = price.data?.totalChargedCents
  const payWith = useCompanyPay('sports_pitch', PITCH)
  // The hold compares its booking with `shownCents`, so it gets the same amount as the picker and
  // the button.
  const reserve = useReserve({
    holding: useHold(),
    request: { path: '/bookings', body: timeBody(time) },
    shownCents: cents,
    refreshPrice: price.refetch,
    payWith,
  })
  return (
    <>
      {payWith.picker(cents)}
      <ConfirmBar
        reserve={reserve}
        listingId={PITCH}
        title={(cents && payWith.label(cents)) || 'Confirm & pay'}
        disabled={!cents || !payWith.ready}
        note={payWith.missing}
      />
    </>
  )
}

async function review(as: Role, { isChecked = true } = {}) {
  const sandbox = createSandbox()
  beforeAllBookings(sandbox.world)
  const place = sandbox.world.listings.get(PITCH)!
  openToTeens(place)
  // Has to happen before the app opens, as the screen asks about the place when it mounts.
  if (!isChecked) place.inside.papers = []
  const routes = {
    index: Review,
    'pay/[bookingId]': standIn('Pay'),
    'booking/[id]': standIn('Booking'),
    'company/[id]': standIn('Company'),
  }
  await openApp('/', { routes, sandbox, as })
  return sandbox.world
}

test('what a wellness allowance doesn’t cover is paid by M-Pesa, or approved', async () => {
  const world = await review('booker')
  await press('🏢 Jacaranda Studio')
  // Of KES 2,750 the allowance covers 2,000, which leaves 750 to the person.
  await see('OVER YOUR ALLOWANCE BY KES 750')
  // The label is there already, but the button stays disabled until a cost centre, here Sales, is
  // chosen.
  expect(await button('Book · you pay KES 750 by M-Pesa')).toBeDisabled()
  await press('Sales')
  await press('✋ Send for approval')
  await button('Send for approval · KES 2,750')
  // Back to the co-pay after approval was chosen, so the label has to follow the choice both ways.
  await press('📱 Pay KES 750 by M-Pesa')
  await press('Book · you pay KES 750 by M-Pesa')
  await see('Booking')
  await press('OK')
  // The prompt is for the part above the allowance, not for the whole price.
  expect(world.prompts.at(-1)).toMatchObject({ amountCents: kes(750) })
})

test('only bookers are told that a large amount needs approval', async () => {
  const world = await review('approver')
  await press('🏢 Jacaranda Studio')
  await press('Design')
  expect(screen.queryByLabelText('Note for the approver (optional)')).toBeNull()
  await press(/^Book & charge Jacaranda Studio KES/)
  await see('Booking just paid')
  // The company was charged at once, so no request for approval was left with it.
  expect(askedOfCompanies(world)).toEqual([])
})

test('what a company pays for is told by the next page, not by a push over this one', async () => {
  const world = await review('approver')
  await press('🏢 Mwamba Freight')
  // The booking is held before the company is asked to pay. The slow answer leaves a gap between
  // the two, in which the page must already count as told on screen.
  slowDown(/pay-company$/, 500)
  await press(/^Book & charge Mwamba Freight KES/)
  // A function, since the booking doesn't exist yet at the first look. A Map keeps the order of
  // insertion, so the last key is the newest booking.
  const route = () => `/booking/${[...world.bookings.keys()].at(-1)}`
  await waitFor(() => expect(isToldOnScreen(route())).toBe(true))
  await see('Booking just paid')
})

test('a limit sends the booking for approval, with a word to the approver', async () => {
  const world = await review('booker')
  await press('🏢 Mwamba Freight')
  await see(/^Over your limit: it goes to your company’s admin/)
  await press('Send for approval · KES 2,750')
  await see('Company')
  await press('OK')
  // Exactly one request is expected, and it is still undecided.
  expect(askedOfCompanies(world)).toMatchObject([{ status: 'waiting' }])
})

test('whoever presses M-Pesa after a company pays by M-Pesa', async () => {
  const world = await review('approver')
  await press('🏢 Mwamba Freight')
  // Waits until the button names the company, so that the next press really changes a choice that
  // was made.
  await button(/^Book & charge Mwamba Freight/)
  await press('📱 M-Pesa')
  await press('Confirm & pay')
  await see('Pay mpesa')
  // The booking is held, but nothing is paid yet: that is left to the Pay screen.
  expect([...world.bookings.values()].at(-1)?.inside.payments).toEqual([])
})

test('without a company the Pay screen learns what was chosen', async () => {
  await review('renter')
  await press('💳 Card')
  // The fee of the card comes on top of KES 2,750. The pattern leaves the last two digits open, so
  // it doesn't depend on the exact fee.
  await press(/^Confirm & pay KES 2,8\d\d by card →$/)
  await see('Pay card')
})

test('a teen goes on only where the family can pay', async () => {
  await review('teen')
  await press(/^Confirm · Wanjiku Njeri pays KES/)
  await see('Pay family')
  screen.unmount()

  // The same teen at a place without papers: the payer is still named, but can't be charged there.
  await review('teen', { isChecked: false })
  await see('Wanjiku Njeri can’t pay here.')
  expect(await button(/^Confirm · Wanjiku/)).toBeDisabled()
})
