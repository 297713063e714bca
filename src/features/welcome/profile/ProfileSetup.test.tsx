import { Text } from 'react-native'

import { personId } from '@sandbox/people/seed'
import { createSandbox, fireEvent, openApp, screen } from '@test/openApp'

import { ProfileSetup } from './ProfileSetup'

test('a name is enough, and is kept without the spaces around it', async () => {
  const sandbox = createSandbox()
  const { record } = sandbox.world.people.get(personId('renter'))!
  record.full_name = ''
  await openApp('/profile', {
    routes: {
      '(auth)/profile': ProfileSetup,
      '(tabs)/(explore)/index': () => <Text>Near you</Text>,
    },
    sandbox,
    as: 'renter',
  })
  const name = await screen.findByLabelText('Full name *')
  fireEvent.changeText(name, ' A ')
  expect(screen.getByRole('button', { name: 'Complete setup' })).toBeDisabled()
  fireEvent.changeText(name, ' Al ')
  fireEvent.press(screen.getByRole('button', { name: 'Complete setup' }))
  expect(await screen.findByText('Near you')).toBeOnTheScreen()
  expect(record).toMatchObject({ full_name: 'Al', area: 'Westlands' })
})
