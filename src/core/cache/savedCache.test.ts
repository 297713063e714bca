import { InfiniteQueryObserver, QueryClient, type QueryKey } from '@tanstack/react-query'
import { AppState } from 'react-native'

import { ApiError } from '@/core/api/client'
import type { BookingListItem } from '@/core/api/records/booking'
import type { CurrentUser } from '@/core/api/records/user'
import { storage } from '@/core/device/storage'
import { DAY_MS, HOUR_MS } from '@/rules'

import { createQueryClient } from './queryClient'
import { persistQueryCache, restoreQueryCache, savedUser } from './savedCache'

const KEY = 'zuvo.query-cache.v1'
const asha = { id: 'asha', phone_masked: '+254 7** *** 678' } satisfies CurrentUser

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

/** Saves one bookings list and one wallet for Asha. */
async function save() {
  const client = new QueryClient()
  const stop = persistQueryCache(client, asha)
  client.setQueryData(['bookings'], ['tomorrow'])
  client.setQueryData(['wallet'], { cents: 100 })
  await jest.advanceTimersByTimeAsync(3000)
  stop()
}

async function restored(userId: string, options?: { anyAge: boolean }) {
  const client = new QueryClient()
  await restoreQueryCache(client, userId, options)
  return client.getQueryData(['bookings'])
}

test('the next start finds what is kept, for the same person, for a day', async () => {
  await save()
  expect(await storage.get(KEY)).not.toContain('wallet')
  expect(await savedUser()).toEqual({ me: asha, isOfToday: true })
  expect(await restored('asha')).toEqual(['tomorrow'])

  jest.setSystemTime(Date.now() + DAY_MS + 1)
  expect(await savedUser()).toEqual({ me: asha, isOfToday: false })
  expect(await restored('asha', { anyAge: true })).toEqual(['tomorrow'])
  expect(await restored('asha')).toBeUndefined()
  expect(await storage.get(KEY)).toBeNull()
})

test('what was saved outlives a start without a connection', async () => {
  await save()
  const client = new QueryClient({ defaultOptions: { queries: { retry: false } } })
  await restoreQueryCache(client, 'asha')
  const offline = () => Promise.reject(new Error('offline'))
  await client.fetchQuery({ queryKey: ['bookings'], queryFn: offline }).catch(() => {})
  const stop = persistQueryCache(client, asha)
  await jest.advanceTimersByTimeAsync(3000)
  stop()
  expect(await restored('asha')).toEqual(['tomorrow'])
})

test('bookings are kept whatever else was looked at, then the newest that fits', async () => {
  const client = new QueryClient()
  const stop = persistQueryCache(client, asha)
  const look = (key: QueryKey, characters: number) => {
    client.setQueryData(key, 'x'.repeat(characters))
    jest.setSystemTime(Date.now() + 1000)
  }
  look(['bookings'], 600_000)
  for (let search = 1; search <= 5; search++) look(['nearby', search], 100_000)
  look(['listing', 'long ago'], 500_000)
  look(['listing', 'before'], 300_000)
  look(['listing', 'now'], 200_000)
  await jest.advanceTimersByTimeAsync(3000)
  stop()

  const next = new QueryClient()
  await restoreQueryCache(next, 'asha')
  const found = next.getQueryCache().getAll()
  expect(found.map(({ queryKey }) => queryKey.join(' ')).sort()).toEqual([
    'bookings',
    'listing before',
    'listing now',
    'nearby 3',
    'nearby 4',
    'nearby 5',
  ])
})

/** So many bookings at Asha's places, one every hour from yesterday on, and one of her own at last. */
function bookingsOfHost(count: number): BookingListItem[] {
  const start = Date.now() - DAY_MS
  return Array.from({ length: count }, (_, index) => {
    const at = start + index * HOUR_MS
    return {
      id: `${index}`,
      status: at < Date.now() ? 'completed' : 'confirmed',
      renterId: index === count - 1 ? asha.id : 'guest',
      startDatetime: new Date(at).toISOString(),
      bookingRef: 'x'.repeat(500),
    } as BookingListItem
  })
}

test.each([
  { hosted: 500, others: 400_000, whole: true },
  { hosted: 5000, others: 400_000, whole: false },
  // What else was looked at could take all the room.
  { hosted: 5000, others: 1_299_000, whole: false },
])('whoever hosts $hosted finds the next bookings after a start offline', async (life) => {
  const client = new QueryClient()
  const stop = persistQueryCache(client, asha)
  const bookings = bookingsOfHost(life.hosted)
  client.setQueryData(['bookings'], bookings)
  client.setQueryData(['listing', 'now'], 'x'.repeat(life.others))
  await jest.advanceTimersByTimeAsync(3000)
  stop()
  expect((await storage.get(KEY))!.length).toBeLessThan(1_502_000)

  const next = new QueryClient()
  await restoreQueryCache(next, 'asha')
  expect(next.getQueryData(['listing', 'now'])).toHaveLength(life.others)
  const found = next.getQueryData<BookingListItem[]>(['bookings'])!
  expect(next.getQueryState(['bookings'])?.isInvalidated).toBe(!life.whole)
  if (life.whole) return expect(found).toEqual(bookings)
  expect(found.length).toBeGreaterThan(300)
  const toCome = bookings.filter(({ status }) => status === 'confirmed')
  expect(found).toEqual([toCome.at(-1), ...toCome.slice(0, found.length - 1)])
})

test('of a long conversation the last messages are kept, of many places the nearest', async () => {
  const client = new QueryClient()
  const stop = persistQueryCache(client, asha)
  const many = Array.from({ length: 3000 }, (_, id) => ({ id, text: 'x'.repeat(600) }))
  client.setQueryData(['chat', 'thread', 'team'], { thread: { id: 'team' }, messages: many })
  client.setQueryData(['nearby', 'sports'], many)
  client.setQueryData(['notifications'], 'x'.repeat(300_000))
  await jest.advanceTimersByTimeAsync(3000)
  stop()

  const next = new QueryClient()
  await restoreQueryCache(next, 'asha')
  const { thread, messages } = next.getQueryData<{ thread: object; messages: typeof many }>([
    'chat',
    'thread',
    'team',
  ])!
  const places = next.getQueryData<typeof many>(['nearby', 'sports'])!
  expect(thread).toEqual({ id: 'team' })
  expect(messages).toEqual(many.slice(-messages.length))
  expect(places).toEqual(many.slice(0, places.length))
  expect(Math.min(messages.length, places.length)).toBeGreaterThan(900)
})

test('nobody finds another person’s content', async () => {
  await save()
  expect(await restored('brian')).toBeUndefined()
  expect(await storage.get(KEY)).toBeNull()
})

test.each(['{', '7', '{"userId":"asha"}', ''])(
  'rubbish in storage is no start: %s',
  async (text) => {
    await storage.set(KEY, text)
    expect(await restored('asha')).toBeUndefined()
    expect(await savedUser()).toBeNull()
  },
)

test('leaving the app saves at once, and nothing is saved after the end', async () => {
  const listen = jest.spyOn(AppState, 'addEventListener')
  await storage.remove(KEY)
  const client = new QueryClient()
  const stop = persistQueryCache(client, asha)
  client.setQueryData(['bookings'], ['now'])
  listen.mock.lastCall![1]('background')
  expect(await storage.get(KEY)).toContain('now')

  client.setQueryData(['bookings'], ['later'])
  stop()
  await jest.advanceTimersByTimeAsync(5000)
  expect(await storage.get(KEY)).not.toContain('later')
})

test.each([
  [403, undefined],
  [404, undefined],
  [500, 'Wanjiru, 14:00'],
  [0, 'Wanjiru, 14:00'],
])('what was known goes with the right to see it, from the phone too: %i', async (status, left) => {
  const client = createQueryClient()
  const stop = persistQueryCache(client, asha)
  client.setQueryData(['schedule', 'pitch'], 'Wanjiru, 14:00')
  await jest.advanceTimersByTimeAsync(3000)
  const refused = client.fetchQuery({
    queryKey: ['schedule', 'pitch'],
    queryFn: () => Promise.reject(new ApiError(status, 'NO')),
    staleTime: 0,
    retry: false,
  })
  await expect(refused).rejects.toThrow('NO')
  expect(client.getQueryData(['schedule', 'pitch'])).toBe(left)
  await jest.advanceTimersByTimeAsync(3000)
  stop()
  const next = new QueryClient()
  await restoreQueryCache(next, 'asha')
  expect(next.getQueryData(['schedule', 'pitch'])).toBe(left)
})

test('of a list that somebody has scrolled through, the next start has the top', async () => {
  const client = new QueryClient()
  const stop = persistQueryCache(client, asha)
  client.setQueryData(['bookings'], { pages: [['new'], ['old']], pageParams: [null, 'new'] })
  await jest.advanceTimersByTimeAsync(3000)
  stop()
  expect(await restored('asha')).toEqual({ pages: [['new']], pageParams: [null] })
})

test('people who scroll on in a list have nothing written meanwhile, but what changes is', async () => {
  const client = new QueryClient()
  const stop = persistQueryCache(client, asha)
  const list = new InfiniteQueryObserver(client, {
    queryKey: ['bookings'],
    queryFn: ({ pageParam }) => Promise.resolve([`page ${pageParam}`]),
    initialPageParam: 0,
    getNextPageParam: (_, pages) => pages.length,
  })
  const close = list.subscribe(() => {})
  await jest.advanceTimersByTimeAsync(3000)
  const set = jest.spyOn(storage, 'set')
  await list.fetchNextPage()
  expect(list.getCurrentResult().data?.pages).toEqual([['page 0'], ['page 1']])
  await jest.advanceTimersByTimeAsync(3000)
  expect(set).not.toHaveBeenCalled()
  client.setQueryData(['bookings'], { pages: [['page 0, changed']], pageParams: [0] })
  await jest.advanceTimersByTimeAsync(3000)
  expect(set).toHaveBeenCalledTimes(1)
  close()
  stop()
})
