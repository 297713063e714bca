import { answerCard, openCardPage, sendPrompt } from './payments/payers'
import { personId } from './people/seed'
import { createSandbox } from './sandbox'

const START = Date.parse('2027-01-15T12:00:00+03:00')

function open() {
  let time = START
  const sandbox = createSandbox({ now: () => time })
  const call = (path: string, init?: RequestInit) =>
    sandbox.fetch(new Request(`http://sandbox${path}`, init))
  return {
    ...sandbox,
    get: (path: string, headers: Record<string, string> = {}) => call(path, { headers }),
    post: (path: string, body: unknown = {}) =>
      call(path, {
        method: 'POST',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify(body),
      }),
    pass: (ms: number) => {
      time += ms
      sandbox.tick()
    },
  }
}

const pitch = { phone: '+254712345678', amountCents: 125_000, purpose: 'Booking ZV-2027-0000012' }

it.each([
  [{ offline: true }, 502],
  [{ failing: true }, 500],
  [{ minVersion: '2.0.0' }, 426],
])('disturbs the app’s calls with %j, and only until it is taken back', async (trouble, status) => {
  const { get, post } = open()
  const before = await (await get('/sandbox/controls')).json()
  const config = () => get('/v1/app/config', { 'x-app-version': '1.9.0' })

  await post('/sandbox/controls', trouble)
  const answer = await config()
  expect(answer.status).toBe(status)
  expect(answer.headers.get('date')).toMatch('09:00:00 GMT')
  await post('/sandbox/controls', before)
  expect((await config()).status).toBe(200)
})

it('tells an app that is too old which version it needs', async () => {
  const { get, post } = open()
  await post('/sandbox/controls', { minVersion: '2.0.0' })
  const old = { 'x-app-version': '1.9.0' }
  expect(await (await get('/v1/users/me', old)).json()).toMatchObject({
    message: 'UPDATE_REQUIRED',
    min_version: '2.0.0',
  })
  expect(await (await get('/v1/app/version', old)).json()).toMatchObject({ min_version: '2.0.0' })
})

it('refuses a control that doesn’t exist, or a value it can’t have', async () => {
  const { post, world } = open()
  const before = { ...world.controls }
  for (const wrong of [{ ofline: true }, { offline: 'yes' }, { toString: true }]) {
    expect((await post('/sandbox/controls', { failing: true, ...wrong })).status).toBe(400)
  }
  expect(world.controls).toEqual(before)
})

it('pays a prompt that is left alone for five seconds, unless told to wait', async () => {
  const { world, pass, post } = open()
  const answers: unknown[] = []
  world.onPromptAnswered.push(({ id, answer }) => answers.push([id, answer]))

  const first = sendPrompt(world, pitch)
  pass(4999)
  expect(answers).toEqual([])
  pass(1)
  expect(answers).toEqual([[first.id, 'paid']])

  await post('/sandbox/controls', { promptsWait: true })
  const second = sendPrompt(world, pitch)
  pass(60_000)
  expect(second.status).toBe('open')
  await post(`/sandbox/prompts/${second.id}`, { answer: 'wrong_pin' })
  expect((await post(`/sandbox/prompts/${second.id}`, { answer: 'paid' })).status).toBe(409)
  expect(answers.slice(1)).toEqual([[second.id, 'wrong_pin']])
})

it('starts over: what happened is gone, people stay signed in, and payments still hear of payers', async () => {
  const { world, tokenOf, get, post } = open()
  const renter = world.people.get(personId('renter'))
  if (!renter) throw new Error('No renter')
  const signedIn = { authorization: `Bearer ${tokenOf(renter)}` }
  const heard = jest.fn()
  world.onCardAnswered.push(heard)
  renter.record.full_name = 'Somebody Else'
  sendPrompt(world, pitch)
  await post('/sandbox/controls', { clockOffsetMs: 3_600_000 })
  expect((await get('/v1/users/me', signedIn)).headers.get('date')).toMatch('10:00:00 GMT')

  await post('/sandbox/start-over', { clockOffsetMs: 7_200_000 })
  expect((await get('/v1/users/me', signedIn)).headers.get('date')).toMatch('11:00:00 GMT')

  await post('/sandbox/start-over')
  const me = await get('/v1/users/me', signedIn)
  expect(me.headers.get('date')).toMatch('09:00:00 GMT')
  expect(await me.json()).toMatchObject({ full_name: 'Asha Wanjiru' })
  expect(world.prompts).toEqual([])
  answerCard(world, openCardPage(world, pitch), 'paid')
  expect(heard).toHaveBeenCalledTimes(1)
})

it('shows texts from outside as texts, and follows web links only', async () => {
  const { world, get } = open()
  const mail = { at: START, kind: 'mail' as const, to: '"><img src=x>@example.com' }
  world.sent.push(
    { ...mail, id: '1', text: '<script>alert(1)</script>', link: 'javascript:alert(1)' },
    { ...mail, id: '2', text: 'Pay your share', link: 'https://zuvo.example/pay/1?a=b&c=d' },
  )
  const page = await (await get('/')).text()
  expect(page).not.toMatch(/<script>alert|<img src=x|javascript:/)
  expect(page).toContain('href="https://zuvo.example/pay/1?a=b&amp;c=d"')
})
