import { router } from 'expo-router'

import { eatSlot } from '@/core/format/dates'
import { kes } from '@/rules'
import type { Company } from '@sandbox/companies/records'
import { companyId } from '@sandbox/companies/seed'
import { idOf } from '@sandbox/ids'
import { listingId } from '@sandbox/listings/place'
import { personId, type Role } from '@sandbox/people/seed'
import { askedOfCompanies } from '@sandbox/testClient'
import { act, createSandbox, openApp, screen, waitFor } from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

import { ReviewService } from './ReviewService'

const STUDIO = listingId('musyoka-photos')
const routes = {
  index: standIn('Home'),
  'book/service/[listingId]': ReviewService,
  'pay/[bookingId]': standIn('Pay'),
  'booking/[id]': standIn('Booking'),
  'company/[id]': standIn('Company'),
  'listing/[id]': standIn('Listing'),
  kyc: standIn('Check'),
}

const MY_DOOR = { atHome: '1', address: 'Othaya Road, gate 4', lat: '-1.2701', lng: '36.8003' }

type Wanted = {
  as?: Role
  days?: number
  place?: Record<string, string>
  /** Of Mwamba Freight. */
  limits?: Partial<Company>
}

/** A family portrait for KES 8,000 at two in the afternoon. */
async function review({ as = 'renter', days = 7, place = MY_DOOR, limits }: Wanted = {}) {
  const sandbox = createSandbox()
  Object.assign(sandbox.world.companies.get(companyId('freight'))!, limits)
  const params = new URLSearchParams({
    itemId: idOf('item:portrait'),
    start: eatSlot(days, 14).toISOString(),
    title: 'Studio',
    ...place,
  })
  await openApp(`/book/service/${STUDIO}?${params}`, { routes, sandbox, as })
  const newest = () =>
    [...sandbox.world.bookings.values()].filter(({ renterId }) => renterId === personId(as)).at(-1)
  return { world: sandbox.world, newest }
}

test('a visit for next week is held for a deposit, which no card or family pays', async () => {
  const { world, newest } = await review()
  await see(world.listings.get(STUDIO)!.title)
  await see('Travel to you')
  await see('Othaya Road, gate 4')
  expect(screen.queryByText('💳 Card')).toBeNull()
  await press('Confirm & pay KES 2,550 deposit →')
  await see('Pay mpesa')
  expect(newest()).toMatchObject({
    status: 'pending_payment',
    totalCharged: kes(8500),
    balanceDue: kes(5950),
    inside: { service: { customerAt: { address: 'Othaya Road, gate 4', lat: -1.2701 } } },
  })
})

test('an appointment at the shop in two days is paid at once, with whatever pays', async () => {
  await review({ as: 'newcomer', days: 2, place: { atHome: '0' } })
  await see('🏠 At their place')
  expect(screen.queryByText('Deposit now')).toBeNull()
  // The menu speaks of a deposit.
  await see(/^The whole price is due now/)
  await press('💳 Card')
  await press(/^Confirm & pay KES 8,\d\d\d by card →$/)
  await see('Pay card')
})

test('only people with a checked ID have somebody come home', async () => {
  const { world } = await review({ as: 'newcomer' })
  expect(await button(/^Confirm & pay/)).toBeDisabled()
  await press('Verify my ID →')
  await see('Check')
  world.people.get(personId('newcomer'))!.record.kyc_status = 'verified'
  act(() => router.back())
  await waitFor(async () => expect(await button(/^Confirm & pay/)).toBeEnabled())
})

test('a company is asked for the deposit only, and told of the rest', async () => {
  const { newest } = await review({ as: 'approver' })
  await press('🏢 Mwamba Freight')
  await see('The KES 5,950 balance is taken from the company before it’s due — no prompt.')
  await press('Book & charge Mwamba Freight KES 2,550')
  await see('Booking just paid')
  expect(newest()).toMatchObject({ status: 'confirmed', balanceDue: kes(5950) })
})

test('a company that must approve the whole price is asked before it pays the deposit', async () => {
  const { world } = await review({
    as: 'booker',
    place: { atHome: '0' },
    limits: { bookingLimitCents: null, approvalOverCents: kes(5000) },
  })
  await press('🏢 Mwamba Freight')
  expect(screen.queryByText(/^Pay the balance in the app/)).toBeNull()
  await press('Send for approval · KES 2,400')
  await see('Company')
  expect(askedOfCompanies(world)).toMatchObject([{ amountCents: kes(8000) }])
})

test('whoever lives too far away is led back to choose another place', async () => {
  await review({ place: { ...MY_DOOR, lat: '-4.04', lng: '39.67' } })
  await see(/further than this provider travels/)
  await press('Change the appointment')
  await see('Listing')
})
