import type { CompanyAccount, MyCompany } from '@/core/api/records/company'
import { membershipIn } from '@sandbox/companies/rights'
import { companyId } from '@sandbox/companies/seed'
import { accountFor, ownMembership } from '@sandbox/companies/view'
import { noteSpending } from '@sandbox/payments/ledger'
import { personId } from '@sandbox/people/seed'
import { createSandbox, openApp, screen, waitFor } from '@test/openApp'
import { see } from '@test/person'
import { sandboxWhere } from '@test/sandboxWhere'

import { Company } from './Company'

const FREIGHT = companyId('freight')
const open = (sandbox = createSandbox(), id = FREIGHT) =>
  openApp(`/company/${id}`, { routes: { 'company/[id]': Company }, sandbox, as: 'booker' })

const { world } = createSandbox()
const faiths = membershipIn(world, world.people.get(personId('booker'))!, FREIGHT)

const withAccount = (changes: Partial<CompanyAccount>) =>
  sandboxWhere(`/v1/companies/${FREIGHT}`, () =>
    Response.json({ ...accountFor(world, faiths), ...changes }),
  )
const withMembership = (changes: Partial<MyCompany>) =>
  sandboxWhere('/v1/companies/mine', () =>
    Response.json([{ ...ownMembership(world, faiths), ...changes }]),
  )

test('tells a booker what is left of the month', async () => {
  const sandbox = createSandbox()
  noteSpending(sandbox.world, {
    buyerId: personId('booker'),
    bought: { category: 'parking_bay' },
    payment: {
      at: Date.now(),
      by: 'company',
      payerId: null,
      amountCents: 400_000,
      reference: '',
      companyId: FREIGHT,
    },
  })
  await open(sandbox)
  await see('BOOKER · REF CO-4D1E07')
  await see('KES 6,000')
  await see('KES 4,000 used of KES 10,000 · resets on the 1st')
  await see('KES 1,000')
})

test('wellness has allowances of its own, beside a month without limit', async () => {
  await open(createSandbox(), companyId('studio'))
  await see('No monthly limit')
  await see('KES 1,500')
  await see('💚 MOVE · WELLNESS PLAN')
  await see('KES 3,000 left')
})

test('somebody who is paused is told so in place of an amount', async () => {
  await open(withMembership({ paused: true }))
  await see(/^⏸ Your company bookings are paused/)
  expect(screen.queryByText('KES 10,000')).toBeNull()
  await see('Per booking')
})

test('an invitation doesn’t let anybody spend yet', async () => {
  const { queryClient } = await open(withMembership({ status: 'invited' }))
  await see('🏢 Mwamba Freight')
  await waitFor(() => expect(queryClient.isFetching()).toBe(0))
  expect(screen.queryByText('YOU CAN SPEND THIS MONTH')).toBeNull()
})

test.each<[Partial<CompanyAccount>, string, string | RegExp]>([
  [{ status: 'pending' }, 'ZUVO is checking this company', /^Usually within a day/],
  [{ status: 'rejected', reviewNote: 'No papers' }, 'Not approved yet', 'No papers'],
  [{ status: 'suspended' }, 'Paused by ZUVO', 'Contact ZUVO support.'],
])(
  'a company that can’t pay says why, and has no public page: %o',
  async (changes, title, body) => {
    await open(withAccount(changes))
    await see(title)
    await see(body)
    expect(screen.queryByText(/public page/)).toBeNull()
  },
)
