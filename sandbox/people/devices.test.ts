import type { Device } from '@/core/api/records/user'
import { DAY_MS } from '@/rules'

import { openSandbox } from '../testClient'
import { PASSWORD } from './seed'

const ASHA = '0712345678'

function openPhones() {
  const sandbox = openSandbox()
  const { fetch, hub, pass, world } = sandbox

  /** Signs Asha in on a phone, and gives what its app can do and has heard. */
  const signInOn = async (device: string) => {
    const call = async <T>(method: string, path: string, body?: object, token?: string) => {
      const reply = await fetch(
        new Request(`http://sandbox/v1${path}`, {
          method,
          headers: {
            'content-type': 'application/json',
            'user-agent': `Chrome on ${device}`,
            ...(token && { 'x-zuvo-device': device, authorization: `Bearer ${token}` }),
          },
          body: body && JSON.stringify(body),
        }),
      )
      const answer = await reply.json()
      if (!reply.ok) throw new Error(answer.error)
      return answer as T
    }
    pass(1000)
    const { firebase_custom_token: token } = await call<{ firebase_custom_token: string }>(
      'POST',
      '/auth/login',
      { identifier: ASHA, password: PASSWORD },
    )
    const heard: unknown[] = []
    const listen = () =>
      hub.connect('live', token, (event, payload) => heard.push({ event, payload }))
    listen()
    const app = <T>(method: string, path: string) => call<T>(method, path, undefined, token)
    await app('GET', '/users/me')
    return { app, heard, listen }
  }

  const submit = (path: string, fields: Record<string, string>) =>
    fetch(
      new Request(`http://sandbox${path}`, { method: 'POST', body: new URLSearchParams(fields) }),
    )
  const mails = () => world.sent.filter(({ kind }) => kind === 'mail')
  return { ...sandbox, signInOn, submit, mails }
}

test('a forgotten phone is listed again after a new sign-in there, and its owner told', async () => {
  const { signInOn, mails, pass } = openPhones()
  const linux = await signInOn('Linux')
  expect(mails()).toHaveLength(0)
  const windows = await signInOn('Windows')
  expect(mails()).toMatchObject([{ text: expect.stringContaining('Chrome on Windows') }])

  const list = () => linux.app<Device[]>('GET', '/users/me/devices')
  const labels = async () => (await list()).map(({ label, current }) => [label, current])
  expect(await labels()).toEqual([
    ['Chrome on Linux', true],
    ['Chrome on Windows', false],
  ])
  const [own, other] = await list()
  const left = await linux.app<Device[]>('DELETE', `/users/me/devices/${other?.id}`)
  expect(left).toHaveLength(1)
  await expect(linux.app('DELETE', `/users/me/devices/${own?.id}`)).rejects.toThrow('DEVICE_IN_USE')

  pass(DAY_MS)
  await windows.app('GET', '/users/me')
  expect(await labels()).toHaveLength(1)
  await signInOn('Windows')
  expect(await labels()).toHaveLength(2)
  expect(mails()).toHaveLength(2)
})

test('a new password signs out all phones, the one in hand too', async () => {
  const { signInOn, submit, world } = openPhones()
  const phones = [await signInOn('Linux'), await signInOn('Windows')]
  // Whoever looks last may be a stranger.
  for (const { app } of phones) await app('GET', '/users/me/devices')

  const page = '/signin?reset=1'
  await submit(page, { identifier: ASHA })
  const otp = world.sent.at(-1)?.code ?? ''
  const set = (password: string) => submit(page, { identifier: ASHA, otp, password })
  expect((await set('short')).status).toBe(400)
  expect((await set('nairobi2027')).status).toBe(200)

  const end = { event: 'live:account-closed', payload: { reason: 'new_password' } }
  for (const { app, heard, listen } of phones) {
    await expect(app('GET', '/users/me')).rejects.toThrow('UNAUTHORIZED')
    expect(heard).toEqual([end])
    // An app that was closed then hears it when it opens.
    listen()
    expect(heard).toEqual([end, end])
  }
})
