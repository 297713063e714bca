import { MINUTE_MS } from '@/rules'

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

const order = async (how: Fate, body: object = { amount_cents: 50_000 }, path = '/orders') => {
  fate = how
  await client.postOnce(path, body).catch(() => {})
}

/** Whether the second of two went out as another wish than the first. */
const areTwo = () => {
  const [first, second] = keysSent.filter(Boolean)
  expect(first).toMatch(/^[0-9a-f]{32}$/)
  return first !== second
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
  expect(areTwo()).toBe(wanted === 'anew')
})

test('an answer for who has left is none for who asks after them', async () => {
  const first = order('late')
  await jest.advanceTimersByTimeAsync(0)
  await order('lost')
  arrive()
  await first
  await order('whole')
  expect(new Set(keysSent).size).toBe(1)
})

test('an open wish outlives the app, but not ten minutes', async () => {
  await order('lost')
  restart()
  jest.advanceTimersByTime(9 * MINUTE_MS)
  await order('lost')
  expect(areTwo()).toBe(false)
  jest.advanceTimersByTime(2 * MINUTE_MS)
  await order('lost')
  expect(new Set(keysSent).size).toBe(2)
})

test.each([
  ['another amount', { amount_cents: 60_000 }, '/orders'],
  ['another address', { amount_cents: 50_000 }, '/orders/2'],
])('%s is another wish', async (_, body, path) => {
  await order('lost')
  await order('whole', body, path)
  expect(areTwo()).toBe(true)
})

test.each([
  ['what was taken back meanwhile is wanted anew', '/orders', 'DELETE', '/orders/7', true],
  ['so is what was ended', '/orders', 'POST', '/orders/7/end', true],
  ['and a match of a team', '/teams/2/matches', 'POST', '/matches/7/cancel', true],
  ['what was taken back elsewhere changes nothing', '/orders', 'DELETE', '/posts/7/like', false],
] as const)('%s', async (_, wanted, method, path, isAnew) => {
  await order('lost', {}, wanted)
  fate = 'whole'
  await client.api(method, path)
  await order('whole', {}, wanted)
  expect(areTwo()).toBe(isAnew)
})

test('what is kept of a wish tells nobody what it was', async () => {
  await order('lost', { password: 'mandazi' })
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
  expect(areTwo()).toBe(true)
})
