import { kes } from '@/rules'
import { companyId } from '@sandbox/companies/seed'
import { noteSpending } from '@sandbox/payments/ledger'
import { personId, type Role } from '@sandbox/people/seed'
import { beforeAllBookings } from '@sandbox/testClient'
import { createSandbox, fireEvent, loseAnswers, openApp, screen } from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

import { Person } from './Person'

/** Samuel, or whoever is told, looks at Faith’s page. */
async function openFaith(
  key: 'freight' | 'studio',
  { manage = true, as = 'approver' as Role } = {},
) {
  const sandbox = createSandbox()
  beforeAllBookings(sandbox.world)
  const company = sandbox.world.companies.get(companyId(key))!
  const member = company.members.find((one) => one.personId === personId('booker'))!
  const spend = (amountKes: number, fromPlan: boolean) =>
    noteSpending(sandbox.world, {
      buyerId: personId('booker'),
      bought: { category: 'sports_pitch' },
      payment: {
        at: Date.now(),
        by: 'company',
        payerId: null,
        reference: '',
        companyId: company.id,
        amountCents: kes(amountKes),
        fromPlan,
      },
    })
  return {
    sandbox,
    company,
    member,
    spend,
    open: () =>
      openApp(
        `/company/person?companyId=${company.id}&memberId=${member.id}${manage ? '&manage=1' : ''}`,
        { routes: { 'company/person': Person, 'company/[id]': standIn('Company') }, sandbox, as },
      ),
  }
}
const type = async (label: string, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text)

test('a month counts against its limit without what the wellness plan paid', async () => {
  const { spend, open } = await openFaith('freight', { manage: false })
  spend(4000, false)
  spend(500, true)
  await open()
  await see('of KES 10,000 a month (company default) · KES 6,000 left')
  await see('Besides, KES 500 on their wellness plan.')
  await see('2 bookings · KES 4,500')
  await see('Wellness plan')
  expect(screen.getByLabelText(/^Spend by month: .* KES 4,500$/)).toBeOnTheScreen()
  expect(screen.queryByRole('button', { name: /Save|Remove|Pause/ })).toBeNull()
})

test('an admin changes what somebody may, and takes them out', async () => {
  const { company, member, open } = await openFaith('studio')
  company.members.find((one) => one.personId === personId('approver'))!.role = 'admin'
  await open()
  await type('Per booking (KES)', '12.5')
  expect(await button('Save')).toBeDisabled()
  await type('Per booking (KES)', '')
  await type('Per month (KES)', '1,500')
  await type('Department', ' Sales ')
  await press('None')
  // Another admin is at it too.
  member.role = 'finance'
  await press('Save')
  await see('Saved ✓')
  await see('of KES 1,500 a month · KES 1,500 left')
  expect(member).toMatchObject({
    role: 'finance',
    department: 'Sales',
    planId: null,
    bookingLimitCents: null,
    monthlyLimitCents: kes(1500),
  })

  await press('Pause company bookings')
  await press('Pause')
  await see(/^⏸ Paused since/)
  loseAnswers(/members/, 'PATCH')
  await press('Remove from the company')
  await press('Remove')
  await see('Company')
  expect(company.members).not.toContain(member)
})

test('a relative on a plan has none to choose', async () => {
  const { company, member, open } = await openFaith('studio')
  company.members.find((one) => one.personId === personId('approver'))!.role = 'admin'
  Object.assign(member, { dependantOf: 'somebody', relationship: 'spouse' })
  await open()
  await see(/^💚 Dependant on an employee’s wellness plan \(spouse\)/)
  const before = member.planId
  await press('Save')
  await see('Saved ✓')
  expect(screen.queryByText('Their dependants follow the same plan.')).toBeNull()
  expect(member.planId).toBe(before)
})
