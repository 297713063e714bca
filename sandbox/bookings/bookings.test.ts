import type { Booking, BookingQuote } from '@/core/api/records/booking'
import type { PaymentAttempt } from '@/core/api/records/payment'
import { kes, renterTotalCents } from '@/rules'

import { listingId } from '../listings/place'
import { openSandbox, tuesdayAt } from '../testClient'

const PITCH = listingId('mpaka-five')
const slot = (from: string, to: string) => ({
  listing_id: PITCH,
  start: new Date(tuesdayAt(from)).toISOString(),
  end: new Date(tuesdayAt(to)).toISOString(),
})

test('a pitch is priced, held, paid by M-Pesa and confirmed', async () => {
  const sandbox = openSandbox()
  const renter = sandbox.appOf('renter')

  const quote = await renter<BookingQuote>('POST', '/bookings/quote', slot('14:00', '15:00'))
  expect(quote.totalChargedCents).toBe(
    renterTotalCents({
      baseCents: kes(2500),
      loyaltyTier: 'bronze',
      insuranceTier: 'basic',
      band: 'reliable',
    }),
  )

  const { id } = await renter<Booking>('POST', '/bookings', slot('14:00', '15:00'))
  const { attempt_id } = await renter<{ attempt_id: string }>(
    'POST',
    `/payments/bookings/${id}/initiate`,
    {},
  )
  const attempt = () => renter<PaymentAttempt>('GET', `/payments/attempts/${attempt_id}`)
  expect((await attempt()).status).toBe('initiated')

  sandbox.pass(5000)
  expect((await attempt()).status).toBe('succeeded')
  expect(await renter<Booking>('GET', `/bookings/${id}`)).toMatchObject({
    status: 'confirmed',
    totalCharged: quote.totalChargedCents,
  })
})
