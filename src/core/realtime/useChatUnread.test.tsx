import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { act, renderHook, waitFor } from '@testing-library/react-native'
import type { ReactNode } from 'react'

import { setTokenProvider } from '@/core/api/client'
import { personId } from '@sandbox/people/seed'
import { createSandbox } from '@sandbox/sandbox'
import { useSandbox as connectTo } from '@test/sandboxConnection'

import { closeChatSocket } from './sockets'
import { useChatUnread } from './useChatUnread'

test('what is unread is asked once at the start, and again once a lost line is back', async () => {
  const sandbox = createSandbox()
  const asha = sandbox.world.people.get(personId('renter'))!
  connectTo(sandbox)
  closeChatSocket()
  setTokenProvider(async () => sandbox.tokenOf(asha))
  const asked = jest.spyOn(globalThis, 'fetch')
  const client = new QueryClient()
  const wrapper = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={client}>{children}</QueryClientProvider>
  )

  const { result, unmount } = renderHook(() => useChatUnread(true), { wrapper })
  await waitFor(() => expect(result.current).toBe(1))
  const settle = () => act(() => new Promise((resolve) => setTimeout(resolve, 400)))
  await settle()
  expect(asked).toHaveBeenCalledTimes(1)
  sandbox.hub.tell(asha.id, 'chat', 'connect')
  await settle()
  expect(asked).toHaveBeenCalledTimes(2)
  unmount()
  client.clear()
})
