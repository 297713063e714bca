import { MINUTE_MS } from '@/rules'

import type { Wish } from './wishes'

type Client = typeof import('./client')
type Fate = 'whole' | 'lost' | 'refused' | 'cut off' | 'error page' | 'late'

const keysSent: (string | undefined)[] = []
let fate: Fate = 'whole'
let arrive = () => {}
let client: Client

const restart = () => {
  jest.resetModules()
  client = jest.requireActual<Client>('./client')
}
const memory = new Map<string, string>()

beforeEach(() => {
  jest.useFakeTimers()
  memory.clear()
  keysSent.length = 0
  jest.doMock('@react-native-async-storage/async-storage', () => ({
    getItem: async (key: string) => memory.get(key) ?? null,
    setItem: async (key: string, text: string) => void memory.set(key, text),
    removeItem: async (key: string) => void memory.delete(key),
  }))
  globalThis.fetch = (async (_: string, { headers }: { headers: Record<string, string> }) => {
    keysSent.push(headers['idempotency-key'])
    if (fate === 'lost') throw new TypeError('failed')
    if (fate === 'late') await new Promise<void>((resolve) => (arrive = resolve))
    if (fate === 'refused') return Response.json({ error: 'SLOT_TAKEN' }, { status: 409 })
    if (fate === 'error page') return new Response('<h1>502</h1>', { status: 502 })
    return new Response(fate === 'cut off' ? '{"id": ' : '{"id": 7}')
  }) as typeof fetch
  restart()
})

const FORM: Wish = { place: 'form' }
const MONEY: Wish = { place: (path) => path }

const order = async (
  how: Fate,
  { body = { amount: 500 }, path = '/orders', wish = FORM } = {},
): Promise<unknown> => {
  fate = how
  return client.postOnce(path, body, wish).catch(() => 'failed')
}

/** How many different keys went out. */
const wishes = () => {
  for (const key of keysSent) expect(key).toMatch(/^[0-9a-f]{32}$/)
  return new Set(keysSent).size
}

test.each<[Fate, 'again' | 'anew']>([
  ['lost', 'again'],
  ['cut off', 'again'],
  ['error page', 'again'],
  ['whole', 'anew'],
  ['refused', 'anew'],
])('after an answer that was %s, the same is wanted %s', async (first, wanted) => {
  await order(first)
  await order('whole')
  expect(wishes()).toBe(wanted === 'anew' ? 2 : 1)
})

test('something else at the same place ends what was wanted there', async () => {
  const other = { body: { amount: 600 } }
  await order('lost')
  await order('whole', other)
  await order('whole')
  expect(wishes()).toBe(3)
})

test('other places change nothing, and money has a place for each address', async () => {
  await order('lost', { wish: MONEY })
  await order('lost', { wish: MONEY, path: '/orders/2' })
  await order('whole')
  await order('whole', { wish: MONEY, path: '/orders/2' })
  await order('whole', { wish: MONEY })
  expect(wishes()).toBe(3)
  expect(keysSent[0]).toBe(keysSent[4])
})

test('an answer that nobody heard ends nothing', async () => {
  const left = { wish: { ...FORM, whenHeard: () => {} } }
  await order('whole', left)
  await order('whole', left)
  await order('whole')
  expect(wishes()).toBe(1)
  await order('whole')
  expect(wishes()).toBe(2)
})

test('who presses on another page while the first is under way waits for the same answer', async () => {
  const first = order('late')
  await jest.advanceTimersByTimeAsync(0)
  const second = order('whole')
  await jest.advanceTimersByTimeAsync(0)
  arrive()
  expect(await Promise.all([first, second])).toEqual([{ id: 7 }, { id: 7 }])
  expect(keysSent).toHaveLength(1)
})

test('a late answer to the one before says nothing about the one that is open', async () => {
  const first = order('late')
  await jest.advanceTimersByTimeAsync(0)
  await order('lost', { body: { amount: 600 } })
  arrive()
  await first
  await order('whole', { body: { amount: 600 } })
  expect(wishes()).toBe(2)
})

test.each([
  ['is over is wanted anew, a single time', async () => true, 2],
  ['still stands counts', async () => false, 1],
  ['nobody can look up counts, too', async () => Promise.reject(new Error()), 1],
])('a repeated answer that %s', async (_, isOver, times) => {
  const asked = jest.fn(isOver)
  const wish = { ...FORM, isOver: asked }
  // Nothing can have been repeated yet.
  await order('whole', { wish })
  expect(asked).not.toHaveBeenCalled()

  keysSent.length = 0
  await order('lost', { wish })
  expect(await order('whole', { wish })).toEqual({ id: 7 })
  expect(asked).toHaveBeenCalledTimes(1)
  expect(wishes()).toBe(times)
  expect(keysSent).toHaveLength(1 + times)
})

test.each<[string, Fate]>([
  ['tells of something that nobody can look up', 'whole'],
  ['is cut off', 'cut off'],
])('where it must be sure, a repeated answer that %s counts as none', async (_, second) => {
  const isOver = () => Promise.reject(new Error())
  const wish: Wish = { ...FORM, isOver, mustBeSure: true }
  await order('lost', { wish })
  expect(await order(second, { wish })).toBe('failed')
  // The next press may find out.
  expect(await order('whole', { wish: FORM })).toEqual({ id: 7 })
  expect(wishes()).toBe(1)
})

test('an open wish outlives the app, but not ten minutes', async () => {
  await order('lost')
  restart()
  jest.advanceTimersByTime(9 * MINUTE_MS)
  await order('lost')
  expect(wishes()).toBe(1)
  jest.advanceTimersByTime(2 * MINUTE_MS)
  await order('lost')
  expect(wishes()).toBe(2)
})

test('what is kept of a wish tells nobody what it was', async () => {
  await order('lost', { body: { password: 'mandazi' } as never, wish: MONEY })
  const kept = [...memory.values()].join()
  expect(kept).toContain(keysSent[0])
  expect(kept).not.toMatch(/mandazi|orders/)
})

test('whoever signs in next has wishes of their own', async () => {
  const signIn = (id: string) =>
    jest
      .requireActual<typeof import('../cache/personalChoices')>('../cache/personalChoices')
      .forgetPersonalChoices(id)
  await signIn('amina')
  await order('lost')
  await signIn('brian')
  await order('lost')
  expect(wishes()).toBe(2)
})
