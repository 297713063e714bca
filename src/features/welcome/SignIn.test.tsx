import { Text } from 'react-native'

import { fireEvent, loseConnection, openApp, screen } from '../../../test/openApp'
import { PASSWORD } from '../../../sandbox/seeds/people'
import { SignIn } from './SignIn'

const routes = {
  '(auth)/signin': SignIn,
  '(auth)/forgot': () => <Text>Set your password</Text>,
  '(tabs)/(explore)/index': () => <Text>Near you</Text>,
}

async function signIn(identifier: string, password: string) {
  fireEvent.changeText(await screen.findByLabelText('Email or phone'), identifier)
  fireEvent.changeText(screen.getByLabelText('Password'), password)
  fireEvent.press(screen.getByRole('button', { name: 'Sign in' }))
}

test('a phone number as people write it, and the password, open Explore', async () => {
  await openApp('/signin', { routes })
  await signIn('0712 345 678', PASSWORD)
  expect(await screen.findByText('Near you')).toBeOnTheScreen()
})

test('a wrong password and a lost connection are told under the password', async () => {
  await openApp('/signin', { routes })
  await signIn('asha@example.com', 'guess')
  expect(await screen.findByText(/don’t match/)).toBeOnTheScreen()
  loseConnection()
  await signIn('asha@example.com', PASSWORD)
  expect(await screen.findByText(/No connection/)).toBeOnTheScreen()
})
