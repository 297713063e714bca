import { Text } from 'react-native'

import { MINUTE_MS } from '@/rules'
import { personId } from '@sandbox/people/seed'
import { openSandbox } from '@sandbox/testClient'
import { pickGoogleAccount } from '@test/googleAccounts'
import { createSandbox, fireEvent, loseAnswers, openApp, screen, useSandbox } from '@test/openApp'
import { press, see } from '@test/person'

import { Register } from '../register/Register'
import { SignIn } from '../signin/SignIn'
import { GooglePhone } from './GooglePhone'

const routes = {
  '(auth)/signin': SignIn,
  '(auth)/register': Register,
  '(auth)/google-phone': GooglePhone,
  '(auth)/profile': () => <Text>Tell us about yourself</Text>,
  '(tabs)/(explore)/index': () => <Text>Near you</Text>,
}

/** As far as the question for a phone number, answered with this one. */
async function comeWithGoogle(account: { email: string; name?: string }, phone: string) {
  pickGoogleAccount(account)
  fireEvent.press(await screen.findByRole('button', { name: 'Continue with Google' }))
  await screen.findByText(/one more step/i)
  fireEvent.changeText(screen.getByLabelText('Phone number *'), phone)
  await press('Continue')
}

const typeCode = async ({ world }: ReturnType<typeof createSandbox>) =>
  fireEvent.changeText(await screen.findByLabelText('Code'), world.sent.at(-1)?.code)

test('connects Google to the account that the number has', async () => {
  const { sandbox } = await openApp('/signin', { routes })
  await comeWithGoogle({ email: 'b.otieno@example.com', name: 'Brian Juma Otieno' }, '0722000111')
  expect(await screen.findByText(/already has a ZUVO account/)).toBeOnTheScreen()

  // A look at the number costs nobody the code.
  await press('Change number')
  await press('Continue')
  expect(await screen.findByText(/already has a ZUVO account/)).toBeOnTheScreen()
  await typeCode(sandbox)
  await press('Connect & sign in')
  expect(await screen.findByText('Near you')).toBeOnTheScreen()
  expect(sandbox.world.people.get(personId('owner'))?.google).toBe('b.otieno@example.com')
})

test('a code whose sending went unanswered serves, and another takes its place', async () => {
  const sandbox = openSandbox()
  await openApp('/signin', { routes, sandbox })
  loseAnswers(/google\/phone$/)
  await comeWithGoogle({ email: 'neema@example.com' }, '0798111222')
  await screen.findByText(/No connection/)
  useSandbox(sandbox)
  await press('Continue')
  for (const wrong of ['1', '2', '3']) {
    fireEvent.changeText(await screen.findByLabelText('Code'), `00000${wrong}`)
    await press('Create account')
    await screen.findByText(wrong === '3' ? /Ask for a new one/ : /isn’t right/)
  }
  sandbox.pass(MINUTE_MS)
  await press('Send a new code')
  await see('New code sent to +254 7** *** 222')
  await typeCode(sandbox)
  await press('Create account')
  expect(await screen.findByText('Tell us about yourself')).toBeOnTheScreen()
})

test('someone without a name, whose number needs no code, goes on to the profile', async () => {
  const sandbox = createSandbox()
  sandbox.world.controls.smsDown = true
  await openApp('/signin', { routes, sandbox })
  await comeWithGoogle({ email: 'kip@example.com' }, '0798 111 222')
  expect(await screen.findByText('Tell us about yourself')).toBeOnTheScreen()
  expect(sandbox.world.sent).toHaveLength(0)
})

test('a friend’s code brings credit to whoever takes Google on the form', async () => {
  const { sandbox } = await openApp('/register?code=K7M2QX', { routes })
  await comeWithGoogle({ email: 'neema@example.com', name: 'Neema Chebet' }, '0798111222')
  await typeCode(sandbox)
  await press('Create account')
  expect(await screen.findByText('Near you')).toBeOnTheScreen()
  const neema = [...sandbox.world.people.values()].find(({ phone }) => phone === '+254798111222')
  expect(neema).toMatchObject({ invitedBy: personId('renter'), credit: [{ from: 'friend' }] })
})

test('a sign-up that took too long starts again, and says why', async () => {
  const { sandbox } = await openApp('/signin', { routes })
  await comeWithGoogle({ email: 'neema@example.com', name: 'Neema Chebet' }, '0798111222')
  await typeCode(sandbox)
  sandbox.world.googleSignUps.clear()
  await press('Create account')
  expect(await screen.findByText(/That took a little too long/)).toBeOnTheScreen()
  expect(screen.getByLabelText('Email or phone')).toBeOnTheScreen()
})

test('no link brings somebody else’s Google account', async () => {
  await openApp('/google-phone?token=theirs&email=sender@example.com', { routes })
  expect(await screen.findByLabelText('Password')).toBeOnTheScreen()
  expect(screen.queryByLabelText('Phone number *')).toBeNull()
})
