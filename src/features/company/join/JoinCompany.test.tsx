import { act } from '@testing-library/react-native'
import { router } from 'expo-router'

import { invite } from '@sandbox/companies/inviting'
import { membershipsOf } from '@sandbox/companies/rights'
import { companyId } from '@sandbox/companies/seed'
import { withEmail } from '@sandbox/people/people'
import { personId, personWith, type Role } from '@sandbox/people/seed'
import { createSandbox, fireEvent, loseAnswers, openApp, screen, useSandbox } from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

import { JoinCompany } from './JoinCompany'

const routes = {
  'join/[token]': JoinCompany,
  'company/[id]': standIn('The company'),
  '(auth)/signin': standIn('Signing in'),
}

/** Two companies that invite people by mail. */
function openInvitations() {
  const sandbox = createSandbox()
  return {
    sandbox,
    invited: (email: string, key: 'freight' | 'studio' = 'freight') => {
      const company = sandbox.world.companies.get(companyId(key))!
      const limits = { bookingLimitCents: null, monthlyLimitCents: null }
      invite(sandbox, company, { email }, { role: 'booker', department: null, ...limits })
      return `/join/${company.members[0]?.invitation?.token}`
    },
    placesOf: (role: Role) =>
      membershipsOf(sandbox.world, sandbox.world.people.get(personId(role))!).map(
        ({ company }) => company.name,
      ),
  }
}

const type = async (label: string, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text)

test('somebody new is in the company with a name, a number and a password, also after a lost answer', async () => {
  const { sandbox, invited } = openInvitations()
  await openApp(invited('amina@work.example'), { routes, sandbox })
  await see('As booker · for amina@work.example. Book and pay with Mwamba Freight at checkout.')
  await type('Full name', ' Amina Otieno ')
  await type('Phone number (M-Pesa)', '0798 111 222')
  await type('Password', 'mlima2kenya')
  loseAnswers(/register\/invite$/)
  await press('Create account & join Mwamba Freight')
  await see(/connection/i)
  useSandbox(sandbox)
  await press('Create account & join Mwamba Freight')
  await see('The company')
  const amina = withEmail(sandbox.world, 'amina@work.example')!
  expect(amina.record.full_name).toBe('Amina Otieno')
  expect(membershipsOf(sandbox.world, amina)).toHaveLength(1)
})

test('whoever is signed in joins with one press, also when its answer gets lost', async () => {
  const { sandbox, invited, placesOf } = openInvitations()
  await openApp(invited('another@work.example'), { routes, sandbox, as: 'renter' })
  loseAnswers(/invites\/claim$/)
  await press('Join Mwamba Freight')
  await see('The company')
  expect(placesOf('renter')).toEqual(['Mwamba Freight'])
})

test('a second link shows and claims its own invitation', async () => {
  const { sandbox, invited, placesOf } = openInvitations()
  await openApp(invited('one@work.example'), { routes, sandbox, as: 'renter' })
  await button('Join Mwamba Freight')
  const token = invited('two@work.example', 'studio').replace('/join/', '')
  act(() => router.setParams({ token }))
  await press('Join Jacaranda Studio')
  await see('The company')
  expect(placesOf('renter')).toEqual(['Jacaranda Studio'])
})

test('whoever has an account signs in, and a used link says so', async () => {
  const { sandbox, invited } = openInvitations()
  const { email } = personWith('renter')
  await openApp(invited(email ?? ''), { routes, sandbox })
  await see(/^asha@example.com already has a ZUVO account/)
  expect(screen.queryByLabelText('Password')).toBeNull()
  await press('Sign in')
  await see('Signing in')

  act(() => router.replace('/join/used..%2Fcompanies'))
  await see('This invite didn’t work')
  await see(/^This invite isn’t open any more/)
})
