import type { Booking } from '@/core/api/records/booking'
import type { CompanyPayment, MyCompany } from '@/core/api/records/company'
import type { BookingQuote } from '@/core/api/records/quote'
import { HOUR_MS, kes } from '@/rules'

import { takenByBlocks } from '../hosting/schedule'
import { dayAfter, openSandbox, time, tuesdayAt } from '../testClient'
import { companyId } from './seed'

async function openBooking(hourlyKes: number) {
  const sandbox = openSandbox()
  const desk = sandbox.addPlace('desk', {
    category: 'workspace_meeting_room',
    pricePerHour: kes(hourlyKes),
  })
  const app = sandbox.appOf('booker')
  const hold = (place = desk) =>
    app<Booking>('POST', '/bookings', time('14:00', '15:00', { place }))
  const { id } = await hold()
  return {
    ...sandbox,
    hold,
    pay: (company: 'freight' | 'studio', options = {}, bookingId = id) =>
      app<CompanyPayment>('POST', `/bookings/${bookingId}/pay-company`, {
        company_id: companyId(company),
        ...(company === 'studio' && { cost_centre: 'Sales' }),
        ...options,
      }),
    booking: (bookingId = id) => app<Booking>('GET', `/bookings/${bookingId}`),
    memberships: () => app<MyCompany[]>('GET', '/companies/mine'),
    walletOf: (company: 'freight' | 'studio') =>
      sandbox.world.companies.get(companyId(company))?.walletCents ?? 0,
  }
}

test('within the limits the company pays at once, and the month’s budget shrinks', async () => {
  const company = await openBooking(800)
  const before = company.walletOf('freight')
  expect(await company.pay('freight')).toEqual({})

  const { status, totalCharged } = await company.booking()
  expect(status).toBe('confirmed')
  expect(company.walletOf('freight')).toBe(before - totalCharged)
  expect((await company.memberships())[0]).toMatchObject({ spentThisMonthCents: totalCharged })

  await company.appOf('owner')('POST', `/bookings/${(await company.booking()).id}/cancel`, {})
  expect(company.walletOf('freight')).toBe(before)
})

test('over the limit it is refused, or waits two hours for an approver who presses the link', async () => {
  const company = await openBooking(2000)
  await expect(company.pay('freight')).rejects.toThrow('OVER_BOOKING_LIMIT')
  const { pendingApproval } = await company.pay('freight', { request_approval: true })
  expect(Date.parse(pendingApproval?.expiresAt ?? '')).toBe(company.world.now() + 2 * HOUR_MS)
  await expect(company.pay('freight')).rejects.toThrow('APPROVAL_ALREADY_SENT')

  company.pass(HOUR_MS)
  expect((await company.booking()).status).toBe('pending_payment')
  const heard: string[] = []
  company.hub.connect('live', company.tokenOf(company.personOf('booker')), (event) =>
    heard.push(event),
  )
  await company.answerLink('approved')
  expect(heard).toContain('live:booking')
  expect((await company.booking()).status).toBe('confirmed')
})

test('a pass for today waits for an approver, too, though the doors have opened', async () => {
  const company = await openBooking(800)
  const place = company.addPlace('club', { category: 'sports_gym', dayPassPrice: kes(2000) })
  const { id } = await company.appOf('booker')<Booking>('POST', '/bookings/day-pass', {
    listing_id: place,
    date: dayAfter(0),
    people: 1,
  })
  await company.pay('freight', { request_approval: true }, id)
  company.pass(HOUR_MS)
  await company.answerLink('approved')
  expect((await company.booking(id)).status).toBe('confirmed')
})

test('declined, the slot is free again', async () => {
  const company = await openBooking(2000)
  // Over the threshold of this company, which asks by itself.
  expect((await company.pay('studio')).pendingApproval).toBeDefined()
  await company.answerLink('declined')
  expect((await company.booking()).status).toBe('payment_failed')
})

test('a wellness plan pays what is left of it, and its owner the rest', async () => {
  const company = await openBooking(2000)
  const { id, totalCharged } = await company.hold(company.addPlace('pitch', {}))
  await expect(company.pay('studio', {}, id)).rejects.toThrow('OVER_WELLNESS_ALLOWANCE')

  const { coPay } = await company.pay('studio', { co_pay: true }, id)
  expect(coPay).toMatchObject({
    youPayCents: totalCharged - kes(2000),
    companyPaysCents: kes(2000),
  })
  expect((await company.booking(id)).status).toBe('pending_payment')
  company.pass(5000)
  expect((await company.booking(id)).status).toBe('confirmed')
  expect((await company.memberships())[1]?.wellness?.kinds[0]).toMatchObject({ leftCents: 0 })
})

test('a series is booked whole or not at all', async () => {
  const company = await openBooking(800)
  const app = company.appOf('approver')
  const series = {
    ...time('16:00', '17:00', { place: company.addPlace('room', { pricePerHour: kes(800) }) }),
    weeks: 4,
    company_id: companyId('freight'),
  }
  const inTwoWeeks = time('16:00', '17:00', { place: series.listing_id, daysLater: 14 })
  const { id } = await company.book('renter', inTwoWeeks)
  const before = company.world.bookings.size
  await expect(app('POST', '/bookings/series', series)).rejects.toThrow('SERIES_WEEKS_TAKEN')
  expect(company.world.bookings.size).toBe(before)

  await company.appOf('renter')('POST', `/bookings/${id}/cancel`, {})
  const { start, end } = inTwoWeeks
  const blocks = `/listings/${series.listing_id}/blocks`
  await company.appOf('owner')('POST', blocks, { start, end })
  await expect(app('POST', '/bookings/series', series)).rejects.toThrow('SERIES_WEEKS_TAKEN')

  const [block] = takenByBlocks(company.world, company.world.listings.get(series.listing_id)!)
  await company.appOf('owner')('DELETE', `${blocks}/${block?.id}`)
  const { bookings } = await app<{ bookings: unknown[] }>('POST', '/bookings/series', series)
  expect(bookings).toHaveLength(4)
})

test('the offer for a first visit counts once in a series, also for the limits', async () => {
  const company = await openBooking(800)
  const app = company.appOf('approver')
  const place = company.addPlace('studio with an offer', {
    pricePerHour: kes(1000),
  })
  await company.appOf('owner')('POST', `/listings/${place}/offers`, {
    kind: 'first_visit',
    percent: 50,
    ends_at: new Date(tuesdayAt('10:00', 14)).toISOString(),
  })
  const before = company.walletOf('freight')
  const quote = await app<BookingQuote>(
    'POST',
    '/bookings/quote',
    time('16:00', '17:00', { place }),
  )
  await app('POST', '/bookings/series', {
    ...time('16:00', '17:00', { place }),
    weeks: 2,
    company_id: companyId('freight'),
  })
  const [first, second] = [...company.world.bookings.values()].slice(-2)
  expect(first?.totalCharged).toBe(quote.totalChargedCents)
  expect(second?.totalCharged).toBeGreaterThan(quote.totalChargedCents)
  expect(before - company.walletOf('freight')).toBe(
    (first?.totalCharged ?? 0) + (second?.totalCharged ?? 0),
  )
})
