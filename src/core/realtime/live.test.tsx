import { QueryClient, QueryClientProvider, useInfiniteQuery, useQuery } from '@tanstack/react-query'
import { act, renderHook, waitFor } from '@testing-library/react-native'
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
    ['notifications', 'campaigns'],
  ],
  ['live:notification', {}, ['notifications'], ['bookings']],
  ['live:notification', { route: `/booking/${ID}/review` }, ['booking', 'bookings'], ['enquiry']],
  ['live:notification', { route: `/enquiry/${ID}` }, ['enquiry', 'enquiries'], ['booking']],
  ['live:notification', { route: `/chat/${ID}` }, ['notifications'], ['matches', 'splits']],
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
  sandbox.hub.tell(asha.id, 'live', 'live:notification', { route: '/me' })
  expect(readMe).toHaveBeenCalledTimes(3)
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

test.each([
  [1, 1],
  [3, 0],
])('after a lost line, a list of %i pages is loaded again with %i calls', async (pages, calls) => {
  const { sandbox, asha } = connect()
  const client = new QueryClient()
  const page = jest.fn(async () => 'posts')
  const { result, unmount } = renderHook(
    () => {
      useLiveUpdates(true, readMe)
      return useInfiniteQuery({
        queryKey: ['wall', 'feed'],
        queryFn: page,
        initialPageParam: 0,
        getNextPageParam: () => 1,
      })
    },
    { wrapper: within(client) },
  )
  await waitFor(() => expect(result.current.data).toBeDefined())
  for (let more = 1; more < pages; more++) await act(() => result.current.fetchNextPage())
  page.mockClear()
  sandbox.hub.tell(asha.id, 'live', 'disconnect')
  sandbox.hub.tell(asha.id, 'live', 'connect')
  await act(() => new Promise((resolve) => setTimeout(resolve, 20)))
  expect(page).toHaveBeenCalledTimes(calls)
  unmount()
  client.clear()
})

test('news that the server told while the line was lost, or long not open, is made up for', async () => {
  const { sandbox, asha } = connect()
  const client = new QueryClient()
  let status = 'held'
  let asked = 0
  const answer = async () => {
    asked += 1
    const now = status
    await new Promise((resolve) => setTimeout(resolve, 50))
    return now
  }
  const open = () =>
    renderHook(
      () => {
        useLiveUpdates(true, readMe)
        return useQuery({ queryKey: ['booking', ID], queryFn: answer, staleTime: Infinity })
      },
      { wrapper: within(client) },
    )
  const { result, unmount } = open()
  client.setQueryData(['nearby'], 'places')
  await waitFor(() => expect(result.current.data).toBe('held'))
  sandbox.hub.tell(asha.id, 'live', 'connect')
  expect(asked).toBe(1)
  expect(readMe).not.toHaveBeenCalled()

  sandbox.hub.tell(asha.id, 'live', 'disconnect')
  status = 'paid'
  sandbox.hub.tell(asha.id, 'live', 'connect')
  await waitFor(() => expect(result.current.data).toBe('paid'))
  expect(client.getQueryState(['nearby'])?.isInvalidated).toBe(false)
  // Such as that their ID was checked.
  expect(readMe).toHaveBeenCalledTimes(1)
  unmount()

  closeLiveSocket()
  let openLine = (_: string) => {}
  setTokenProvider(() => new Promise((resolve) => (openLine = resolve)))
  const again = open()
  status = 'cancelled'
  const later = Date.now() + 10_000
  const clock = jest.spyOn(Date, 'now').mockImplementation(() => later)
  openLine(sandbox.tokenOf(asha))
  await Promise.resolve()
  await Promise.resolve()
  clock.mockRestore()
  await waitFor(() => expect(again.result.current.data).toBe('cancelled'))
  again.unmount()
  client.clear()
})
