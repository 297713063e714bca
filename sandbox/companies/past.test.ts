import type { CompanyApproval, MyCompany } from '@/core/api/records/company'
import type {
  CompanyInsights,
  CompanyStatement,
  MyCompanyUse,
} from '@/core/api/records/companyFigures'
import type { Inbox } from '@/core/api/records/notice'
import type { PastBookingsPage } from '@/core/api/records/past'
import { HOUR_MS } from '@/rules'

import { openSandbox, tuesdayAt } from '../testClient'
import { colleagueId } from './colleagues'
import { companyId } from './seed'
import { spendingBy } from './statement'

const FREIGHT = companyId('freight')
const path = `/companies/${FREIGHT}`

test('half a year of a company adds up, and leaves its people’s own month as it is', async () => {
  const { world, appOf } = openSandbox(tuesdayAt('10:00', 14))
  const samuel = appOf('approver')
  const company = world.companies.get(FREIGHT)!
  const wallet = company.walletCents
  const { months, approvals } = await samuel<CompanyInsights>('GET', `${path}/insights`)
  expect(company.walletCents).toBe(wallet)
  expect(company.transactions.reduce((sum, { amountCents }) => sum + amountCents, 0)).toBe(wallet)
  expect(approvals.approved * approvals.declined * approvals.expired).toBeGreaterThan(0)

  let before: number | undefined
  for (const { month, spentCents } of months) {
    const statement = await samuel<CompanyStatement>('GET', `${path}/statement?month=${month}`)
    const { openingCents, closingCents, totals, byEmployee } = statement
    expect(spentCents).toBeGreaterThan(0)
    expect(byEmployee.reduce((sum, { netCents }) => sum + netCents, 0)).toBe(spentCents)
    expect(totals.otherCents).toBe(0)
    expect(openingCents).toBe(before ?? openingCents)
    before = closingCents
  }
  expect(before).toBe(wallet)

  // The wallet has paid exactly what people have cost.
  const [mine] = await appOf('booker')<MyCompany[]>('GET', '/companies/mine')
  expect(mine).toMatchObject({ spentThisMonthCents: 0 })
  expect(new Set(spendingBy(world, company).map(({ buyerId }) => buyerId)).size).toBeGreaterThan(25)
})

test('what people booked at work before the start is among their own past bookings', async () => {
  const { appOf } = openSandbox(tuesdayAt('10:00', 14))
  const faith = appOf('booker')
  const { items } = await faith<PastBookingsPage>('GET', '/bookings/past')
  const { recent } = await faith<MyCompanyUse>('GET', `${path}/me/insights`)
  const latest = recent.find(({ status }) => status === 'completed')
  expect(items).toContainEqual(expect.objectContaining({ bookingId: latest?.id }))
})

test('two wait for approval from the start, and can be paid', async () => {
  const { appOf, hub, pass, tokenOf, world } = openSandbox()
  const samuel = appOf('approver')
  const waiting = () => samuel<CompanyApproval[]>('GET', `${path}/approvals?status=pending`)
  expect(await samuel<Inbox>('GET', '/notifications')).toMatchObject({ unread: 2 })
  const [mine] = await samuel<MyCompany[]>('GET', '/companies/mine')
  expect(mine?.approvalsWaiting).toBe(2)
  expect(world.sent).toEqual([])
  const [first, second] = await waiting()
  const told: string[] = []
  const dan = tokenOf(world.people.get(colleagueId('Dan Ouma'))!)
  hub.connect('live', dan, (event) => told.push(event))
  await samuel('POST', `${path}/approvals/${first?.id}/approve`, {})
  expect(told).toContain('live:booking')
  expect(await samuel<Inbox>('GET', '/notifications')).toMatchObject({ unread: 1 })
  expect(await waiting()).toMatchObject([{ id: second?.id }])
  pass(2 * HOUR_MS)
  expect(await waiting()).toEqual([])
})
