import { Text } from 'react-native'

import { sendPush } from '@sandbox/notifications/push'
import { personId } from '@sandbox/people/seed'
import { act, createSandbox, loseConnection, openApp, screen, waitFor } from '@test/openApp'
import { pass, press, see } from '@test/person'

import { Inbox } from './Inbox'

const routes = { notifications: Inbox, wallet: () => <Text>The wallet</Text> }

/** Asha has missed these. */
function tellAsha(...notices: { title: string; route?: string }[]) {
  const sandbox = createSandbox()
  const asha = sandbox.world.people.get(personId('renter'))!
  for (const notice of notices) sendPush(sandbox, asha, notice)
  return sandbox
}

const unread = () => screen.queryAllByLabelText('Unread').length

test('a notice opens what it is about and is read, and the rest at one press', async () => {
  const sandbox = tellAsha(
    { title: 'Money has come', route: '/wallet' },
    { title: 'Two' },
    { title: 'Elsewhere', route: 'https://example.com' },
  )
  await openApp('/notifications', { routes, sandbox, as: 'renter' })
  await see('Elsewhere')
  expect(unread()).toBe(3)
  await press(/Elsewhere/)
  await waitFor(() => expect(unread()).toBe(2))
  await press('Mark all as read')
  await waitFor(() => expect(unread()).toBe(0))
  expect(screen.queryByText('Mark all as read')).toBeNull()
  await press(/Money has come/)
  await see('The wallet')
})

test('without any it says so, but not once it can’t know', async () => {
  const { queryClient } = await openApp('/notifications', { routes, as: 'renter' })
  await see('All caught up')
  loseConnection()
  await act(async () => void queryClient.invalidateQueries({ queryKey: ['notifications'] }))
  await pass(5000)
  await see(/No connection/)
  expect(screen.queryByText('All caught up')).toBeNull()
})
