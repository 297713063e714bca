import { Text } from 'react-native'

import { INTERESTS } from '@/rules'
import { personId } from '@sandbox/people/seed'
import { createSandbox, fireEvent, loseConnection, openApp, screen } from '@test/openApp'
import { press } from '@test/person'
import { useSandbox as connectTo } from '@test/sandboxConnection'

import { Interests } from './Interests'

const routes = {
  interests: Interests,
  '(tabs)/(explore)/index': () => <Text>Near you</Text>,
}

const chip = (name: string) => screen.getByRole('checkbox', { name })

test('new people pick some, and a failed save keeps the picks', async () => {
  const { sandbox } = await openApp('/interests?onboarding=1', { routes, as: 'teen' })
  await screen.findByRole('button', { name: 'Continue' })
  fireEvent.press(chip('Dance'))
  fireEvent.press(chip('Football'))

  loseConnection()
  await press('Continue · 2')
  expect(await screen.findByText(/No connection/)).toBeOnTheScreen()
  connectTo(sandbox)
  await press('Continue · 2')
  expect(await screen.findByText('Near you')).toBeOnTheScreen()
  expect(sandbox.world.people.get(personId('teen'))?.record.interests).toEqual([
    'football',
    'dance',
  ])
})

test('a thirteenth pick is not taken', async () => {
  await openApp('/interests', { routes, as: 'teen' })
  await screen.findByRole('button', { name: 'Save' })
  const labels = INTERESTS.map(({ label }) => label)
  for (const label of labels.slice(0, 13)) fireEvent.press(chip(label))
  expect(chip(labels[11]!)).toBeChecked()
  expect(chip(labels[12]!)).not.toBeChecked()
  expect(screen.getByText(/That’s the most \(12\)/)).toBeOnTheScreen()
})

test('nothing is saved over interests that couldn’t be read', async () => {
  const sandbox = createSandbox()
  sandbox.world.controls.offline = true
  await openApp('/interests', { routes, as: 'renter', sandbox })
  expect(await screen.findByText(/Something went wrong/)).toBeOnTheScreen()
  expect(screen.queryByRole('button', { name: 'Save' })).toBeNull()

  sandbox.world.controls.offline = false
  await press('Try again')
  expect(await screen.findByRole('checkbox', { name: 'Hiking & camping' })).toBeChecked()
})
