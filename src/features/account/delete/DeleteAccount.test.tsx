import { Text } from 'react-native'

import { setTokenProvider } from '@/core/api/client'
import { useAuth } from '@/core/session/AuthProvider'
import { kes } from '@/rules'
import { seededBookingId } from '@sandbox/bookings/seed'
import { payoutsOf, sendOff } from '@sandbox/payments/payouts'
import { PASSWORD, personId, type Role } from '@sandbox/people/seed'
import { act, createSandbox, fireEvent, loseAnswers, openApp, screen, waitFor } from '@test/openApp'
import { press, see } from '@test/person'
import { loseSent } from '@test/sandboxConnection'

import { DeleteAccount } from './DeleteAccount'

const SignIn = () => (
  <Text>{useAuth().status === 'signed_out' ? 'Welcome back' : 'Still here'}</Text>
)
const routes = { 'delete-account': DeleteAccount, '(auth)/signin': SignIn }

const button = (name: string) => screen.getByRole('button', { name })
const type = (field: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(field), text)

async function openPage(role: Role, walletCents = 0) {
  const sandbox = createSandbox()
  const { world } = sandbox
  world.controls.promptsWait = true
  const person = world.people.get(personId(role))!
  person.record.wallet_balance_cents = walletCents
  const { queryClient } = await openApp('/delete-account', { routes, sandbox, as: role })
  await see('Delete your account')
  const lookAgain = () => void queryClient.refetchQueries({ queryKey: ['account-deletion'] })
  return { sandbox, world, person, lookAgain }
}

async function sayGoodbye(password: string) {
  await screen.findByLabelText('Your password')
  type('Type DELETE to confirm', ' delete')
  expect(button('Delete my account')).toBeDisabled()
  type('Your password', password)
  await press('Delete my account')
  await see('This can’t be undone.')
  await press('Delete')
}

test('the wallet is emptied, then the account is deleted and signed out', async () => {
  const { sandbox, world, person, lookAgain } = await openPage('striker', 123_456)
  await see('• Your ZUVO wallet still has money in it. Withdraw it to M-Pesa first.')
  expect(screen.queryByLabelText('Your password')).toBeNull()
  await press('Withdraw KES 1,234 to M-Pesa')
  await see(/^Withdrawal sent\./)
  await see('• A withdrawal to M-Pesa is still in progress.')
  const [payout] = payoutsOf(world)
  expect(payout).toMatchObject({ amountCents: 123_400, feeCents: 0 })

  act(() => sendOff(sandbox, payout!))
  lookAgain()
  await sayGoodbye('wrong')
  await see(/That password isn’t right\./)
  expect(screen.getByLabelText('Type DELETE to confirm')).toHaveDisplayValue(' delete')

  type('Your password', PASSWORD)
  await press('Delete my account')
  await press('Delete')
  await see('Account deleted')
  await see('Welcome back')
  expect(person.closedAt).toBeDefined()
  // It is told once.
  await press('OK')
  await waitFor(() => expect(screen.queryByRole('button', { name: 'OK' })).toBeNull())
})

test('an owner who has more to settle pays for an instant payout here, too', async () => {
  const { world, person, lookAgain } = await openPage('owner', kes(2000) + 56)
  await press('Withdraw KES 1,970 to M-Pesa')
  await see(/^Withdrawal sent\./)
  expect(payoutsOf(world)).toMatchObject([{ amountCents: kes(2000), feeCents: kes(30) }])

  person.record.wallet_balance_cents = kes(499)
  lookAgain()
  await see('Settle the rest first.')
  expect(button('Withdraw KES 499 to M-Pesa')).toBeDisabled()
})

test('what has come in the way of a payout without a fee is shown with what it costs now', async () => {
  const { world, person } = await openPage('venueHost', kes(2000))
  await screen.findByRole('button', { name: 'Withdraw KES 2,000 to M-Pesa' })
  world.bookings.get(seededBookingId('confirmed'))!.ownerId = person.id
  await press('Withdraw KES 2,000 to M-Pesa')
  await see(/Something is still open on your account/)
  await screen.findByRole('button', { name: 'Withdraw KES 1,970 to M-Pesa' })
  expect(payoutsOf(world)).toHaveLength(0)
})

test('an account that is gone isn’t told as a failure, when only the answer got lost', async () => {
  await openPage('striker')
  loseAnswers(/users\/me\/delete$/)
  await sayGoodbye(PASSWORD)
  await see('Account deleted')
  await press('OK')
})

test('whose session has ended isn’t told that their account is deleted', async () => {
  const { person } = await openPage('striker')
  await screen.findByLabelText('Your password')
  setTokenProvider(async () => null)
  loseSent(/users\/me\/delete$/)
  await sayGoodbye(PASSWORD)
  await see(/No connection/)
  expect(screen.queryByText('Account deleted')).toBeNull()
  expect(person.closedAt).toBeUndefined()
})

test('what has come in the way meanwhile takes the place of the form', async () => {
  const { person } = await openPage('striker')
  await screen.findByLabelText('Your password')
  person.record.wallet_balance_cents = kes(50)
  await sayGoodbye(PASSWORD)
  await see(/Something is still open on your account/)
  await see(/still has money in it/)
  expect(screen.queryByLabelText('Your password')).toBeNull()
})
