import { Text } from 'react-native'

import { personId } from '@sandbox/people/seed'
import { cutAnswers, fireEvent, loseAnswers, openApp, screen, useSandbox } from '@test/openApp'
import { press } from '@test/person'

import { Forgot } from './Forgot'

const routes = {
  '(auth)/forgot': Forgot,
  '(tabs)/(explore)/index': () => <Text>Near you</Text>,
}

const type = (label: string, text: string | undefined) =>
  fireEvent.changeText(screen.getByLabelText(label), text)
const button = (name: string) => screen.getByRole('button', { name })

async function askForCode(identifier: string, address = '/forgot') {
  const { sandbox } = await openApp(address, { routes })
  fireEvent.changeText(await screen.findByLabelText('Email or phone'), identifier)
  await press('Send code')
  return sandbox
}

test('a forgotten password is replaced with a code by mail, or by SMS when asked for', async () => {
  const sandbox = await askForCode('0712 345 678')
  expect(screen.getByText('Reset your password')).toBeOnTheScreen()
  await screen.findByText(/Code sent to a•••@example.com — check spam/)

  await press('No email? Text me the code instead')
  await screen.findByText('Code sent to +254 7** *** 678.')

  type('Code', sandbox.world.sent.at(-1)?.code)
  type('New password', 'x0712345678')
  expect(button('Reset & sign in')).toBeDisabled()
  type('New password', 'mlima2kenya')
  await press('Reset & sign in')
  expect(await screen.findByText('Near you')).toBeOnTheScreen()
  expect(sandbox.world.people.get(personId('renter'))?.password).toBe('mlima2kenya')
})

test('a first password comes with the address that the account still lacks', async () => {
  const sandbox = await askForCode('0789000777', '/forgot?firstTime=1')
  expect(screen.getByText('Set your password')).toBeOnTheScreen()
  await screen.findByText(/Code sent to/)
  type('Code', sandbox.world.sent.at(-1)?.code)
  type('New password', 'mlima2kenya')
  expect(button('Save password & sign in')).toBeDisabled()
  type('Your email', 'asha@example.com')
  await press('Save password & sign in')
  expect(await screen.findByText(/already has a ZUVO account/)).toBeOnTheScreen()

  type('Your email', 'Grace@example.com')
  await press('Save password & sign in')
  expect(await screen.findByText('Near you')).toBeOnTheScreen()
  expect(sandbox.world.people.get(personId('returning'))?.email).toBe('grace@example.com')
})

test('never tells whether there is such an account', async () => {
  await askForCode('nobody@example.com')
  expect(await screen.findByText(/If that account exists/)).toBeOnTheScreen()
})

test('a new password counts though the answer was cut short', async () => {
  const sandbox = await askForCode('asha@example.com')
  await screen.findByText(/Code sent to/)
  type('Code', sandbox.world.sent.at(-1)?.code)
  type('New password', 'mlima2kenya')
  cutAnswers(/reset$/)
  await press('Reset & sign in')
  expect(await screen.findByText(/No connection/)).toBeOnTheScreen()

  jest.advanceTimersByTime(1_000)
  await press('Reset & sign in')
  expect(await screen.findByText('Near you')).toBeOnTheScreen()
})

test('a code serves though nobody heard that it was sent', async () => {
  const { sandbox } = await openApp('/forgot', { routes })
  loseAnswers(/forgot$/)
  fireEvent.changeText(await screen.findByLabelText('Email or phone'), 'asha@example.com')
  await press('Send code')
  await screen.findByText(/No connection/)
  useSandbox(sandbox)
  await press('Send code')
  await screen.findByText(/If that account exists/)
  type('Code', sandbox.world.sent.at(-1)?.code)
  type('New password', 'mlima2kenya')
  await press('Reset & sign in')
  expect(await screen.findByText('Near you')).toBeOnTheScreen()
})

test('no link says whose password is set anew', async () => {
  await openApp('/forgot?identifier=stranger@example.com&firstTime=1', { routes })
  expect(await screen.findByLabelText('Email or phone')).toHaveDisplayValue('')
})
