import { useLocalSearchParams } from 'expo-router'
import { Text } from 'react-native'

import { keptForm } from '@/core/forms/keptForms'
import { returnAfterSignIn } from '@/core/session/afterSignIn'
import { PASSWORD } from '@sandbox/people/seed'
import { failGoogle, pickGoogleAccount } from '@test/googleAccounts'
import {
  act,
  cutAnswers,
  fireEvent,
  loseConnection,
  openApp,
  screen,
  useSandbox,
} from '@test/openApp'

import { Forgot } from '../forgot/Forgot'
import { Register } from '../register/Register'
import { SignIn } from './SignIn'

const routes = {
  '(auth)/signin': SignIn,
  '(auth)/forgot': Forgot,
  '(auth)/profile': () => <Text>Tell us about yourself</Text>,
  '(tabs)/(explore)/index': () => <Text>Near you</Text>,
}

function Invite() {
  return <Text>{`Invited by ${useLocalSearchParams<{ code: string }>().code}`}</Text>
}

async function signIn(identifier: string, password: string) {
  fireEvent.changeText(await screen.findByLabelText('Email or phone'), identifier)
  fireEvent.changeText(screen.getByLabelText('Password'), password)
  fireEvent(screen.getByLabelText('Password'), 'submitEditing')
}

test('a phone number as people write it, and the password, open Explore', async () => {
  await openApp('/signin', { routes })
  await signIn('0712 345 678', PASSWORD)
  expect(await screen.findByText('Near you')).toBeOnTheScreen()
})

test('whoever had to sign in on the way to something comes back to it, once', async () => {
  const opened = { ...routes, 'join/[token]': () => <Text>The invitation</Text> }
  returnAfterSignIn('/join/secret')
  await openApp('/signin', { routes: opened })
  await signIn('asha@example.com', PASSWORD)
  expect(await screen.findByText('The invitation')).toBeOnTheScreen()
  await openApp('/signin', { routes: opened })
  await signIn('asha@example.com', PASSWORD)
  expect(await screen.findByText('Near you')).toBeOnTheScreen()
})

test('what somebody began to type for an account is gone once they have signed in', async () => {
  const opened = { ...routes, '(auth)/register': Register }
  await openApp('/register', { routes: opened })
  await screen.findByText('Create your account')
  fireEvent.changeText(screen.getByLabelText('Full name *'), 'Asha Wanjiru')
  fireEvent.press(screen.getByRole('button', { name: 'I already have an account' }))
  await signIn('asha@example.com', PASSWORD)
  await screen.findByText('Near you')
  screen.unmount()

  await openApp('/register', { routes: opened })
  await screen.findByText('Create your account')
  await act(() => keptForm('account'))
  expect(screen.getByLabelText('Full name *')).toHaveDisplayValue('')
})

test.each([
  ['goes along with whoever has an account after all', null, 'Invited by K7M2QX'],
  ['takes nobody away from where a link has led them', '/join/secret' as const, 'The invitation'],
])('a friend’s code %s', async (_, interrupted, seen) => {
  const opened = {
    ...routes,
    '(auth)/register': Register,
    invite: Invite,
    'join/[token]': () => <Text>The invitation</Text>,
  }
  if (interrupted) returnAfterSignIn(interrupted)
  await openApp('/register?code=K7M2QX', { routes: opened })
  await screen.findByDisplayValue('K7M2QX')
  fireEvent.press(screen.getByRole('button', { name: 'I already have an account' }))
  await signIn('asha@example.com', PASSWORD)
  expect(await screen.findByText(seen)).toBeOnTheScreen()
})

test('a wrong password and a lost connection are told, until something is typed', async () => {
  await openApp('/signin', { routes })
  await signIn('asha@example.com', 'guess')
  expect(await screen.findByText(/don’t match/)).toBeOnTheScreen()
  loseConnection()
  await signIn('asha@example.com', PASSWORD)
  expect(await screen.findByText(/No connection/)).toBeOnTheScreen()
  fireEvent.changeText(screen.getByLabelText('Password'), 'x')
  expect(screen.queryByText(/No connection/)).toBeNull()
})

test('an answer that is cut short is told as what it is', async () => {
  const { sandbox } = await openApp('/signin', { routes })
  cutAnswers(/login$/)
  await signIn('asha@example.com', PASSWORD)
  expect(await screen.findByText(/No connection/)).toBeOnTheScreen()
  useSandbox(sandbox)
  await signIn('asha@example.com', PASSWORD)
  expect(await screen.findByText('Near you')).toBeOnTheScreen()
})

test('an account from before there were passwords is asked to set one', async () => {
  await openApp('/signin', { routes })
  await signIn('0789 000 777', 'anything')
  expect(await screen.findByText('Set your password')).toBeOnTheScreen()
  expect(screen.getByRole('button', { name: 'Send code' })).toBeEnabled()
})

describe('Google', () => {
  const press = async () =>
    fireEvent.press(await screen.findByRole('button', { name: 'Continue with Google' }))

  test('lets someone known in at once', async () => {
    pickGoogleAccount({ email: 'asha@example.com' })
    await openApp('/signin', { routes })
    await press()
    expect(await screen.findByText('Near you')).toBeOnTheScreen()
  })

  test('says why it failed, and nothing when people change their mind', async () => {
    await openApp('/signin', { routes })
    for (const [code, reason] of [
      ['PLAY_SERVICES_NOT_AVAILABLE', /Google Play services are needed/],
      ['7', /No connection/],
      ['10', /Google says no/],
    ] as const) {
      failGoogle(code)
      await press()
      expect(await screen.findByText(reason)).toBeOnTheScreen()
    }

    failGoogle('12501')
    await press()
    expect(await screen.findByText('Continue with Google')).toBeOnTheScreen()
    expect(screen.queryByText(/⚠️/)).toBeNull()
  })
})
