import { invite } from '@sandbox/companies/inviting'
import type { Company } from '@sandbox/companies/records'
import { companyId } from '@sandbox/companies/seed'
import { personWith } from '@sandbox/people/seed'
import { createSandbox, loseAnswers, openApp, screen } from '@test/openApp'
import { button, press, see, standIn } from '@test/person'
import { sandboxWhere } from '@test/sandboxWhere'

import { MyCompanies } from './MyCompanies'

const routes = { 'company/index': MyCompanies, 'company/[id]': standIn('The company') }

function openFreight(changes: Partial<Company> = {}) {
  const sandbox = createSandbox()
  const company = sandbox.world.companies.get(companyId('freight'))!
  Object.assign(company, changes)
  return { sandbox, company }
}

test('an invitation is taken up with one press, whatever becomes of the answer', async () => {
  const { sandbox, company } = openFreight()
  const limits = { bookingLimitCents: 300_000, monthlyLimitCents: null }
  const { email } = personWith('renter')
  invite(sandbox, company, { email }, { role: 'finance', department: null, ...limits })
  await openApp('/company', { routes, sandbox, as: 'renter' })
  await see('🏢 Mwamba Freight invited you')
  await see('Join as Finance to pay with the company at checkout (up to KES 3,000 a booking).')
  await button('Open a company account')
  loseAnswers(/accept$/)
  await press('Join Mwamba Freight')
  await see('Wallet KES 60,000 · KES 10,000 left for you this month')
  expect(screen.queryByText(/connection/i)).toBeNull()
  await press('Open another company account')
})

test('a company that is still checked says so, and opens', async () => {
  const { sandbox } = openFreight({ status: 'pending' })
  await openApp('/company', { routes, sandbox, as: 'booker' })
  await see('WAITING FOR ZUVO TO CHECK IT')
  await press(/Mwamba Freight/)
  await see('The company')
})

test('nobody is told that they have no company only because it couldn’t be read', async () => {
  const sandbox = sandboxWhere('/v1/companies/mine', () => new Response('', { status: 503 }))
  await openApp('/company', { routes, sandbox, as: 'booker' })
  await button('Try again')
  expect(screen.queryByRole('button', { name: 'Open a company account' })).toBeNull()
})
