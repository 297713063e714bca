import { Text } from 'react-native'

import { useAuth } from '@/core/session/AuthProvider'
import { closeAccount } from '@sandbox/people/closing'
import { personId } from '@sandbox/people/seed'
import { act, openApp } from '@test/openApp'
import { press, see } from '@test/person'

import { closeLiveSocket } from './sockets'
import { useClosedAccount } from './useClosedAccount'

function WhoIsIn() {
  const { status, signOut } = useAuth()
  useClosedAccount(status === 'signed_in', signOut)
  return <Text>{status}</Text>
}

test('an open app signs out when its account is closed, and says why', async () => {
  closeLiveSocket()
  const { sandbox } = await openApp('/', { routes: { index: WhoIsIn }, as: 'teen' })
  await see('signed_in')
  await act(async () => closeAccount(sandbox, sandbox.world.people.get(personId('teen'))!))
  await see('signed_out')
  await see('Your account was closed')
  await press('OK')
})
