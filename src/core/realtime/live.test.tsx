import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { renderHook } from '@testing-library/react-native'
import type { ReactNode } from 'react'

import { setTokenProvider } from '@/core/api/client'

import { createSandbox } from '../../../sandbox/sandbox'
import { personId } from '../../../sandbox/seeds/people'
import { useSandbox } from '../../../test/sandboxConnection'
import { useLiveUpdates } from './live'
import { closeLiveSocket } from './sockets'

const ID = '3f2b8c1e-9a4d-4e6f-8b7a-1c2d3e4f5a6b'

test.each<[event: string, payload: object | undefined, stale: string[], fresh: string[]]>([
  ['live:booking', { bookingId: ID }, ['booking', 'bookings', 'wallet'], ['notifications']],
  ['live:notification', {}, ['notifications'], ['bookings']],
  ['live:notification', { route: `/booking/${ID}/review` }, ['booking', 'bookings'], ['enquiry']],
  ['live:notification', { route: `/enquiry/${ID}` }, ['enquiry', 'enquiries'], ['booking']],
  ['live:notification', { route: '/adventures' }, ['adventures'], ['bookings']],
  ['live:wallet', undefined, ['wallet', 'payouts'], ['bookings']],
])('%s %p is fetched again where it shows', async (event, payload, stale, fresh) => {
  const sandbox = createSandbox()
  const asha = sandbox.world.people.get(personId('renter'))!
  useSandbox(sandbox)
  closeLiveSocket()
  setTokenProvider(async () => sandbox.tokenOf(asha))

  const client = new QueryClient()
  for (const root of [...stale, ...fresh]) client.setQueryData([root, ID], 'seen')
  const wrapper = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={client}>{children}</QueryClientProvider>
  )
  const { unmount } = renderHook(() => useLiveUpdates(true), { wrapper })
  await Promise.resolve()

  const isStale = (root: string) =>
    client.getQueryCache().find({ queryKey: [root], exact: false })?.state.isInvalidated
  sandbox.hub.tell(asha.id, 'live', event, payload)
  expect(stale.filter((root) => !isStale(root))).toEqual([])
  expect(fresh.filter(isStale)).toEqual([])
  unmount()
  client.clear()
})
