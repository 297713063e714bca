import { useLocalSearchParams } from 'expo-router'
import { Linking, Text } from 'react-native'

import { SUPPORT_EMAIL } from '@/core/settings'
import { personId } from '@sandbox/people/seed'
import { ask, requestsOf, resolve } from '@sandbox/support/requests'
import {
  createSandbox,
  fireEvent,
  loseConnection,
  openApp,
  screen,
  useSandbox,
} from '@test/openApp'
import { button, pass, press, see } from '@test/person'

import { Help } from './Help'

const Asking = () => <Text>{`Asking ${JSON.stringify(useLocalSearchParams())}`}</Text>
const routes = { 'help/index': Help, 'help/new': Asking }

const open = async (sandbox = createSandbox()) => {
  await openApp('/help', { routes, sandbox, as: 'renter' })
  await see('Popular questions')
  await see('How do I check in at the gate?')
  const field = screen.getByLabelText('Search help')
  return { sandbox, type: (text: string) => fireEvent.changeText(field, text) }
}

const seesAnswer = (words: RegExp) => screen.queryByText(words) !== null
const CHECK_IN = /Show the moving QR code/

test('one word finds the answer, which opens by itself until somebody closes it', async () => {
  const { type } = await open()
  expect(screen.getAllByRole('button', { expanded: false })).toHaveLength(6)
  type('gate')
  await pass(200)
  expect(screen.getByText('Browse by topic')).toBeOnTheScreen()
  await pass(100)
  await see(/^\d+ answers? for “gate”$/)
  expect(seesAnswer(CHECK_IN)).toBe(true)
  expect(screen.queryByText('Browse by topic')).toBeNull()
  expect(screen.queryByText('Help with a recent booking')).toBeNull()

  await press('How do I check in at the gate?')
  expect(seesAnswer(CHECK_IN)).toBe(false)
  await press('How do I check in at the gate?')
  await press('Still stuck? Ask us about this ›')
  await see(/"topic":"bookings".*“How do I check in at the gate\?”: "/)
})

test('what nobody has answered goes to a person, with its topic and words', async () => {
  const { type } = await open()
  await press('Safety')
  type(' zebra ')
  await pass(300)
  await see('No answers for “zebra” in Safety.')
  await press('Search all topics')
  await see('No answers for “zebra”.')
  await press('Ask a person')
  await see('Asking {"message":"zebra"}')
})

test('requests that wait are shown, and the solved ones when they are wanted', async () => {
  const sandbox = createSandbox()
  const asha = sandbox.world.people.get(personId('renter'))!
  const request = ask(sandbox.world, asha, { topic: 'other', message: 'Where is my ball?' })
  await open(sandbox)
  await see('You: Where is my ball? · now')
  await press('See all (2)')
  await see('Solved')
  await press('Open only')
  expect(screen.queryByText('Solved')).toBeNull()
  screen.unmount()

  resolve(sandbox.world, request)
  await open(sandbox)
  await press('Past requests (2) ›')
  expect(screen.getAllByText('Solved')).toHaveLength(requestsOf(sandbox.world).length)
  await press('Open only')
  expect(await button('Past requests (2) ›')).toBeOnTheScreen()
})

test('without a connection, known answers stay, and nothing is said to be missing', async () => {
  const { type, sandbox } = await open()
  loseConnection()
  type('refund')
  await pass(300)
  await see(/No connection/)
  await see('How do I check in at the gate?')
  expect(screen.queryByText(/^No answers/)).toBeNull()
  useSandbox(sandbox)
  screen.unmount()

  const opened = openApp('/help', { routes, sandbox, as: 'renter' })
  loseConnection()
  await opened
  await see(SUPPORT_EMAIL)
})

test('whoever is in danger is one press from the police', async () => {
  const called = jest.spyOn(Linking, 'openURL').mockRejectedValue(new Error('no dialler'))
  await open()
  await press('Call 999')
  await press('Call')
  expect(called).toHaveBeenCalledWith('tel:999')
})
