import {
  at,
  type api as Api,
  type ApiError,
  type setTokenProvider as SetTokenProvider,
} from './client'

type Answer = { status?: number; body?: unknown; headers?: Record<string, string> } | Error

/** Answers one after the other, and keeps what was sent. */
function server(...answers: Answer[]) {
  const sent: { url: string; headers: Record<string, string>; body?: string }[] = []
  globalThis.fetch = (async (
    url: string,
    init: { headers: Record<string, string>; body?: string; signal: AbortSignal },
  ) => {
    if (init.signal.aborted) throw new Error('Aborted')
    sent.push({ url, headers: init.headers, body: init.body })
    const answer = answers[Math.min(sent.length, answers.length) - 1]!
    if (answer instanceof Error) throw answer
    const { status = 200, body = '', headers } = answer
    const text = typeof body === 'string' ? body : JSON.stringify(body)
    return new Response(status === 204 ? null : text, { status, headers })
  }) as typeof fetch
  return sent
}

let api: typeof Api
let setTokenProvider: typeof SetTokenProvider
beforeEach(() => {
  jest.resetModules()
  ;({ api, setTokenProvider } = jest.requireActual<typeof import('./client')>('./client'))
})

const failureOf = (call: Promise<unknown>) =>
  call.then(
    () => Promise.reject(new Error('It succeeded.')),
    (error: ApiError) => error,
  )

test('signed out, a call tells neither who nor which phone; signed in, it tells both', async () => {
  const sent = server({})
  await api('GET', '/listings/nearby')
  expect(sent[0]!.headers).toMatchObject({ 'content-type': 'application/json' })
  expect(Object.keys(sent[0]!.headers)).not.toContain('x-zuvo-device')
  expect(Object.keys(sent[0]!.headers)).not.toContain('authorization')

  setTokenProvider(async () => 'token')
  await Promise.all([api('POST', '/a', { spots: 2 }), api('POST', '/b')])
  const [, first, second] = sent
  expect(first!.headers.authorization).toBe('Bearer token')
  expect(first!.body).toBe('{"spots":2}')
  expect(first!.headers['x-zuvo-device']).toMatch(/^[0-9a-f]{32}$/)
  expect(second!.headers['x-zuvo-device']).toBe(first!.headers['x-zuvo-device'])
})

test('a token that ran out is renewed once', async () => {
  const asked: boolean[] = []
  setTokenProvider(async (fresh) => {
    asked.push(fresh)
    return fresh ? 'new' : 'old'
  })
  const sent = server({ status: 401 }, { body: { id: 7 } })
  expect(await api('GET', '/users/me')).toEqual({ id: 7 })
  expect(sent.map(({ headers }) => headers.authorization)).toEqual(['Bearer old', 'Bearer new'])

  const refused = server({ status: 401 })
  expect(await failureOf(api('GET', '/users/me'))).toMatchObject({ status: 401 })
  expect(refused).toHaveLength(2)
})

test.each<[string, Answer, Partial<ApiError>]>([
  ['no reply', new TypeError('failed'), { status: 0, code: 'NETWORK' }],
  ['a code', { status: 409, body: { error: 'SLOT_TAKEN' } }, { status: 409, code: 'SLOT_TAKEN' }],
  [
    'a code in the message',
    { status: 400, body: { error: 'Bad Request', message: 'PHOTOS_REQUIRED:3' } },
    { code: 'PHOTOS_REQUIRED:3' },
  ],
  ['several messages', { status: 400, body: { message: ['A_FIRST', 'B'] } }, { code: 'A_FIRST' }],
  ['a message of another kind', { status: 400, body: { message: { a: 1 } } }, { code: 'HTTP_400' }],
  ['a web page', { status: 502, body: '<h1>502</h1>' }, { code: 'HTTP_502', details: undefined }],
  [
    'a time to wait',
    { status: 429, body: { error: 'RATE_LIMITED', retry_after_seconds: 42 } },
    { retryAfterSeconds: 42 },
  ],
  [
    'no time to wait',
    { status: 429, body: { error: 'OTP_RESEND_TOO_SOON', retry_after_seconds: null } },
    { retryAfterSeconds: undefined },
  ],
])('%s becomes a failure with a code', async (_, answer, failure) => {
  server(answer)
  expect(await failureOf(api('GET', '/x'))).toMatchObject(failure)
})

test('an empty reply is null; a page in place of what was asked for is no reply', async () => {
  server({ status: 204 }, { body: 'Done' }, { body: '<h1>Buy more data</h1>' })
  expect(await api('GET', '/x')).toBeNull()
  expect(await api('DELETE', '/x')).toBeNull()
  expect(await failureOf(api('GET', '/x'))).toMatchObject({ status: 0, code: 'NETWORK' })
})

test.each([
  ['as they are', '{"name":"Zawadi \u202eNjeri\u2069","owes":{"cents":210000}}'],
  ['escaped', String.raw`{"name":"Zawadi \u202ENjeri\u2069","owes":{"cents":210000}}`],
])('marks that would turn an amount round are taken out (%s)', async (_, body) => {
  const plain = { name: 'Zawadi Njeri', owes: { cents: 210000 } }
  server({ body }, { status: 409, body })
  expect(await api('GET', '/x')).toEqual(plain)
  expect(await failureOf(api('POST', '/x'))).toMatchObject({ details: plain })
})

test('the server’s clock counts once it is more than a minute off, also after a restart', async () => {
  type Clock = typeof import('./serverClock')
  const clock = jest.requireActual<Clock>('./serverClock')
  const off = ({ serverNow }: Clock) => Math.round(Math.abs(serverNow() - Date.now()) / 1000)
  const dated = (ms: number) => ({ headers: { date: new Date(Date.now() + ms).toUTCString() } })
  const restart = async () => {
    let next = clock
    jest.isolateModules(() => (next = jest.requireActual<Clock>('./serverClock')))
    await next.recallServerTime()
    return next
  }

  server(dated(3_600_000), dated(30_000))
  await api('GET', '/x')
  expect(off(clock)).toBeGreaterThan(3597)
  expect(off(await restart())).toBe(off(clock))

  await api('GET', '/x')
  expect(off(clock)).toBe(0)
  expect(off(await restart())).toBe(0)
})

test('what the app has given up on never goes out, not even once the token is there', async () => {
  jest.useFakeTimers()
  const sent = server({})
  let giveToken = (_: string) => {}
  setTokenProvider(() => new Promise((resolve) => (giveToken = resolve)))
  const failure = failureOf(api('POST', '/payments'))
  await jest.advanceTimersByTimeAsync(20_000)
  expect(await failure).toMatchObject({ code: 'NETWORK' })
  giveToken('late')
  await jest.advanceTimersByTimeAsync(1_000)
  expect(sent).toEqual([])
})

test('an address carries what people type, and asks only for what has a value', () => {
  const list = at`/tags/${'a/b?c=é'}/posts${{ q: 'Ngong & Co', cursor: null, sort: '', page: 0 }}`
  expect(list).toBe('/tags/a%2Fb%3Fc%3D%C3%A9/posts?q=Ngong%20%26%20Co&page=0')
  expect(at`${'/bookings/b1/split'}/members/${'m 2'}${{ cursor: undefined }}`).toBe(
    '/bookings/b1/split/members/m%202',
  )
})
