import type { Adventure } from '@/core/api/records/activity'
import type { Booking } from '@/core/api/records/booking'
import type { CompanyPayment, MyCompany } from '@/core/api/records/company'
import type { CompanyStatement, MyCompanyUse } from '@/core/api/records/companyFigures'
import type { BookingQuote } from '@/core/api/records/quote'
import { companyFeeDiscount, DAY_MS, HOUR_MS, kes, MINUTE_MS } from '@/rules'

import { activityId } from '../activities/named'
import { takenByBlocks } from '../hosting/schedule'
import type { Role } from '../people/seed'
import { beforeAllBookings, dayAfter, openSandbox, time, tuesdayAt } from '../testClient'
import { owedOnAccount } from './credit'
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

  const { status, totalCharged, platformFee } = await company.booking()
  expect(status).toBe('confirmed')
  // A part of ZUVO's fee comes back at once.
  const cost = totalCharged - companyFeeDiscount(platformFee)
  expect(cost).toBeLessThan(totalCharged)
  expect(company.walletOf('freight')).toBe(before - cost)
  expect((await company.memberships())[0]).toMatchObject({ spentThisMonthCents: cost })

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
  await company.answerLink('declined', 'Ours is free at two')
  expect(await company.booking()).toMatchObject({
    status: 'payment_failed',
    waitsForApproval: true,
  })
  const studio = `/companies/${companyId('studio')}`
  const { requests } = await company.appOf('booker')<MyCompanyUse>('GET', `${studio}/me/insights`)
  expect(requests).toMatchObject([{ status: 'declined', decisionNote: 'Ours is free at two' }])
  expect(company.world.sent.at(-1)?.text).toContain('“Ours is free at two”')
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
  company.world.companies.get(companyId('freight'))!.feeBackBps = 0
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

test('what the wallet lacks goes on the invoice where a place takes that, and the owner waits for it', async () => {
  const company = await openBooking(800)
  const freight = company.world.companies.get(companyId('freight'))!
  Object.assign(freight, { walletCents: kes(300), creditLimitCents: kes(20_000), feeBackBps: 0 })
  await expect(company.pay('freight')).rejects.toThrow('COMPANY_WALLET_LOW')
  const { listingId, id, totalCharged } = await company.booking()
  company.world.listings.get(listingId)!.inside.acceptsInvoice = true
  await company.pay('freight')
  expect(freight.walletCents).toBe(0)
  const [invoice] = freight.invoices
  expect(invoice).toMatchObject({ amountCents: totalCharged - kes(300), paidCents: 0 })

  const owner = company.appOf('owner')
  const seen = () => owner<Booking>('GET', `/bookings/${id}`)
  company.pass(9 * DAY_MS)
  expect(await seen()).toMatchObject({
    fundsReleasedAt: null,
    companyInvoice: { awaitingPayment: true },
  })
  // Every top-up pays what is owed first.
  await company.appOf('approver')('POST', `/companies/${freight.id}/topup`, {
    amount_cents: kes(5000),
  })
  company.pass(5000)
  expect(await seen()).toMatchObject({
    fundsReleasedAt: expect.any(String),
    companyInvoice: { awaitingPayment: false },
  })
  expect(freight.walletCents).toBe(kes(5300) - totalCharged)
})

test.each([
  ['as long as nothing of that is paid', 0, 0],
  ['and its wallet gets only what it paid itself', kes(300), 0],
  ['and once that is paid, its wallet gets it', 0, kes(5000)],
])('credit is never cash: what is called off comes off the invoice, %s', async (_, had, topUp) => {
  const company = await openBooking(800)
  const freight = company.world.companies.get(companyId('freight'))!
  Object.assign(freight, { walletCents: had, creditLimitCents: kes(20_000) })
  const { listingId, id, totalCharged, platformFee } = await company.booking()
  company.world.listings.get(listingId)!.inside.acceptsInvoice = true
  await company.pay('freight')
  // So does the part of ZUVO's fee that it gets back.
  expect(freight.walletCents).toBe(0)
  expect(owedOnAccount(freight)).toBe(totalCharged - had - companyFeeDiscount(platformFee))

  if (topUp) {
    const path = `/companies/${freight.id}/topup`
    await company.appOf('approver')('POST', path, { amount_cents: topUp })
    company.pass(5000)
  }
  await company.appOf('owner')('POST', `/bookings/${id}/cancel`, {})
  expect(owedOnAccount(freight)).toBe(0)
  expect(freight.walletCents).toBe(had + topUp)
  expect(freight.invoices[0]?.status).toBe('paid')
})

test('“100% of the rental” is all of it: what ZUVO gives a company back comes off its fee', async () => {
  const company = await openBooking(800)
  const app = company.appOf('booker')
  const { id, baseAmount, platformFee, protectionFee } = await app<Booking>(
    'POST',
    '/bookings',
    time('14:00', '15:00', { place: company.addPlace('desk', {}), daysLater: 7 }),
  )
  const freight = company.world.companies.get(companyId('freight'))!
  Object.assign(freight, { bookingLimitCents: null, walletCents: kes(20_000) })
  await company.pay('freight', {}, id)

  const feesKeptCents = platformFee + protectionFee - companyFeeDiscount(platformFee)
  expect(await app('GET', `/bookings/${id}/cancellation`)).toMatchObject({
    refundPercent: 100,
    renterRefundCents: baseAmount,
    feesKeptCents,
  })
  await app('POST', `/bookings/${id}/cancel`, {})
  expect(freight.walletCents).toBe(kes(20_000) - feesKeptCents)
})

const invoice = (period: string) => ({
  id: period,
  number: period,
  period,
  status: 'due',
  amountCents: kes(4000),
  paidCents: 0,
  dueAt: new Date(dayAfter(9)).toISOString(),
})

test('a top-up pays the oldest invoice first', async () => {
  const { appOf, world, pass } = openSandbox()
  const freight = world.companies.get(companyId('freight'))!
  Object.assign(freight, { walletCents: 0, invoices: ['2026-12-B', '2026-12-A'].map(invoice) })
  const amount = { amount_cents: kes(5000) }
  await appOf('approver')('POST', `/companies/${freight.id}/topup`, amount)
  pass(5000)
  expect(freight.invoices.map(({ paidCents }) => paidCents)).toEqual([kes(1000), kes(4000)])
})

test('whoever approves for others reads why they can’t repeat a booking, and others whom to ask', async () => {
  const { appOf, world, addPlace, personOf } = openSandbox()
  const freight = world.companies.get(companyId('freight'))!
  const place = addPlace('desk', { category: 'workspace_meeting_room', pricePerHour: kes(800) })
  const repeat = { ...time('14:00', '15:00', { place }), weeks: 2, company_id: freight.id }
  const ask = (role: Role) => {
    const member = freight.members.find(({ personId }) => personId === personOf(role).id)!
    member.bookingLimitCents = kes(1000)
    return appOf(role)('POST', '/bookings/series', repeat)
  }
  await expect(ask('approver')).rejects.toThrow('OVER_BOOKING_LIMIT')
  await expect(ask('booker')).rejects.toThrow('SERIES_NEEDS_APPROVAL')
})

test('what a company’s card brings in by itself pays its invoices too', async () => {
  const company = await openBooking(800)
  const freight = company.world.companies.get(companyId('freight'))!
  const card = { brand: 'Visa', last4: '4010', paused: false }
  Object.assign(freight, { walletCents: kes(1000), invoices: [invoice('2026-12-B')] })
  Object.assign(freight.card, { mode: 'top_up', card })
  Object.assign(freight.card, { topupBelowCents: kes(1000), topupAmountCents: kes(5000) })
  await company.pay('freight')
  expect(freight.invoices).toMatchObject([{ status: 'paid', paidCents: kes(4000) }])
  expect(company.toldTo('approver')).toMatchObject({
    text: expect.stringMatching(/^KES 5,000 topped up by card/),
    route: `/company/${freight.id}?tab=wallet`,
  })
  expect(company.toldTo('booker')?.text).not.toMatch(/topped up/)
})

test.each([
  ['with the wallet', 5000, 'confirmed', 5100],
  ['never, for a payment that it can’t cover', 500, 'pending_payment', 100],
])('“Top up when low” pays what the wallet can’t, %s', async (_, amountKes, status, hadKes) => {
  const company = await openBooking(800)
  const freight = company.world.companies.get(companyId('freight'))!
  const card = { brand: 'Visa', last4: '4010', paused: false }
  const topUp = { topupBelowCents: kes(50), topupAmountCents: kes(amountKes) }
  freight.walletCents = kes(100)
  Object.assign(freight.card, { mode: 'top_up', card, ...topUp })
  await company.pay('freight').catch((refusal: Error) => {
    expect(refusal.message).toBe('COMPANY_WALLET_LOW')
  })
  const booking = await company.booking()
  expect(booking.status).toBe(status)
  const paid = status === 'confirmed' ? booking.totalCharged : 0
  expect(freight.walletCents).toBe(
    kes(hadKes) - paid + (paid && companyFeeDiscount(booking.platformFee)),
  )
})

test('“Top up when low” looks at the wallet when it is switched on or changed, and when a refused card is replaced', async () => {
  const { appOf, call, world } = openSandbox()
  const freight = world.companies.get(companyId('freight'))!
  freight.walletCents = kes(100)
  freight.card.card = { brand: 'Visa', last4: '4010', paused: false }
  const path = `/companies/${freight.id}/card`
  const topUpBelow = (below_kes: number) =>
    appOf('approver')('PATCH', `${path}-settings`, { mode: 'top_up', below_kes, amount_kes: 5000 })
  await topUpBelow(6000)
  expect(freight.walletCents).toBe(kes(5100))
  // Whoever got no answer presses “Save” again.
  await topUpBelow(6000)
  expect(freight.walletCents).toBe(kes(5100))
  await topUpBelow(7000)
  expect(freight.walletCents).toBe(kes(10_100))

  Object.assign(freight, { walletCents: kes(100) })
  freight.card.lastFailedAt = new Date(world.now()).toISOString()
  await appOf('approver')('POST', path, {})
  for (const page of world.cardPages.keys()) {
    await call(`/sandbox/card/${page}`, { answer: 'paid' })
  }
  expect(freight.walletCents).toBe(kes(5100))
})

test('whoever looks after the company’s money is told once that its card is refused, until it is changed', async () => {
  const company = await openBooking(800)
  const { world, personOf, appOf } = company
  const freight = world.companies.get(companyId('freight'))!
  freight.walletCents = kes(20_000)
  Object.assign(freight.card, {
    mode: 'top_up',
    card: { brand: 'Visa', last4: '4010', paused: false },
    isRefused: true,
    topupBelowCents: kes(20_000),
    topupAmountCents: kes(5000),
  })
  const told = (role: Role) =>
    world.sent.filter(
      ({ to, text, route }) =>
        to === personOf(role).phone &&
        text.startsWith('The card of Mwamba Freight was refused') &&
        route === `/company/${freight.id}?tab=wallet`,
    ).length
  const payAgain = async (place: string) => {
    const { id } = await company.hold(company.addPlace(place, { pricePerHour: kes(500) }))
    await company.pay('freight', {}, id)
  }
  await company.pay('freight')
  await payAgain('another desk')
  expect([told('approver'), told('booker')]).toEqual([1, 0])

  await appOf('approver')('POST', `/companies/${freight.id}/card`, {})
  for (const page of world.cardPages.keys()) {
    await company.call(`/sandbox/card/${page}`, { answer: 'paid' })
  }
  // The new one has topped the wallet up.
  freight.walletCents = kes(20_000)
  freight.card.isRefused = true
  await payAgain('a third')
  expect(told('approver')).toBe(2)
})

test('a class keeps a company from closing until its host has been paid', async () => {
  const { appOf, world, pass } = openSandbox()
  beforeAllBookings(world)
  const yoga = activityId('sunrise-yoga')
  const faith = appOf('booker')
  const { sessions } = await faith<Adventure>('GET', `/adventures/${yoga}`)
  const { id } = await faith<{ id: string }>(
    'POST',
    `/adventures/sessions/${sessions[0]?.id}/join`,
    {
      spots: 1,
      accept_waiver: true,
      emergency_name: 'Mama Faith',
      emergency_phone: '0722 111 222',
    },
  )
  const freight = world.companies.get(companyId('freight'))!
  await faith('POST', `/adventures/tickets/${id}/pay-company`, { company_id: freight.id })
  Object.assign(freight, { walletCents: 0 })
  const close = () => appOf('approver')('POST', `/companies/${freight.id}/delete`, {})
  await expect(close()).rejects.toThrow('COMPANY_HAS_UPCOMING_BOOKINGS')
  pass(14 * DAY_MS)
  await close()
})

test('a month adds up, and a refund comes off the month of its payment', async () => {
  const company = await openBooking(800)
  beforeAllBookings(company.world)
  const admin = company.appOf('approver')
  await company.pay('freight')
  const { id } = await company.booking()
  const month = new Date(company.world.now() + 3 * HOUR_MS).toISOString().slice(0, 7)
  const read = () =>
    admin<CompanyStatement>('GET', `/companies/${companyId('freight')}/statement?month=${month}`)
  const add = ({ openingCents, totals }: CompanyStatement) =>
    openingCents +
    totals.toppedUpCents -
    totals.spentCents +
    totals.refundedCents +
    totals.discountCents +
    (totals.otherCents ?? 0)

  const paid = await read()
  expect(add(paid)).toBe(paid.closingCents)
  expect(paid.closingCents).toBe(company.walletOf('freight'))
  expect(paid.byEmployee).toMatchObject([{ employee: 'Faith Achieng', bookings: 1 }])
  await company.appOf('owner')('POST', `/bookings/${id}/cancel`, {})
  const refunded = await read()
  expect(add(refunded)).toBe(company.walletOf('freight'))
  expect(refunded.byEmployee[0]?.netCents).toBe(0)
  await expect(
    company.appOf('booker')('GET', `/companies/${companyId('freight')}/statement?month=${month}`),
  ).rejects.toThrow('COMPANY_ROLE_REQUIRED')
})

describe('money that isn’t to be had', () => {
  type Opened = Awaited<ReturnType<typeof openBooking>>
  const member = ({ world, personOf }: Opened, of: 'freight' | 'studio') =>
    world.companies.get(companyId(of))!.members.find(({ personId }) => {
      return personId === personOf('booker').id
    })!
  const suspend = ({ call }: Opened, of: 'freight' | 'studio', verdict = 'suspended') =>
    call(`/sandbox/companies/${companyId(of)}/review`, { verdict })
  const pause = async (opened: Opened, of: 'freight' | 'studio') => {
    member(opened, of).pausedAt = opened.world.now()
  }
  /** It pays what the wallet lacks, and its bank says no. */
  const refusedCard = {
    mode: 'per_booking',
    isRefused: true,
    card: { brand: 'Visa', last4: '4010', paused: false },
  }

  test.each([
    ['whoever is paused', pause, 'MEMBER_PAUSED'],
    ['a company that ZUVO has suspended', suspend, 'COMPANY_NOT_ACTIVE'],
  ])('%s pays for nothing new', async (_, stop, code) => {
    const company = await openBooking(800)
    await stop(company, 'freight')
    const before = company.walletOf('freight')
    const series = { ...time('16:00', '17:00', { daysLater: 1 }), weeks: 2 }
    const company_id = companyId('freight')
    for (const options of [{}, { request_approval: true }]) {
      await expect(company.pay('freight', options)).rejects.toThrow(code)
    }
    await expect(
      company.appOf('booker')('POST', '/bookings/series', { ...series, company_id }),
    ).rejects.toThrow(code)
    expect(company.walletOf('freight')).toBe(before)
  })

  test('what was approved waits while its company is suspended, and nothing more can be', async () => {
    const company = await openBooking(2000)
    const freight = company.world.companies.get(companyId('freight'))!
    const second = await company.hold(company.addPlace('another desk', { pricePerHour: kes(2000) }))
    await company.pay('freight', { request_approval: true })
    freight.walletCents = 0
    await company.answerLink('approved')
    await company.pay('freight', { request_approval: true }, second.id)

    await suspend(company, 'freight')
    freight.walletCents = kes(50_000)
    expect((await company.answerLink('approved')).status).toBe(409)
    company.pass(MINUTE_MS)
    expect((await company.booking()).status).toBe('pending_payment')
    expect(freight.walletCents).toBe(kes(50_000))

    await suspend(company, 'freight', 'active')
    expect((await company.booking()).status).toBe('confirmed')
  })

  test.each([
    ['they were paused', (opened: Opened) => pause(opened, 'studio')],
    ['the company was suspended', (opened: Opened) => suspend(opened, 'studio')],
    [
      'their allowance went into another booking',
      async ({ hold, pay, addPlace }: Opened) => {
        const { id } = await hold(addPlace('small pitch', { pricePerHour: kes(1000) }))
        await pay('studio', {}, id)
      },
    ],
  ])('somebody’s own part is in their wallet, and they are told, when %s', async (_, stop) => {
    const company = await openBooking(2000)
    const { id } = await company.hold(company.addPlace('pitch', {}))
    const { coPay } = await company.pay('studio', { co_pay: true }, id)
    await stop(company)
    const before = company.walletOf('studio')
    const { record, phone } = company.personOf('booker')
    const had = record.wallet_balance_cents ?? 0

    company.pass(5000)
    expect((await company.booking(id)).status).toBe('pending_payment')
    expect(company.walletOf('studio')).toBe(before)
    expect((record.wallet_balance_cents ?? 0) - had).toBe(coPay?.youPayCents)
    expect(company.world.sent.at(-1)).toMatchObject({
      to: phone,
      text: expect.stringMatching(
        /^KES [\d,]+ is in your ZUVO wallet.*couldn’t pay its part of ZV-.*, so the booking isn’t paid/s,
      ),
    })
  })

  test.each([
    ['a work booking', 'freight', 'workspace_meeting_room', kes(800)],
    ['one from a wellness plan', 'studio', 'sports_pitch', kes(800)],
  ] as const)(
    'a refused card counts as none for %s: it is approved, and paid once there is another',
    async (_, of, category, pricePerHour) => {
      const company = await openBooking(800)
      const payer = company.world.companies.get(companyId(of))!
      payer.walletCents = 0
      Object.assign(payer.card, refusedCard)
      const { id } = await company.hold(company.addPlace('place', { category, pricePerHour }))
      const read = () => company.booking(id)

      await expect(company.pay(of, {}, id)).rejects.toThrow('COMPANY_WALLET_LOW')
      const { pendingApproval } = await company.pay(of, { request_approval: true }, id)
      expect(pendingApproval).toBeDefined()
      await company.answerLink('approved')
      company.pass(MINUTE_MS)
      expect((await read()).status).toBe('pending_payment')

      await company.appOf('approver')('POST', `/companies/${payer.id}/card`, {})
      for (const page of company.world.cardPages.keys()) {
        await company.call(`/sandbox/card/${page}`, { answer: 'paid' })
      }
      expect((await read()).status).toBe('confirmed')
    },
  )

  test('a card that is refused for what was approved long ago stops nothing else', async () => {
    const company = await openBooking(2000)
    const freight = company.world.companies.get(companyId('freight'))!
    freight.walletCents = 0
    await company.pay('freight', { request_approval: true })
    await company.answerLink('approved')
    Object.assign(freight.card, refusedCard)
    company.pass(MINUTE_MS)
    expect((await company.booking()).status).toBe('pending_payment')
    expect(freight.card.lastFailedAt).toBeTruthy()
  })
})
