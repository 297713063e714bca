import type { Booking, CancellationPreview, ServiceVisit } from '@/core/api/records/booking'
import type { CompanyPayment } from '@/core/api/records/company'
import type { Dispute } from '@/core/api/records/dispute'
import type { ServiceQuote } from '@/core/api/records/quote'
import { DAY_MS, HOUR_MS, kes, MINUTE_MS } from '@/rules'

import { monthNow } from '../../companies/figures'
import type { Company } from '../../companies/records'
import { companyId } from '../../companies/seed'
import { statementOf } from '../../companies/statement'
import { idOf } from '../../ids'
import { listingId } from '../../listings/place'
import { answerPrompt } from '../../payments/payers'
import { askedOfCompanies, dayAfter, openSandbox, tuesdayAt } from '../../testClient'
import { letIn } from '../checkIn'

const STUDIO = listingId('musyoka-photos')
const PASSPORT = idOf('item:passport')
/** KES 8,000, of which 30 % are due at once, with pictures five days later. */
const PORTRAIT = idOf('item:portrait')

const PATH = '/bookings/services'
const ASHAS_DOOR = { lat: -1.2701, lng: 36.8003 }

const appointment = (item: string, clock: string, daysLater = 0, more: object = {}) => ({
  listing_id: STUDIO,
  item_id: item,
  start: new Date(tuesdayAt(clock, daysLater)).toISOString(),
  at_home: false,
  ...more,
})
const atHome = { at_home: true, address: 'Othaya Road, gate 4', ...ASHAS_DOOR }

test('an appointment is had at a start that is shown, and then no longer', async () => {
  const sandbox = openSandbox()
  const app = sandbox.appOf('renter')
  const starts = () =>
    app<string[]>(
      'GET',
      `/listings/${STUDIO}/service-slots?item_id=${PORTRAIT}&date=${dayAfter(1)}`,
    )
  const at = (clock: string) => new Date(tuesdayAt(clock, 1)).toISOString()

  expect(await starts()).toEqual(expect.arrayContaining([at('13:30'), at('14:00'), at('15:30')]))
  await sandbox.book('booker', appointment(PORTRAIT, '14:00', 1), PATH)
  const left = await starts()
  expect(left).toEqual(expect.arrayContaining([at('12:30'), at('15:30')]))
  expect(left).not.toContain(at('12:45'))

  const refused = (wanted: object) => expect(app('POST', `${PATH}/quote`, wanted)).rejects
  await refused(appointment(PASSPORT, '15:15', 1)).toThrow('SLOT_TAKEN')
  await refused(appointment(PASSPORT, '16:05', 1)).toThrow('INVALID_START')
  await refused(appointment(PASSPORT, '10:15')).toThrow('TOO_SOON')
  await refused(appointment(PASSPORT, '16:00', 1, atHome)).toThrow('HOME_VISITS_NOT_ALLOWED')
  await refused(appointment(PORTRAIT, '16:00', 1, { at_home: true })).toThrow('ADDRESS_REQUIRED')
  const mombasa = { ...atHome, lat: -4.04, lng: 39.67 }
  await refused(appointment(PORTRAIT, '16:00', 1, mombasa)).toThrow('OUTSIDE_TRAVEL_AREA')
})

test('a home visit is for people whose ID is checked', async () => {
  const newcomer = openSandbox().appOf('newcomer')
  const visit = appointment(PORTRAIT, '16:00', 1, atHome)
  await expect(newcomer('POST', `${PATH}/quote`, visit)).resolves.toBeDefined()
  await expect(newcomer('POST', PATH, visit)).rejects.toThrow('KYC_REQUIRED')
  await expect(newcomer('POST', PATH, appointment(PORTRAIT, '16:00', 1))).resolves.toBeDefined()
})

describe('a portrait at home, with a deposit', () => {
  /** Booked on Tuesday for the Tuesday after. */
  async function order() {
    const sandbox = openSandbox()
    const customer = sandbox.appOf('renter')
    const wanted = appointment(PORTRAIT, '14:00', 7, atHome)
    const quote = await customer<ServiceQuote>('POST', `${PATH}/quote`, wanted)
    const { id } = await sandbox.book('renter', wanted, PATH)
    return {
      ...sandbox,
      quote,
      customer,
      provider: sandbox.appOf('photographer'),
      read: () => customer<Booking>('GET', `/bookings/${id}`),
      visit: () => customer<ServiceVisit>('GET', `/bookings/${id}/service`),
      /** Has the rest asked of a phone. */
      askFrom: (phone: string) => customer('POST', `/bookings/${id}/pay-balance`, { phone }),
      id,
    }
  }

  test('is paid in two parts, and the provider once the pictures are there', async () => {
    const { quote, customer, provider, read, visit, id, ...sandbox } = await order()
    // The price and the way, without a fee; a tenth of it is the provider's.
    expect(quote).toMatchObject({
      baseCents: kes(8000),
      travelCents: kes(500),
      totalChargedCents: kes(8500),
      payNowCents: kes(2550),
      balanceCents: kes(5950),
      balanceDueAt: new Date(tuesdayAt('14:00', 5)).toISOString(),
    })
    expect(await read()).toMatchObject({ status: 'confirmed', balanceDue: kes(5950) })
    expect(sandbox.world.prompts.map(({ amountCents }) => amountCents)).toEqual([kes(2550)])

    await customer('POST', `/bookings/${id}/pay-balance`, {})
    sandbox.pass(5000)
    expect((await visit()).balance).toBeNull()
    await expect(customer('POST', `/bookings/${id}/pay-balance`, {})).rejects.toThrow(
      'BOOKING_NOT_PAYABLE',
    )

    sandbox.passUntil(tuesdayAt('14:05', 7))
    const arrive = (lat: number) =>
      provider('POST', `/bookings/${id}/provider-arrived`, { location: { ...ASHAS_DOOR, lat } })
    await expect(customer('POST', `/checkin/${id}/gps`, { location: ASHAS_DOOR })).rejects.toThrow(
      'PROVIDER_CHECKS_IN',
    )
    await expect(arrive(ASHAS_DOOR.lat + 0.004)).rejects.toThrow('TOO_FAR')
    await arrive(ASHAS_DOOR.lat + 0.002)
    await provider('POST', `/bookings/${id}/end`)

    const deliver = (link: string) => provider('POST', `/bookings/${id}/deliver`, { link })
    await expect(customer('POST', `/bookings/${id}/confirm-delivery`)).rejects.toThrow(
      'NOT_DELIVERED',
    )
    sandbox.pass(4 * DAY_MS)
    expect((await read()).fundsReleasedAt).toBeNull()
    await expect(deliver('http://example.com')).rejects.toThrow('INVALID_DELIVERY_LINK')
    await deliver('HTTPS://example.com/album')
    expect((await visit()).delivery).toMatchObject({ link: 'HTTPS://example.com/album', days: 5 })

    sandbox.pass(72 * HOUR_MS)
    expect(sandbox.movedBy(await read())).toEqual({ renter: 0, owner: kes(7650) })
  })

  test('can be reported for as long as the pictures haven’t come', async () => {
    const { customer, provider, read, id, ...sandbox } = await order()
    await customer('POST', `/bookings/${id}/pay-balance`, {})
    sandbox.passUntil(tuesdayAt('14:00', 7))
    letIn(sandbox, sandbox.world.bookings.get(id)!)
    await provider('POST', `/bookings/${id}/end`)
    const in72Hours = (at: number) => new Date(at + 72 * HOUR_MS).toISOString()
    expect((await read()).fundsReleaseAt).toBe(in72Hours(tuesdayAt('14:00', 12)))
    expect((await provider<Booking>('GET', `/bookings/${id}`)).fundsReleaseAt).toBeNull()

    sandbox.pass(30 * DAY_MS)
    expect((await read()).fundsReleaseAt).toBe(in72Hours(sandbox.world.now()))
    expect(sandbox.movedBy(await read())).toEqual({ renter: 0, owner: 0 })
    const report = { type: 'other', description: 'The pictures never came.', claimed_cents: 0 }
    const dispute = await customer<Dispute>('POST', `/bookings/${id}/dispute`, report)
    await sandbox.appOf('staff')('PATCH', `/admin/disputes/${dispute.id}/decision`, {
      decision: 'renter_wins',
      renter_refund_cents: kes(8500),
      owner_compensation_cents: 0,
      notes: 'Nothing was delivered.',
    })
    expect(sandbox.movedBy(await read())).toEqual({ renter: kes(8500), owner: 0 })
  })

  test('is off when the rest isn’t paid in time, and the deposit is the provider’s', async () => {
    const { read, id, ...sandbox } = await order()
    sandbox.passUntil(tuesdayAt('14:00', 4))
    expect(sandbox.world.sent[sandbox.world.sent.length - 1]?.text).toContain('KES 5,950 to pay')
    sandbox.passUntil(tuesdayAt('14:00', 5))
    expect((await read()).status).toBe('cancelled_renter')
    expect(sandbox.movedBy(await read())).toEqual({ renter: 0, owner: kes(2295) })
    for (const role of ['renter', 'photographer'] as const) {
      expect(sandbox.toldTo(role)).toMatchObject({
        text: expect.stringMatching(/^Appointment cancelled\n.*wasn’t paid in time/),
        route: `/booking/${id}`,
      })
    }
  })

  test('isn’t off while a prompt for the rest is open that was sent in time', async () => {
    const { askFrom, read, pass, passUntil, world } = await order()
    world.controls.promptsWait = true
    passUntil(tuesdayAt('14:00', 5) - MINUTE_MS)
    await askFrom('0711 000 111')
    await askFrom('0711 000 222')
    const [unanswered, paidLate] = world.prompts.slice(-2)
    pass(MINUTE_MS + 10_000)
    expect((await read()).status).toBe('confirmed')
    answerPrompt(world, paidLate!, 'paid')
    expect(await read()).toMatchObject({ status: 'confirmed', balanceDue: 0 })
    answerPrompt(world, unanswered!, 'cancelled')
    expect((await read()).status).toBe('confirmed')
  })

  test('is off once such a prompt has failed, whatever was sent later', async () => {
    const { askFrom, read, pass, passUntil, world } = await order()
    world.controls.promptsWait = true
    passUntil(tuesdayAt('14:00', 5) - 1000)
    await askFrom('0711 000 111')
    const inTime = world.prompts.at(-1)!
    pass(2000)
    await askFrom('0711 000 222')
    answerPrompt(world, inTime, 'wrong_pin')
    expect((await read()).status).toBe('cancelled_renter')
  })

  test('called off in time, gives back all that was paid, and keeps the address from the provider', async () => {
    const { read, customer, provider, id, ...sandbox } = await order()
    const seen = async () => (await provider<ServiceVisit>('GET', `/bookings/${id}/service`)).where
    expect((await seen())?.address).toBe(atHome.address)
    const terms = await customer<CancellationPreview>('GET', `/bookings/${id}/cancellation`)
    expect(terms.renterRefundCents).toBe(kes(2550))
    await customer('POST', `/bookings/${id}/cancel`, {})
    expect(sandbox.movedBy(await read())).toEqual({ renter: kes(2550), owner: 0 })
    expect(await seen()).toBeNull()
  })

  test('gives back everything when the provider doesn’t come', async () => {
    const { read, customer, id, ...sandbox } = await order()
    await customer('POST', `/bookings/${id}/pay-balance`, {})
    sandbox.passUntil(tuesdayAt('15:00', 7) - MINUTE_MS)
    expect((await read()).status).toBe('confirmed')
    sandbox.pass(MINUTE_MS)
    expect((await read()).status).toBe('cancelled_owner')
    expect(sandbox.movedBy(await read())).toEqual({ renter: kes(8500), owner: 0 })
    expect(sandbox.toldTo('photographer')).toMatchObject({
      text: expect.stringMatching(/^Your visit is called off/),
      route: `/booking/${id}`,
    })
  })
})

const ALBUM = 'https://example.com/album'

test.each([
  ['never come', null, 8],
  ['come early', 2, 5],
  ['come late', 7, 8],
])(
  'nobody checked in for pictures that %s: they are paid for some days later',
  async (_, deliveredOn, paidOn) => {
    const { book, appOf, passUntil, movedBy } = openSandbox()
    const { id } = await book('renter', appointment(PORTRAIT, '14:00'), PATH)
    const app = appOf('renter')
    const read = () => app<Booking>('GET', `/bookings/${id}`)
    // Five days after that, the pictures are due.
    passUntil(tuesdayAt('14:30'))
    expect((await read()).timer?.status).toBe('no_show')
    if (deliveredOn) {
      passUntil(tuesdayAt('14:30', deliveredOn))
      await appOf('photographer')('POST', `/bookings/${id}/deliver`, { link: ALBUM })
    }
    passUntil(tuesdayAt('14:29', paidOn))
    const booking = await read()
    expect(booking.fundsReleaseAt).toBe(new Date(tuesdayAt('14:30', paidOn)).toISOString())
    expect(movedBy(booking).owner).toBe(0)
    passUntil(tuesdayAt('14:30', paidOn))
    expect(movedBy(booking).owner).toBe(kes(7200))

    // Who was paid for nothing can still hand it over, once.
    const handOver = appOf('photographer')('POST', `/bookings/${id}/deliver`, { link: ALBUM })
    if (deliveredOn) await expect(handOver).rejects.toThrow('NOT_DELIVERABLE')
    else await handOver
    passUntil(tuesdayAt('14:30', paidOn + 4))
    expect(movedBy(booking).owner).toBe(kes(7200))
  },
)

describe('a portrait with a deposit, for a company', () => {
  /** A booker holds one at two, for KES 8,000: 2,400 at once. */
  function openCompany(limits: Partial<Company>) {
    const sandbox = openSandbox()
    const company = sandbox.world.companies.get(companyId('freight'))!
    Object.assign(company, { bookingLimitCents: null, monthlyLimitCents: null, ...limits })
    const app = sandbox.appOf('booker')
    const hold = async (daysLater = 7) =>
      (await app<Booking>('POST', PATH, appointment(PORTRAIT, '14:00', daysLater))).id
    const pay = (id: string, more: object = {}) =>
      app<CompanyPayment>('POST', `/bookings/${id}/pay-company`, {
        company_id: company.id,
        ...more,
      })
    const read = (id: string) => app<Booking>('GET', `/bookings/${id}`)
    const balance = async (id: string) =>
      (await app<ServiceVisit>('GET', `/bookings/${id}/service`)).balance
    /** What the booker has read of an appointment since it was confirmed. */
    const { phone } = sandbox.personOf('booker')
    const told = (id: string) =>
      sandbox.world.sent.filter(({ route, to }) => to === phone && route?.includes(id)).slice(1)
    return { ...sandbox, company, hold, pay, read, balance, told }
  }

  test('is weighed whole: for a booking, a month, the wallet and whoever approves it', async () => {
    const perBooking = openCompany({ bookingLimitCents: kes(5000) })
    await expect(perBooking.pay(await perBooking.hold())).rejects.toThrow('OVER_BOOKING_LIMIT')
    const poor = openCompany({ walletCents: kes(5000) })
    await expect(poor.pay(await poor.hold())).rejects.toThrow('COMPANY_WALLET_LOW')

    const monthly = openCompany({ monthlyLimitCents: kes(15_000) })
    expect(await monthly.pay(await monthly.hold())).toEqual({})
    const next = await monthly.hold(8)
    await expect(monthly.pay(next)).rejects.toThrow('OVER_MONTHLY_LIMIT')

    const approved = openCompany({ approvalOverCents: kes(5000), walletCents: kes(8000) })
    const id = await approved.hold()
    expect((await approved.pay(id)).pendingApproval).toBeDefined()
    expect(askedOfCompanies(approved.world)).toMatchObject([{ amountCents: kes(8000) }])
    await approved.answerLink('approved')
    expect(await approved.read(id)).toMatchObject({ status: 'confirmed', balanceDue: kes(5600) })
    expect(approved.company.walletCents).toBe(kes(5600))
  })

  test('isn’t shared between a wellness plan and the person', async () => {
    const plan = { id: 'move', name: 'Move', allowances: { training: kes(3000) } }
    const { company, hold, pay, ...sandbox } = openCompany({ plans: [plan] })
    for (const member of company.members) member.planId = plan.id
    sandbox.world.listings.get(STUDIO)!.category = 'services_training'
    const id = await hold()
    await expect(pay(id, { co_pay: true })).rejects.toThrow('OVER_WELLNESS_ALLOWANCE')
    expect(sandbox.world.prompts).toEqual([])
    expect((await pay(id, { request_approval: true })).pendingApproval).toBeDefined()
  })

  test('is paid by it to the end, without a word to its customer', async () => {
    const { company, hold, pay, read, balance, told, ...sandbox } = openCompany({})
    const before = company.walletCents
    const id = await hold()
    await pay(id)
    expect((await balance(id))?.company).toEqual({ name: company.name, canPay: true })
    sandbox.passUntil(tuesdayAt('14:00', 4))
    expect(await read(id)).toMatchObject({ status: 'confirmed', balanceDue: 0 })
    expect(before - company.walletCents).toBe(kes(8000))
    const { byEmployee } = statementOf(sandbox.world, company, monthNow(sandbox.world))
    expect(byEmployee).toMatchObject([{ bookings: 1, netCents: kes(8000) }])
    expect([...sandbox.world.prompts, ...told(id)]).toEqual([])
  })

  test.each([
    ['the wallet is too low in the end', { walletCents: kes(5000) }],
    ['ZUVO has suspended the company', { status: 'suspended', walletCents: kes(50_000) }],
  ])('is asked of its customer only where %s', async (_, then) => {
    const { company, hold, pay, read, balance, told, ...sandbox } = openCompany({})
    const id = await hold()
    await pay(id)
    Object.assign(company, then)
    sandbox.passUntil(tuesdayAt('14:00', 4))
    expect((await balance(id))?.company?.canPay).toBe(false)
    expect(told(id)).toMatchObject([{ text: expect.stringContaining('KES 5,600 to pay') }])
    await sandbox.appOf('booker')('POST', `/bookings/${id}/pay-balance`, {})
    sandbox.pass(5000)
    expect(await read(id)).toMatchObject({ status: 'confirmed', balanceDue: 0 })
    expect(company.walletCents).toBe(then.walletCents)
  })
})
