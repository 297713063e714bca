import { Linking } from 'react-native'

import type { Device } from '@/core/api/records/user'
import { personId } from '@sandbox/people/seed'
import { appWith } from '@sandbox/testClient'
import {
  createSandbox,
  fireEvent,
  loseConnection,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { see } from '@test/person'

import { Devices } from './Devices'

/** A question lies over the page. */
const press = async (name: string) =>
  fireEvent.press((await screen.findAllByRole('button', { name })).at(-1)!)

test('another phone is forgotten, and the one in hand can’t be', async () => {
  const sandbox = createSandbox()
  const asha = sandbox.world.people.get(personId('renter'))!
  await sandbox.fetch(
    new Request('http://sandbox/v1/users/me', {
      headers: {
        authorization: `Bearer ${sandbox.tokenOf(asha)}`,
        'x-zuvo-device': 'other',
        'user-agent': 'Firefox on Linux',
      },
    }),
  )
  await openApp('/devices', { routes: { devices: Devices }, sandbox, as: 'renter' })
  await see(/· this device/)
  expect(screen.getAllByRole('button', { name: /^Forget/ })).toHaveLength(1)

  loseConnection()
  await press('Forget Firefox on Linux')
  await press('Forget')
  await see('Couldn’t forget it')
  await press('OK')
  useSandbox(sandbox)
  await press('Forget Firefox on Linux')
  await press('Forget')
  await waitFor(() => expect(screen.queryByText(/Firefox/)).toBeNull())
  expect(await appWith(sandbox, asha)<Device[]>('GET', '/users/me/devices')).toHaveLength(1)

  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue(true)
  await press('Reset my password')
  expect(open).toHaveBeenCalledWith(expect.stringMatching(/\/signin\?reset=1$/))
})
