/*
 * Plays two stories on the company screen’s wellness tab, pressing and reading as a person would,
 * against a sandbox. After that the sandbox’s own records are compared, so that a screen which
 * merely looks right isn’t enough.
 */
import { kes } from '@/rules'
import { companyId } from '@sandbox/companies/seed'
import { createSandbox, fireEvent, loseAnswers, openApp, screen } from '@test/openApp'
import { press, see } from '@test/person'

import { Company } from '../overview/Company'

const STUDIO = companyId('studio')

/**
 * `company` is the sandbox’s own record, and opening is left to the test: what a test changes
 * before `open()` is there when the app first reads it.
 */
function openStudio(as: 'booker' | 'approver') {
  const sandbox = createSandbox()
  const company = sandbox.world.companies.get(STUDIO)!
  const open = () =>
    openApp(`/company/${STUDIO}`, { routes: { 'company/[id]': Company }, sandbox, as })
  return { sandbox, company, open }
}

test('an admin puts everybody on a plan', async () => {
  const { company, open } = openStudio('approver')
  // The button for giving everyone a plan is drawn for admins only.
  company.members.find(({ role }) => role === 'finance')!.role = 'admin'
  company.plans.push({ id: 'calm', name: 'Calm', allowances: { classes: kes(4000) } })
  await open()
  await press('Wellness')
  await see('0% of KES 5,000 in allowances')
  await press('Give everyone this plan: Calm')
  await see('All 2 people (and their dependants) move to this plan.')
  await press('Give everyone')
  await see('2 people on this plan')
  expect(company.members.map(({ planId }) => planId)).toEqual(['calm', 'calm'])
})

test('a relative is added once, also when the answer got lost, and taken off again', async () => {
  const { company, open } = openStudio('booker')
  company.dependantsMax = 2
  await open()
  await see('DEPENDANTS ON YOUR PLAN · 0 OF 2')
  await press('+ Add a dependant')
  await press('Child')
  fireEvent.changeText(screen.getByLabelText('Their phone number'), '0798 765 432')
  // The pattern fits the address for adding, which ends in “family”, but not the one for removing,
  // which ends in the relative’s id.
  loseAnswers(/family$/)
  await press('Add')
  await see('Child · invited, not joined yet')
  expect(screen.queryByLabelText('Their phone number')).toBeNull()
  // Two members from the seed and one relative; a relative added twice would make four.
  expect(company.members).toHaveLength(3)

  await press('Remove +254798765432')
  await see('Remove them?')
  // The row’s link and the dialog’s button bear the same word, and the dialog’s comes last.
  fireEvent.press(screen.getAllByText('Remove').at(-1)!)
  await see('DEPENDANTS ON YOUR PLAN · 0 OF 2')
})
