import { act, renderHook, waitFor } from '@testing-library/react-native'
import type { ReactNode } from 'react'

import { currentToken } from '@/core/api/client'
import { APP_VERSION } from '@/core/api/version'
import { secureStorage } from '@/core/device/secureStorage'
import { storage } from '@/core/device/storage'
import { liveSocket } from '@/core/realtime/sockets'
import * as dialog from '@/core/ui/dialog'
import { personId } from '@sandbox/people/seed'
import { createSandbox } from '@sandbox/sandbox'
import { loseConnection, useSandbox } from '@test/sandboxConnection'

import { AuthProvider, useAuth } from './AuthProvider'

const TOKEN = 'zuvo.auth.token'

const sandbox = createSandbox()
const asha = sandbox.world.people.get(personId('renter'))!

const start = () =>
  renderHook(useAuth, {
    wrapper: ({ children }: { children: ReactNode }) => <AuthProvider>{children}</AuthProvider>,
  }).result

beforeEach(async () => {
  useSandbox(sandbox)
  await storage.remove('zuvo.query-cache.v1')
  await secureStorage.set(TOKEN, sandbox.tokenOf(asha))
})

test('a sign-in outlives a restart, until signing out', async () => {
  const session = start()
  await waitFor(() => expect(session.current.me?.full_name).toBe('Asha Wanjiru'))

  await act(() => session.current.signOut())
  expect(session.current).toMatchObject({ status: 'signed_out', me: null })
  expect(await currentToken()).toBeNull()
  expect(await secureStorage.get(TOKEN)).toBeNull()
})

test('a token that the server no longer takes signs out', async () => {
  await secureStorage.set(TOKEN, 'dev:nobody')
  const session = start()
  await waitFor(() => expect(session.current.status).toBe('signed_out'))
  expect(await secureStorage.get(TOKEN)).toBeNull()
})

test('a start that finds no sign-in leaves no channel open to the next person', async () => {
  await secureStorage.remove(TOKEN)
  const opened = liveSocket()
  const session = start()
  await waitFor(() => expect(session.current.status).toBe('signed_out'))
  expect(liveSocket()).not.toBe(opened)
})

test('whose sign-in has ended since the last start is told so, but nobody who had signed out', async () => {
  const tellings = jest.spyOn(dialog, 'tell')
  await secureStorage.remove(TOKEN)
  const signedOut = start()
  await waitFor(() => expect(signedOut.current.status).toBe('signed_out'))
  expect(tellings).not.toHaveBeenCalled()

  const me = { id: asha.id }
  await storage.set(
    'zuvo.query-cache.v1',
    JSON.stringify({ userId: asha.id, version: '0', savedAt: 0, me, state: {} }),
  )
  const ended = start()
  await waitFor(() => expect(ended.current.status).toBe('signed_out'))
  expect(tellings).toHaveBeenCalledWith('You’ve been signed out', expect.any(String))
})

test('without a connection the person saved on the phone stands in, until the server answers', async () => {
  const me = { id: asha.id, full_name: 'Asha, saved' }
  await storage.set(
    'zuvo.query-cache.v1',
    JSON.stringify({ userId: asha.id, version: '0', savedAt: 0, me, state: {} }),
  )
  jest.useFakeTimers()
  loseConnection()
  const session = start()
  await waitFor(() => expect(session.current.status).toBe('signed_in'))
  expect(session.current).toMatchObject({ me, meIsSaved: true })

  useSandbox(sandbox)
  await waitFor(() => expect(session.current.meIsSaved).toBe(false), { timeout: 15_000 })
  expect(session.current.me?.full_name).toBe('Asha Wanjiru')
  jest.useRealTimers()
})

test.each([
  ['today', Date.now, 0],
  ['some days ago', () => 0, 2500],
])(
  'who used the app %s doesn’t wait long for the server, which may still refuse',
  async (_, savedAt, ms) => {
    const me = { id: asha.id, full_name: 'Asha, saved' }
    const entry = { userId: asha.id, version: APP_VERSION, savedAt: savedAt(), me }
    await storage.set('zuvo.query-cache.v1', JSON.stringify(entry))
    jest.useFakeTimers()
    let answer = (_: Response) => {}
    globalThis.fetch = () => new Promise((resolve) => (answer = resolve))
    const session = start()
    await act(() => jest.advanceTimersByTimeAsync(ms))
    expect(session.current).toMatchObject({ status: 'signed_in', me, meIsSaved: true })

    answer(Response.json({}, { status: 403 }))
    await act(() => jest.advanceTimersByTimeAsync(100))
    expect(session.current.status).toBe('signed_out')
    jest.useRealTimers()
  },
)

test.each(['{}', 'null', '[]'])('a reply that names nobody is no sign-in: %s', async (body) => {
  globalThis.fetch = async () => new Response(body)
  const session = start()
  await waitFor(() => expect(session.current.status).toBe('signed_in'))
  expect(session.current.me).toBeNull()
})

test('an answer that arrives after signing out signs nobody in again', async () => {
  const session = start()
  await waitFor(() => expect(session.current.status).toBe('signed_in'))
  await act(async () => {
    const late = session.current.refresh()
    await session.current.signOut()
    await late.catch(() => {})
  })
  expect(session.current).toMatchObject({ status: 'signed_out', me: null })
})

test('a custom token needs the identity provider, and changes nothing without it', async () => {
  const session = start()
  await waitFor(() => expect(session.current.status).toBe('signed_in'))
  await expect(session.current.signIn('custom')).rejects.toThrow(/missing its Firebase config/)
  expect(await secureStorage.get(TOKEN)).toBe(sandbox.tokenOf(asha))
})
