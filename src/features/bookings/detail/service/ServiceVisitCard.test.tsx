import { useQuery } from '@tanstack/react-query'
import { Linking } from 'react-native'

import type { BookingStatus } from '@/core/api/records/booking'
import { bookingQuery } from '@/entities/booking/queries'
import { HOUR_MS, kes } from '@/rules'
import { balanceDueAt } from '@sandbox/bookings/balance'
import { otherBookingId } from '@sandbox/bookings/seedKinds'
import { companyId } from '@sandbox/companies/seed'
import { answerPrompt } from '@sandbox/payments/payers'
import type { Role } from '@sandbox/people/seed'
import { openSandbox } from '@sandbox/testClient'
import { allowLocation } from '@test/location'
import { fireEvent, loseAnswers, openApp, screen, useSandbox } from '@test/openApp'
import { button, pass, press, see } from '@test/person'

import { ServiceVisitCard } from './ServiceVisitCard'

beforeEach(() => void jest.useFakeTimers())
afterEach(() => void jest.useRealTimers())

type Opened = { as?: Role; sandbox?: ReturnType<typeof openSandbox>; status?: BookingStatus }

/** A portrait at Asha's in six days, of which KES 5,950 are still to pay. */
async function openVisit({ as = 'renter', sandbox = openSandbox(Date.now()), status }: Opened) {
  const id = otherBookingId('portrait')
  const booking = sandbox.world.bookings.get(id)!
  if (status) booking.status = status
  function Visit() {
    const { data } = useQuery({ ...bookingQuery(id), refetchInterval: 1000 })
    return data ? <ServiceVisitCard booking={data} isCustomer={as === 'renter'} /> : null
  }
  await openApp('/', { routes: { index: Visit }, sandbox, as })
  await see('🚗 Home visit · Family portrait')
  return { ...sandbox, booking }
}

test('a balance that was paid though the answer got lost is asked for no more', async () => {
  const sandbox = openSandbox(Date.now())
  const { world, booking } = await openVisit({ sandbox })
  await see(/^Balance KES 5,950 — due by/)
  loseAnswers(/pay-balance$/)
  await press('Pay KES 5,950 with M-Pesa')
  await see(/connection/i)
  useSandbox(sandbox)
  answerPrompt(world, world.prompts.at(-1)!, 'paid')
  sandbox.tick()
  expect(booking.balanceDue).toBe(0)
  await pass(15_000)
  await see('Balance paid ✓')
  expect(screen.queryByText(/^Pay KES/)).toBeNull()
  expect(world.prompts.filter(({ amountCents }) => amountCents === kes(5950))).toHaveLength(1)
})

test('a company’s people are asked for a balance only where its wallet can’t pay it', async () => {
  const sandbox = openSandbox(Date.now())
  const booking = sandbox.world.bookings.get(otherBookingId('portrait'))!
  const company = sandbox.world.companies.get(companyId('freight'))!
  Object.assign(booking.inside.payments[0]!, { by: 'company', companyId: company.id })
  await openVisit({ sandbox })
  await see(/^The KES 5,950 balance is taken from Mwamba Freight before .* — no prompt\.$/)
  expect(screen.queryByText(/^Pay KES/)).toBeNull()

  company.walletCents = 0
  sandbox.passUntil(balanceDueAt(booking) - HOUR_MS)
  await pass(15_000)
  await see(/^Mwamba Freight’s wallet doesn’t have enough for it\./)
  await button('Pay KES 5,950 with M-Pesa')
})

test('a provider says why they can’t check in, and does when they can', async () => {
  const { booking, world, passUntil } = await openVisit({ as: 'photographer' })
  await see(/^Balance of KES 5,950 due from the customer by/)
  booking.balanceDue = 0
  passUntil(Date.parse(booking.startDatetime))
  allowLocation('none')
  await press('📍 I’ve arrived')
  await see(/Location permission is needed to check in at the address/)
  allowLocation('fine')
  await press('📍 I’ve arrived')
  await see(/not close enough/)
  booking.inside.service!.customerAt = { address: 'Here', lat: -1.2676, lng: 36.8108 }
  await press('📍 I’ve arrived')
  await pass(1000)
  expect(world.bookings.get(booking.id)?.status).toBe('active')
})

test('work is handed over by a secure link, and pays once the customer has it', async () => {
  const { booking } = await openVisit({ as: 'photographer', status: 'completed' })
  const link = await screen.findByLabelText('Link to the photos / files')
  fireEvent.changeText(link, 'http://example.com/album')
  expect(await button('Mark as delivered')).toBeDisabled()
  fireEvent.changeText(link, ' HTTPS://example.com/album ')
  await press('Mark as delivered')
  await see(/unless the customer confirms sooner or reports a problem\.$/)
  screen.unmount()

  const sandbox = openSandbox(Date.now())
  sandbox.world.bookings.set(booking.id, booking)
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined)
  await openVisit({ sandbox })
  await press('Open the delivery ↗')
  expect(open).toHaveBeenCalledWith('HTTPS://example.com/album')
  await press('All good — confirm delivery')
  await see(/The provider has been paid\.$/)
  expect(booking.fundsReleasedAt).not.toBeNull()
  expect(screen.queryByText(/^All good/)).toBeNull()
})

test('what a photographer has typed waits while they fetch the link, until it is delivered', async () => {
  const sandbox = openSandbox(Date.now())
  await openVisit({ as: 'photographer', sandbox, status: 'completed' })
  fireEvent.changeText(await screen.findByLabelText('Note (optional)'), '42 edited photos')
  screen.unmount()

  const { booking } = await openVisit({ as: 'photographer', sandbox })
  await screen.findByDisplayValue('42 edited photos')
  fireEvent.changeText(screen.getByLabelText(/^Link to/), 'https://example.com/album')
  await press('Mark as delivered')
  await see('42 edited photos')
  expect(booking.inside.service?.delivery?.note).toBe('42 edited photos')
})

test.each<[Role, RegExp]>([
  ['renter', /^Due by .+\. The provider is paid Fri, 22 Jan 14:30 unless you report a problem\.$/],
  ['photographer', /^Deliver by .+\. You’re paid Fri, 22 Jan 14:30, or 72 hours after you deliver/],
])('the %s reads until when the money waits for work where nobody checked in', async (as, text) => {
  const sandbox = openSandbox(Date.now())
  const booking = sandbox.world.bookings.get(otherBookingId('portrait'))!
  booking.fundsReleaseAt = '2027-01-22T11:30:00Z'
  await openVisit({ as, sandbox, status: 'completed' })
  await see(text)
})

test.each<[Role, BookingStatus, string | null, RegExp]>([
  ['renter', 'disputed', null, /^Due by \w+, \d+ \w+\.$/],
  ['photographer', 'disputed', null, /^Deliver by \w+, \d+ \w+\.$/],
  ['renter', 'completed', '2027-01-22T11:30:00Z', /^Due by .+\. The provider has been paid\.$/],
  ['photographer', 'completed', '2027-01-22T11:30:00Z', /^Deliver by .+\. You’ve been paid\.$/],
])(
  'once that is reported or paid, no day is promised: %s, %s',
  async (as, status, paidAt, text) => {
    const sandbox = openSandbox(Date.now())
    const booking = sandbox.world.bookings.get(otherBookingId('portrait'))!
    Object.assign(booking.inside, { endedAt: Date.now(), depositReturnedAt: paidAt })
    Object.assign(booking, { fundsReleaseAt: '2027-01-22T11:30:00Z', fundsReleasedAt: paidAt })
    await openVisit({ as, sandbox, status })
    await see(text)
  },
)

test('a link that is no web page is only read', async () => {
  const sandbox = openSandbox(Date.now())
  const { inside } = sandbox.world.bookings.get(otherBookingId('portrait'))!
  inside.service!.delivery = { at: Date.now(), link: 'intent://pay#Intent;end', note: null }
  await openVisit({ sandbox, status: 'completed' })
  await see('intent://pay#Intent;end')
  expect(screen.queryByText('Open the delivery ↗')).toBeNull()
})
