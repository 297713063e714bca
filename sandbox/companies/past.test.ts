import type { CompanyApproval, MyCompany } from '@/core/api/records/company'
import type { CompanyInsights, CompanyStatement } from '@/core/api/records/companyFigures'
import { HOUR_MS } from '@/rules'

import { spendingBy } from './statement'
import { openSandbox, tuesdayAt } from '../testClient'
import { companyId } from './seed'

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

test('two wait for approval from the start, and can be paid', async () => {
  const { appOf, pass, world } = openSandbox()
  const samuel = appOf('approver')
  const waiting = () => samuel<CompanyApproval[]>('GET', `${path}/approvals?status=pending`)
  const [mine] = await samuel<MyCompany[]>('GET', '/companies/mine')
  expect(mine?.approvalsWaiting).toBe(2)
  expect(world.sent).toEqual([])
  const [first, second] = await waiting()
  await samuel('POST', `${path}/approvals/${first?.id}/approve`, {})
  expect(await waiting()).toMatchObject([{ id: second?.id }])
  pass(2 * HOUR_MS)
  expect(await waiting()).toEqual([])
})
