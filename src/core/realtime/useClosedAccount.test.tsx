import { Text } from 'react-native'

import { useAuth } from '@/core/session/AuthProvider'
import { isSure, tell } from '@/core/ui/dialog'
import { showToast } from '@/core/ui/toast'
import { closeAccount } from '@sandbox/people/closing'
import { personId } from '@sandbox/people/seed'
import { act, openApp, screen } from '@test/openApp'
import { press, see } from '@test/person'

import { closeLiveSocket } from './sockets'
import { useClosedAccount } from './useClosedAccount'

function WhoIsIn() {
  const { status, signOut } = useAuth()
  useClosedAccount(status === 'signed_in', signOut)
  return <Text>{status}</Text>
}

test('an open app signs out when its account is closed, with all that was open, and says why', async () => {
  closeLiveSocket()
  const { sandbox } = await openApp('/', { routes: { index: WhoIsIn }, as: 'teen' })
  await see('signed_in')
  const answers: Promise<unknown>[] = []
  act(() => {
    answers.push(isSure({ title: 'Pay KES 2,100?', yes: 'Pay' }), tell('Another booking is paid'))
    showToast('New message', { label: 'Open', onPress: () => {} })
  })
  await see('Pay KES 2,100?')
  await act(async () => closeAccount(sandbox, sandbox.world.people.get(personId('teen'))!))
  await see('signed_out')
  await see('Your account was closed')
  expect(await Promise.all(answers)).toEqual([false, undefined])
  expect(screen.queryByText('New message')).toBeNull()
  await press('OK')
})
