import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { renderHook, waitFor } from '@testing-library/react-native'
import type { ReactNode } from 'react'

import { setTokenProvider } from '@/core/api/client'
import { inboxFor } from '@sandbox/notifications/inbox'
import { sendNotice } from '@sandbox/notifications/push'
import { personId } from '@sandbox/people/seed'
import { createSandbox } from '@sandbox/sandbox'
import { loseConnection, useSandbox as connectTo } from '@test/sandboxConnection'

import { unregisterPush, useNotificationTaps } from './push'

/** Pressed while the app was closed. */
const mockPressed = {
  actionIdentifier: 'open',
  notification: {
    request: {
      identifier: '1',
      content: { title: 'Your money has come', data: { route: '/wallet' } },
    },
  },
}
const mockGivenUp: unknown[] = []
jest.mock('expo-notifications', () => ({
  setNotificationHandler: () => {},
  addNotificationResponseReceivedListener: () => ({ remove: () => {} }),
  getLastNotificationResponse: () => mockPressed,
  clearLastNotificationResponse: () => {},
  setAutoServerRegistrationEnabledAsync: async (isOn: boolean) => mockGivenUp.push(isOn),
  unregisterForNotificationsAsync: async () => mockGivenUp.push('address'),
}))

test('a phone that is signed out gives up its address for pushes, whatever the server knows', async () => {
  loseConnection()
  await unregisterPush()
  expect(mockGivenUp).toEqual([false, 'address'])
})

test('a push that somebody opens leads where it says, and is read in the inbox too', async () => {
  const sandbox = createSandbox()
  const { world } = sandbox
  const asha = world.people.get(personId('renter'))!
  connectTo(sandbox)
  setTokenProvider(async () => sandbox.tokenOf(asha))
  for (const title of ['Money is on its way', 'Your money has come', 'Now it is back']) {
    sendNotice(sandbox, asha.id, { title, route: '/wallet' })
  }
  const opened = jest.fn()
  const client = new QueryClient()
  const wrapper = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={client}>{children}</QueryClientProvider>
  )
  const { unmount } = renderHook(() => useNotificationTaps(true, opened), { wrapper })
  const read = () =>
    inboxFor(world, asha.id).items.flatMap(({ title, read }) => (read ? title : []))
  await waitFor(() => expect(read()).toEqual(['Your money has come']))
  expect(opened).toHaveBeenCalledWith('/wallet')
  unmount()
  client.clear()
})
