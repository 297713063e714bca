import { Text } from 'react-native'

import { closeLiveSocket } from '@/core/realtime/sockets'
import { useClosedAccount } from '@/core/realtime/useClosedAccount'
import { Button } from '@/core/ui/Button'
import { personId } from '@sandbox/people/seed'
import { createSandbox, openApp, screen } from '@test/openApp'
import { pass, press, see } from '@test/person'

import { useAuth } from './AuthProvider'
import { firebaseSignOut } from './identityProvider'

/* The identity provider's own library, and a provider whose tokens have run out by the next call. */

jest.mock('@/core/settings', () => ({
  ...jest.requireActual<object>('@/core/settings'),
  IDENTITY_PROVIDER: { apiKey: 'key', authDomain: '', projectId: 'zuvo', appId: '1' },
}))

// Jest can't read this file of the library, which knows nothing that matters here.
jest.mock('../../../node_modules/@firebase/util/dist/postinstall.mjs', () => ({
  getDefaultsFromPostinstall: () => undefined,
}))

const sandbox = createSandbox()
const asha = sandbox.world.people.get(personId('renter'))!
const token = sandbox.tokenOf(asha)

const renewed = () =>
  Response.json({ access_token: token, refresh_token: 'again', expires_in: '0' })
const refused = () => Response.json({ error: { message: 'TOKEN_EXPIRED' } }, { status: 400 })
const broken = () => Response.json({ error: { message: 'UNAVAILABLE' } }, { status: 503 })
const offline = () => Promise.reject(new TypeError('Network request failed'))

/** What the provider answers when a token is to be renewed, and our own server. */
let renew: () => Response | Promise<Response>
let serve: typeof fetch

async function answer(input: RequestInfo | URL, init?: RequestInit) {
  const address = String(input)
  if (address.includes(':signInWithCustomToken')) {
    return Response.json({ idToken: token, refreshToken: 'again', expiresIn: '0' })
  }
  if (address.includes(':lookup')) return Response.json({ users: [{ localId: asha.id }] })
  return address.includes('securetoken') ? renew() : serve(input, init)
}

function WhoIsIn() {
  const { status, signIn, signOut, refresh } = useAuth()
  useClosedAccount(status === 'signed_in', signOut)
  return (
    <>
      <Text>{status}</Text>
      <Button title="Sign in" onPress={() => void signIn('custom')} />
      <Button title="Load" onPress={() => void refresh().catch(() => {})} />
      <Button title="Sign out" onPress={() => void signOut()} />
    </>
  )
}

const signIn = async () => {
  await press('Sign in')
  await see('signed_in')
}

beforeEach(async () => {
  closeLiveSocket()
  await openApp('/', { routes: { index: WhoIsIn }, sandbox })
  renew = renewed
  serve = globalThis.fetch
  globalThis.fetch = answer
  await see('signed_out')
  await signIn()
})

afterEach(firebaseSignOut)

test('whose session the provider has ended is signed out, told so, and can sign in again', async () => {
  renew = refused
  await press('Load')
  await see('signed_out')
  await see('You’ve been signed out')
  await press('OK')

  renew = renewed
  await signIn()
  await press('Load')
  await see('signed_in')
  expect(screen.queryByText('You’ve been signed out')).toBeNull()
})

test.each([
  ['a lost connection', () => (renew = offline)],
  ['a provider that fails', () => (renew = broken)],
  ['a server that refuses a call', () => (serve = async () => Response.json({}, { status: 401 }))],
])('%s signs nobody out', async (_, fail) => {
  fail()
  await press('Load')
  await pass(100)
  await see('signed_in')
})

test('whoever signs out isn’t told so, though the session had ended before', async () => {
  renew = refused
  await press('Sign out')
  await pass(100)
  await see('signed_out')
  expect(screen.queryByText('You’ve been signed out')).toBeNull()
})
