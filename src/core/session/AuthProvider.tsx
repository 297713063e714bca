import { createContext, use, useEffect, useRef, useState, type ReactNode } from 'react'
import { AppState } from 'react-native'

import { api, ApiError, setTokenProvider, type TokenProvider } from '@/core/api/client'
import type { CurrentUser } from '@/core/api/records/user'
import { savedUser } from '@/core/cache/savedCache'
import { secureStorage } from '@/core/device/secureStorage'
import { registerForPush, unregisterPush } from '@/core/realtime/push'
import { closeChatSocket, closeLiveSocket } from '@/core/realtime/sockets'

import {
  firebaseConfigured,
  firebaseIdToken,
  firebaseRestoredUser,
  firebaseSignIn,
  firebaseSignOut,
} from './identityProvider'

const TOKEN_KEY = 'zuvo.auth.token'
const RETRY_MS = 10_000

export type AuthSession = {
  /** "loading" only until the last sign-in is restored at start. */
  status: 'loading' | 'signed_in' | 'signed_out'
  /** The signed-in person. Null while signed in if they could never be loaded on this phone. */
  me: CurrentUser | null
  /** `me` is the record saved on the phone, since the server can't be asked yet. */
  meIsSaved: boolean
  /** Signs in with the token of a sign-in reply. */
  signIn: (token: string) => Promise<CurrentUser>
  signOut: () => Promise<void>
  /** Loads `me` again. */
  refresh: () => Promise<void>
}

type State = Pick<AuthSession, 'status' | 'me' | 'meIsSaved'>
const LOADING: State = { status: 'loading', me: null, meIsSaved: false }
const SIGNED_OUT: State = { status: 'signed_out', me: null, meIsSaved: false }

/** Tokens of a server without identity provider, as the sandbox is: sent as they stand. */
const isDeveloperToken = (token: string) => token.startsWith('dev:')
const developerToken =
  (token: string): TokenProvider =>
  async () =>
    token
const noToken: TokenProvider = async () => null

async function installToken(token: string) {
  if (isDeveloperToken(token)) {
    await secureStorage.set(TOKEN_KEY, token)
    setTokenProvider(developerToken(token))
    return
  }
  if (!firebaseConfigured) {
    throw new Error('This app build is missing its Firebase config (EXPO_PUBLIC_FIREBASE_*).')
  }
  await secureStorage.remove(TOKEN_KEY)
  await firebaseSignIn(token)
  setTokenProvider(firebaseIdToken)
}

/** Whether a sign-in of an earlier run still stands. Storage that fails counts as none. */
async function restoreToken(): Promise<boolean> {
  const restored = await firebaseRestoredUser().catch(() => null)
  if (restored) {
    setTokenProvider(firebaseIdToken)
    return true
  }
  const stored = await secureStorage.get(TOKEN_KEY).catch(() => null)
  if (!stored) return false
  setTokenProvider(developerToken(stored))
  return true
}

async function tearDown() {
  await secureStorage.remove(TOKEN_KEY).catch(() => {})
  // Before the provider forgets the person, or the request would go out without a token.
  await unregisterPush()
  await firebaseSignOut()
  closeChatSocket()
  closeLiveSocket()
  setTokenProvider(noToken)
}

const Session = createContext<AuthSession | null>(null)

/** The session of the signed-in person. */
export function useAuth(): AuthSession {
  const session = use(Session)
  if (!session) throw new Error('useAuth must be used inside AuthProvider')
  return session
}

export function AuthProvider({ children }: { children: ReactNode }) {
  const [state, setState] = useState<State>(LOADING)
  /** Grows with every sign-in and sign-out: an answer that was asked for before one is dropped. */
  const era = useRef(0)

  const load = async () => {
    const askedIn = era.current
    const me = await api<CurrentUser>('GET', '/users/me')
    if (askedIn !== era.current) return me
    setState({ status: 'signed_in', me, meIsSaved: false })
    void registerForPush()
    return me
  }

  const signOut = async () => {
    era.current += 1
    await tearDown()
    setState(SIGNED_OUT)
  }

  const restore = async () => {
    if (!(await restoreToken())) return setState(SIGNED_OUT)
    try {
      await load()
    } catch (error) {
      if (error instanceof ApiError && (error.status === 401 || error.status === 403)) {
        return signOut()
      }
      const saved = await savedUser()
      setState({ status: 'signed_in', me: saved, meIsSaved: saved !== null })
    }
  }

  useEffect(() => {
    void restore()
    // eslint-disable-next-line react-hooks/exhaustive-deps -- once, at the start of the app
  }, [])

  // Someone known only from the phone, or not at all, is asked for again until the server answers.
  const unconfirmed = state.status === 'signed_in' && (state.me === null || state.meIsSaved)
  useEffect(() => {
    if (!unconfirmed) return
    const retry = () => void load().catch(() => {})
    const timer = setInterval(() => AppState.currentState !== 'background' && retry(), RETRY_MS)
    const appState = AppState.addEventListener('change', (now) => now === 'active' && retry())
    return () => {
      clearInterval(timer)
      appState.remove()
    }
  }, [unconfirmed])

  const signIn = async (token: string) => {
    await installToken(token)
    era.current += 1
    return load()
  }
  const refresh = async () => {
    await load()
  }

  return <Session value={{ ...state, signIn, signOut, refresh }}>{children}</Session>
}
