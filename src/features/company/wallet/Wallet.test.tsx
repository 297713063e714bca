import type { CompanyAccount } from '@/core/api/records/company'
import { kes } from '@/rules'
import { companyId } from '@sandbox/companies/seed'
import { answerPrompt } from '@sandbox/payments/payers'
import { beforeAllBookings } from '@sandbox/testClient'
import {
  createSandbox,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { button, press, see } from '@test/person'

import { Company } from '../overview/Company'

const FREIGHT = companyId('freight')

async function openWallet(changes: Partial<CompanyAccount> = {}) {
  const sandbox = createSandbox()
  beforeAllBookings(sandbox.world)
  sandbox.world.controls.promptsWait = true
  const company = sandbox.world.companies.get(FREIGHT)!
  Object.assign(company, changes)
  await openApp(`/company/${FREIGHT}`, {
    ...{ routes: { 'company/[id]': Company, me: () => null }, sandbox, as: 'approver' },
  })
  await see('COMPANY WALLET')
  const answer = () => {
    const prompt = sandbox.world.prompts.findLast(({ status }) => status === 'open')!
    answerPrompt(sandbox.world, prompt, 'paid')
  }
  return { sandbox, company, answer }
}

test('a top-up whose answer got lost goes on with the prompt that is open, and arrives once', async () => {
  const { sandbox, company, answer } = await openWallet()
  const before = company.walletCents
  loseAnswers(/topup$/)
  await press('Top up KES 10,000')
  await see(/connection/i)
  useSandbox(sandbox)
  await press('Top up KES 10,000')
  await see(/^Check your phone/)
  expect(sandbox.world.prompts).toHaveLength(1)
  answer()
  await see('✓ Top-up received')
  expect(company.walletCents).toBe(before + kes(10_000))
})

test('the company’s rules are saved as people mean them, and a full wallet keeps it from closing', async () => {
  const { company } = await openWallet()
  await press('Settings')
  fireEvent.changeText(await screen.findByLabelText('Default limit per booking (KES)'), '1,500')
  fireEvent.changeText(screen.getByLabelText('Default monthly limit per person (KES)'), '')
  fireEvent.changeText(screen.getByLabelText('Cost centres'), 'Sales, , Board ')
  await press('🚗 Cars')
  // Another admin is at it too.
  company.approvalOverCents = kes(800)
  await press('Save settings')
  await see('Saved ✓')
  expect(company).toMatchObject({
    approvalOverCents: kes(800),
    ...{ bookingLimitCents: kes(1500), monthlyLimitCents: null },
    ...{ costCentres: ['Sales', 'Board'], allowedKinds: ['car'] },
  })
  await see(/^The wallet still has KES/)
  expect(await button('Delete company')).toBeDisabled()
})

test('a month’s statement adds up to what is there', async () => {
  await openWallet()
  await press('Statement')
  await see('Closing balance')
  await waitFor(() => expect(screen.getAllByText('KES 60,000').length).toBeGreaterThan(0))
  await see('No company bookings this month.')
})
