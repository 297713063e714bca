import type { Booking } from '@/core/api/records/booking'
import type { CompanyAccount, CompanyApproval, MyCompany } from '@/core/api/records/company'
import type {
  CompanyInsights,
  CompanyStatement,
  MyCompanyUse,
  WellnessReport,
} from '@/core/api/records/companyFigures'
import { DAY_MS, eatDateOf, HOUR_MS, kes, MINUTE_MS } from '@/rules'

import { appWith, beforeAllBookings, openSandbox, tuesdayAt } from '../testClient'
import { companyId } from './seed'

/** Faith books with her companies, whose money Samuel looks after. */
function openCompany(key: 'freight' | 'studio', startAt?: number) {
  const sandbox = openSandbox(startAt)
  const { world } = sandbox
  beforeAllBookings(world)
  const path = `/companies/${companyId(key)}`
  const company = world.companies.get(companyId(key))!
  const desk = sandbox.addPlace('desk', {
    category: 'workspace_meeting_room',
    pricePerHour: kes(800),
  })
  let hour = 10
  const pay = async (place = desk, options = {}, app = sandbox.appOf('booker')) => {
    const day = eatDateOf(world.now() + 3 * DAY_MS)
    const start = Date.parse(`${day}T${hour++}:00:00+03:00`)
    const { id } = await app<Booking>('POST', '/bookings', {
      listing_id: place,
      start: new Date(start).toISOString(),
      end: new Date(start + HOUR_MS).toISOString(),
    })
    await app('POST', `/bookings/${id}/pay-company`, {
      company_id: company.id,
      ...(key === 'studio' && { cost_centre: 'Sales' }),
      ...options,
    })
    return id
  }
  const samuel = sandbox.appOf('approver')
  const faith = sandbox.appOf('booker')
  return {
    ...sandbox,
    path,
    company,
    pay,
    samuel,
    faith,
    approvals: () => samuel<CompanyApproval[]>('GET', `${path}/approvals?status=all`),
    insights: () => samuel<CompanyInsights>('GET', `${path}/insights`),
    mine: async (app = faith) =>
      (await app<MyCompany[]>('GET', '/companies/mine')).find(
        (one) => one.company.id === company.id,
      ),
  }
}

test('all who look at a month read the same, also around its last midnight and after a refund', async () => {
  const { path, pay, faith, samuel, pass, insights, mine, appOf } = openCompany(
    'freight',
    Date.parse('2027-01-31T23:50:00+03:00'),
  )
  const january = await pay()
  await pay()
  pass(20 * MINUTE_MS)
  await pay()
  await appOf('owner')('POST', `/bookings/${january}/cancel`, {})

  const { months, totals } = await insights()
  const own = await faith<MyCompanyUse>('GET', `${path}/me/insights`)
  expect(own.months).toEqual(months)
  for (const { month, spentCents } of months.slice(-2)) {
    const { byEmployee } = await samuel<CompanyStatement>('GET', `${path}/statement?month=${month}`)
    expect(spentCents).toBeGreaterThan(0)
    expect(byEmployee[0]?.netCents).toBe(spentCents)
  }
  expect((await mine())?.spentThisMonthCents).toBe(months.at(-1)?.spentCents)
  // What was booked counts before refunds.
  expect(totals).toMatchObject({ bookings90d: 3, cancelled90d: 1, bookers90d: 1 })
})

test('an approved booking waits for the wallet, and is paid with the next top-up', async () => {
  const { pay, company, path, samuel, approvals, pass, faith } = openCompany('freight')
  company.walletCents = 0
  const id = await pay(undefined, { request_approval: true, note: 'Client meeting' })
  const [asked] = await approvals()
  expect(asked).toMatchObject({ status: 'pending', reason: 'wallet_low', note: 'Client meeting' })
  const decide = (answer: string, app = samuel) =>
    app<CompanyApproval[]>('POST', `${path}/approvals/${asked?.id}/${answer}`, {})
  await expect(decide('approve', faith)).rejects.toThrow('COMPANY_ROLE_REQUIRED')
  company.members.find(({ role }) => role === 'booker')!.role = 'finance'
  await expect(decide('approve', faith)).rejects.toThrow('CANT_APPROVE_OWN')

  expect((await decide('approve'))[0]).toMatchObject({ status: 'funding' })
  await expect(decide('decline')).rejects.toThrow('APPROVAL_NOT_FOUND')
  await samuel('POST', `${path}/topup`, { amount_cents: kes(5000) })
  pass(5000)
  expect((await approvals())[0]).toMatchObject({ status: 'approved' })
  expect(await faith('GET', `/bookings/${id}`)).toMatchObject({ status: 'confirmed' })
})

test('whoever’s approved booking was never paid hears of it', async () => {
  const { pay, company, path, samuel, approvals, pass, toldTo } = openCompany('freight')
  company.walletCents = 0
  const id = await pay(undefined, { request_approval: true })
  await samuel('POST', `${path}/approvals/${(await approvals())[0]?.id}/approve`, {})
  pass(2 * HOUR_MS)
  expect((await approvals())[0]).toMatchObject({ status: 'expired' })
  expect(toldTo('booker')).toMatchObject({
    text: expect.stringMatching(/^Not paid: your company’s wallet was too low/),
    route: `/booking/${id}`,
  })
})

test('nobody can approve what isn’t held any more', async () => {
  const { pay, company, path, samuel, approvals, pass } = openCompany('freight')
  company.bookingLimitCents = 0
  await pay(undefined, { request_approval: true })
  const [asked] = await approvals()
  pass(2 * HOUR_MS + MINUTE_MS)
  expect((await approvals())[0]).toMatchObject({ status: 'expired' })
  await expect(samuel('POST', `${path}/approvals/${asked?.id}/approve`, {})).rejects.toThrow(
    'APPROVAL_EXPIRED',
  )
})

test('the company learns what its plans cost, and not who went where', async () => {
  const { pay, path, addPlace, faith, samuel, insights, approvals } = openCompany('studio')
  const pitch = addPlace('Quiet Pitch', { title: 'Quiet Pitch', pricePerHour: kes(800) })
  await pay(pitch)
  await pay(pitch)
  await pay(pitch, { request_approval: true })

  const seenBySamuel = JSON.stringify([await insights(), await approvals()])
  expect(seenBySamuel).toContain('"title":"Wellness plan"')
  expect(seenBySamuel).toContain('"listing":"Wellness plan"')
  expect(seenBySamuel).not.toContain('Quiet Pitch')
  const { recent } = await faith<MyCompanyUse>('GET', `${path}/me/insights`)
  expect(recent[0]).toMatchObject({ title: 'Quiet Pitch', kind: 'wellness' })

  const report = await samuel<WellnessReport>('GET', `${path}/wellness/report`)
  expect(report).toMatchObject({ active: 1, enrolled: 1, allowanceCents: kes(5000) })
  expect(report.byKind).toEqual([{ kind: 'sport', cents: report.spendCents, people: null }])
})

test('a relative signs up with the number, books wellness only, and leaves the plan', async () => {
  const sandbox = openCompany('studio')
  const { company, path, faith, mine, pay, addPlace, world } = sandbox
  company.dependantsMax = 1
  const add = (phone: string) => faith('POST', `${path}/family`, { phone, relationship: 'spouse' })
  await expect(add(sandbox.personOf('booker').phone)).rejects.toThrow('FAMILY_NOT_YOURSELF')
  await add('0798 765 432')
  await expect(add('0798 765 433')).rejects.toThrow('FAMILY_FULL')
  expect((await mine())?.family?.members).toMatchObject([{ status: 'invited' }])

  const phone = '+254798765432'
  const account = { name: 'Otieno', full_name: 'Otieno Achieng', phone, email: 'oti@example.com' }
  await faith('POST', '/auth/register/start', account)
  const otp = world.sent.findLast(({ to }) => to === phone)?.code
  await faith('POST', '/auth/register', { ...account, password: 'chai na mandazi 7', otp })
  sandbox.tick()
  const [relative] = (await mine())?.family?.members ?? []
  expect(relative).toMatchObject({ name: 'Otieno Achieng', status: 'active' })

  const husband = [...world.people.values()].find((person) => person.phone === phone)!
  husband.record.kyc_status = 'verified'
  const app = appWith(sandbox, husband)
  await expect(pay(undefined, {}, app)).rejects.toThrow('FAMILY_WELLNESS_ONLY')
  await pay(addPlace('pitch', { pricePerHour: kes(800) }), {}, app)
  const [left] = (await mine(app))?.wellness?.kinds ?? []
  expect(left?.usedCents).toBeGreaterThan(0)
  // Each has an allowance of their own.
  expect((await mine())?.wellness?.kinds[0]).toMatchObject({ usedCents: 0 })

  await faith('DELETE', `${path}/family/${relative?.id}`)
  expect(await mine(app)).toBeUndefined()
})

test('whoever has an account is asked before they are on a plan', async () => {
  const { company, path, faith, mine, appOf, personOf, tick } = openCompany('studio')
  company.dependantsMax = 2
  const { phone } = personOf('renter')
  await faith('POST', `${path}/family`, { phone, relationship: 'other' })
  tick()
  expect(await mine(appOf('renter'))).toMatchObject({ status: 'invited', isDependant: true })
})

test('plans cost each month once, after the free ones, as soon as the wallet has it', async () => {
  const { company, path, samuel, pass } = openCompany('studio', tuesdayAt('10:00'))
  const fee = async () => (await samuel<CompanyAccount>('GET', path)).wellnessFee
  expect(await fee()).toMatchObject({ inPilot: true, thisMonth: null })
  company.walletCents = 0
  pass(120 * DAY_MS)
  expect(await fee()).toMatchObject({ inPilot: false, thisMonth: { paid: false } })
  company.walletCents = kes(1000)
  pass(1000)
  pass(1000)
  expect(await fee()).toMatchObject({ thisMonth: { amountCents: kes(200), paid: true } })
  expect(company.walletCents).toBe(kes(800))
})
