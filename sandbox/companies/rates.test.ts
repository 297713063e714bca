import type { Booking } from '@/core/api/records/booking'
import type { CompanyRate } from '@/core/api/records/companyRate'
import { kes, type PriceRule } from '@/rules'

import { listingId } from '../listings/place'
import { dayAfter, openSandbox, PITCH, time, tuesdayAt } from '../testClient'
import { companyId } from './seed'

/** On weekdays, in basis points. */
const cheaper = (adjustBps: number): PriceRule => ({
  kind: 'weekly',
  days: [0, 1, 2, 3, 4],
  from: 0,
  to: 24 * 60,
  adjustBps,
})

test.each([
  ['with the rate alone', {}, 1500, 0.15],
  ['with an offer that takes less', { offer: 10 }, 1500, 0.15],
  ['with an offer that takes more', { offer: 20 }, 1500, 0.2],
  ['in hours that are a little cheaper', { hours: -1000 }, 1500, 0.15],
  ['in hours that are much cheaper', { hours: -2500 }, 1500, 0.25],
])(
  '%s, a company’s people get the larger of the two, off the usual price',
  async (_, { offer = 0, hours = 0 }: { offer?: number; hours?: number }, rate, saved) => {
    const sandbox = openSandbox()
    const { appOf, world } = sandbox
    const rental = kes(800)
    const place = sandbox.addPlace('desk', {
      category: 'workspace_meeting_room',
      pricePerHour: rental,
      priceRules: hours ? [cheaper(hours)] : [],
    })
    if (offer) {
      const ends_at = new Date(tuesdayAt('10:00', 14)).toISOString()
      const terms = { kind: 'first_visit', percent: offer, ends_at }
      await appOf('owner')('POST', `/listings/${place}/offers`, terms)
    }
    const company = world.companies.get(companyId('freight'))!
    const terms = { company_ref: company.ref, discount_bps: rate, listing_ids: [place] }
    await appOf('owner')('POST', '/owner/company-rates', terms)

    company.feeBackBps = 0
    const before = company.walletCents
    const app = appOf('booker')
    const { id } = await app<Booking>('POST', '/bookings', time('14:00', '15:00', { place }))
    await app('POST', `/bookings/${id}/pay-company`, { company_id: company.id })
    const { totalCharged, baseAmount } = await app<Booking>('GET', `/bookings/${id}`)
    const backInWallet = company.walletCents - before + totalCharged
    expect(baseAmount - backInWallet).toBe((1 - saved) * rental)
  },
)

test.each([
  ['weekly discount', 500, 0],
  // 20 % of KES 37,000 and the cleaning, of which the week is KES 3,700 cheaper already.
  ['rate', 2000, kes(3900)],
])('for a week’s stay, they get only the larger: the %s', async (_, discount_bps, more) => {
  const { appOf, world } = openSandbox()
  const freight = world.companies.get(companyId('freight'))!
  Object.assign(freight, { bookingLimitCents: null, monthlyLimitCents: null, feeBackBps: 0 })
  const terms = { company_ref: freight.ref, discount_bps, listing_ids: [] }
  await appOf('stayHost')('POST', '/owner/company-rates', terms)

  const app = appOf('booker')
  const { id } = await app<Booking>('POST', '/bookings/stays', {
    listing_id: listingId('riverside-flat'),
    check_in: dayAfter(6),
    check_out: dayAfter(13),
    guests: 2,
  })
  const before = freight.walletCents
  await app('POST', `/bookings/${id}/pay-company`, { company_id: freight.id })
  const { totalCharged } = await app<Booking>('GET', `/bookings/${id}`)
  expect(freight.walletCents - before + totalCharged).toBe(more)
})

test('a rate is given once, to a company that exists, and can be paused', async () => {
  const { appOf, world } = openSandbox()
  const owner = appOf('owner')
  const studio = world.companies.get(companyId('studio'))!
  const give = (terms: object) =>
    owner<CompanyRate[]>('POST', '/owner/company-rates', {
      company_ref: studio.ref,
      discount_bps: 1000,
      listing_ids: [],
      ...terms,
    })
  const atPitch = () => appOf('booker')('GET', `/companies/${studio.id}/rates/${PITCH}`)

  await expect(give({ company_ref: 'CO-000000' })).rejects.toThrow('COMPANY_PAGE_NOT_FOUND')
  await expect(give({ discount_bps: 5100 })).rejects.toThrow('INVALID_RATE')
  const [first, ...others] = (await give({})).reverse()
  expect(await give({ discount_bps: 2000 })).toHaveLength(1 + others.length)
  expect(await atPitch()).toEqual({ discountBps: 2000 })
  await expect(
    appOf('stayHost')('POST', '/owner/company-rates', { rate_id: first?.id, active: false }),
  ).rejects.toThrow('NOT_FOUND')
  await give({ rate_id: first?.id, active: false })
  expect(await atPitch()).toEqual({ discountBps: 0 })
})
