import type { CompanyInsights, MyCompanyUse } from '@/core/api/records/companyFigures'
import { kes } from '@/rules'
import { insightsOf, ownUse } from '@sandbox/companies/insights'
import { membershipIn } from '@sandbox/companies/rights'
import { companyId } from '@sandbox/companies/seed'
import { personId } from '@sandbox/people/seed'
import { createSandbox, openApp, screen } from '@test/openApp'
import { press, see } from '@test/person'
import { sandboxWhere } from '@test/sandboxWhere'

import { Company } from '../overview/Company'

const FREIGHT = companyId('freight')
const { world } = createSandbox()
const faiths = membershipIn(world, world.people.get(personId('booker'))!, FREIGHT)

const open = (path: string, answer: object, as: 'booker' | 'approver') =>
  openApp(`/company/${FREIGHT}`, {
    routes: { 'company/[id]': Company },
    as,
    sandbox: sandboxWhere(`/v1/companies/${FREIGHT}/${path}`, () => Response.json(answer)),
  })

const withMonths = (last: number, current: number): CompanyInsights => ({
  ...insightsOf(world, faiths.company),
  months: [
    { month: '2026-12', spentCents: last },
    { month: '2027-01', spentCents: current },
  ],
})

test.each([
  [8000, 7000, '−12% on all of Dec · after refunds and discounts'],
  [8000, 9000, '+13% on all of Dec · after refunds and discounts'],
  [0, 9000, 'after refunds and discounts'],
])('a month beside the last one: %i, then %i', async (last, current, text) => {
  await open('insights', withMonths(last, current), 'approver')
  await press('Insights')
  await see(text)
})

test('the company reads how far its wallet gets, and what came of requests', async () => {
  const insights: CompanyInsights = {
    ...withMonths(kes(1000), kes(2000)),
    projection: {
      projectedCents: kes(9000),
      averageCents: null,
      day: 4,
      daysInMonth: 31,
      topUpCents: kes(500),
    },
    approvals: { pending: 1, approved: 1, declined: 1, expired: 0 },
    byDepartment: [{ department: 'No department', cents: 1 }],
  }
  await open('insights', insights, 'approver')
  await press('Insights')
  await see('At this month’s pace · day 4 of 31 · the wallet runs short by KES 500')
  await see('1 waiting · 50% approved')
  expect(screen.queryByText('By department')).toBeNull()
})

test('somebody on their way over the limit is warned in time', async () => {
  const use: MyCompanyUse = {
    ...ownUse(world, faiths),
    monthlyLimitCents: kes(10_000),
    spentThisMonthCents: kes(9000),
    pace: { projectedCents: kes(12_000), day: 31, daysInMonth: 31 },
  }
  await open('me/insights', use, 'booker')
  await see('⚠️ On pace for KES 12,000 this month')
  await see(/^That’s over your KES 10,000 limit — 1 day to go\./)
})
