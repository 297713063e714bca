import { QueryClient, QueryClientProvider, useQuery } from '@tanstack/react-query'
import { renderHook, waitFor } from '@testing-library/react-native'
import type { ReactNode } from 'react'

import { setTokenProvider } from '@/core/api/client'
import type { Root } from '@/core/cache/resources'
import { personId } from '@sandbox/people/seed'
import { createSandbox } from '@sandbox/sandbox'
import { useSandbox as connectTo } from '@test/sandboxConnection'

import { useLiveUpdates } from './live'
import { closeLiveSocket } from './sockets'

const ID = '3f2b8c1e-9a4d-4e6f-8b7a-1c2d3e4f5a6b'

function connect() {
  const sandbox = createSandbox()
  const asha = sandbox.world.people.get(personId('renter'))!
  connectTo(sandbox)
  closeLiveSocket()
  setTokenProvider(async () => sandbox.tokenOf(asha))
  return { sandbox, asha }
}

const readMe = jest.fn(async () => {})
beforeEach(() => void readMe.mockClear())

const within = (client: QueryClient) =>
  function Within({ children }: { children: ReactNode }) {
    return <QueryClientProvider client={client}>{children}</QueryClientProvider>
  }

test.each<[event: string, payload: object | undefined, stale: Root[], fresh: Root[]]>([
  [
    'live:booking',
    { bookingId: ID },
    ['booking', 'bookings', 'schedule', 'wallet', 'companies-mine'],
    ['notifications', 'listing'],
  ],
  ['live:notification', {}, ['notifications'], ['bookings']],
  ['live:notification', { route: `/booking/${ID}/review` }, ['booking', 'bookings'], ['enquiry']],
  ['live:notification', { route: `/enquiry/${ID}` }, ['enquiry', 'enquiries'], ['booking']],
  ['live:notification', { route: '/adventures' }, ['adventures'], ['bookings']],
  ['live:wallet', undefined, ['wallet', 'payouts'], ['bookings']],
])('%s %p is fetched again where it shows', async (event, payload, stale, fresh) => {
  const { sandbox, asha } = connect()
  const client = new QueryClient()
  const { unmount } = renderHook(() => useLiveUpdates(true, readMe), { wrapper: within(client) })
  await Promise.resolve()
  for (const root of [...stale, ...fresh]) client.setQueryData([root, ID], 'seen')

  const isStale = (root: Root) =>
    client.getQueryCache().find({ queryKey: [root], exact: false })?.state.isInvalidated
  sandbox.hub.tell(asha.id, 'live', event, payload)
  expect(stale.filter((root) => !isStale(root))).toEqual([])
  expect(fresh.filter(isStale)).toEqual([])
  unmount()
  client.clear()
})

test('a decision on somebody’s ID, or money in their wallet, changes their own record', async () => {
  const { sandbox, asha } = connect()
  const client = new QueryClient()
  const { unmount } = renderHook(() => useLiveUpdates(true, readMe), { wrapper: within(client) })
  await Promise.resolve()
  sandbox.hub.tell(asha.id, 'live', 'live:notification', { route: `/booking/${ID}` })
  expect(readMe).not.toHaveBeenCalled()
  sandbox.hub.tell(asha.id, 'live', 'live:notification', { route: '/kyc?from=kyc_verified' })
  expect(readMe).toHaveBeenCalledTimes(1)
  sandbox.hub.tell(asha.id, 'live', 'live:wallet')
  expect(readMe).toHaveBeenCalledTimes(2)
  unmount()
})

test('what failed without a connection is fetched again once it returns', async () => {
  const { sandbox, asha } = connect()
  const client = new QueryClient({ defaultOptions: { queries: { retry: false } } })
  let answer = () => Promise.reject<string>(new Error('offline'))
  const { result, unmount } = renderHook(
    () => {
      useLiveUpdates(true, readMe)
      return useQuery({ queryKey: ['bookings'], queryFn: () => answer() })
    },
    { wrapper: within(client) },
  )
  await waitFor(() => expect(result.current.isError).toBe(true))

  answer = async () => 'tomorrow'
  sandbox.hub.tell(asha.id, 'live', 'connect')
  await waitFor(() => expect(result.current.data).toBe('tomorrow'))
  unmount()
  client.clear()
})

test('news that the server told before the line was open, or while it was lost, is made up for', async () => {
  const { sandbox, asha } = connect()
  const client = new QueryClient()
  let status = 'held'
  const answer = async () => {
    const now = status
    await new Promise((resolve) => setTimeout(resolve, 50))
    return now
  }
  const { result, unmount } = renderHook(
    () => {
      useLiveUpdates(true, readMe)
      return useQuery({ queryKey: ['booking', ID], queryFn: answer })
    },
    { wrapper: within(client) },
  )
  client.setQueryData(['nearby'], 'places')

  // The first answer is on its way by now, and older than the payment.
  status = 'paid'
  sandbox.hub.tell(asha.id, 'live', 'connect')
  await waitFor(() => expect(result.current.data).toBe('paid'))

  sandbox.hub.tell(asha.id, 'live', 'disconnect')
  status = 'cancelled'
  sandbox.hub.tell(asha.id, 'live', 'connect')
  await waitFor(() => expect(result.current.data).toBe('cancelled'))
  expect(client.getQueryState(['nearby'])?.isInvalidated).toBe(false)
  unmount()
  client.clear()
})
