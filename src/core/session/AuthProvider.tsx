import {
  createContext,
  use,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
  type ReactNode,
} from 'react'
import { AppState } from 'react-native'

import { api, ApiError, setTokenProvider, type TokenProvider } from '@/core/api/client'
import type { CurrentUser } from '@/core/api/records/user'
import { savedUser } from '@/core/cache/savedCache'
import { secureStorage } from '@/core/device/secureStorage'
import { ErrorForPeople } from '@/core/errorForPeople'
import { dropForm } from '@/core/forms/keptForms'
import { registerForPush, unregisterPush } from '@/core/realtime/push'
import { closeChatSocket, closeLiveSocket } from '@/core/realtime/sockets'
import { tellSessionEnd, whileLeaving } from '@/core/realtime/useClosedAccount'
import { closeDialogs } from '@/core/ui/dialog'
import { clearToasts } from '@/core/ui/toast'

import {
  firebaseConfigured,
  firebaseIdToken,
  firebaseRestoredUser,
  firebaseSignIn,
  firebaseSignOut,
} from './identityProvider'

const TOKEN_KEY = 'zuvo.auth.token'
const RETRY_MS = 10_000
/** How long a start waits for the server where the phone knows who used it some days ago. */
const START_PATIENCE_MS = 2500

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
    // Where it can't be kept, the sign-in lasts for this run.
    await secureStorage.set(TOKEN_KEY, token).catch(() => {})
    setTokenProvider(developerToken(token))
    return
  }
  if (!firebaseConfigured) {
    throw new ErrorForPeople(
      'This app build is missing its Firebase config (EXPO_PUBLIC_FIREBASE_*).',
    )
  }
  // At worst it stays: the provider's session is looked for first.
  await secureStorage.remove(TOKEN_KEY).catch(() => {})
  await firebaseSignIn(token)
  setTokenProvider(firebaseIdToken)
}

/** Where the tokens of an earlier run's sign-in come from. Storage that fails counts as none. */
async function restoreTokens(): Promise<TokenProvider | null> {
  if (await firebaseRestoredUser().catch(() => null)) return firebaseIdToken
  const stored = await secureStorage.get(TOKEN_KEY).catch(() => null)
  return stored ? developerToken(stored) : null
}

function closeChannels() {
  closeChatSocket()
  closeLiveSocket()
}

async function tearDown() {
  await secureStorage.remove(TOKEN_KEY).catch(() => {})
  // Before the provider forgets the person, or the request would go out without a token.
  await unregisterPush()
  await firebaseSignOut()
  closeChannels()
  setTokenProvider(noToken)
}

const isRefused = (error: unknown) =>
  error instanceof ApiError && (error.status === 401 || error.status === 403)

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
    const me = await api<CurrentUser | null>('GET', '/users/me')
    if (!me?.id) throw new Error('The reply names nobody.')
    if (askedIn === era.current) setState({ status: 'signed_in', me, meIsSaved: false })
    return me
  }

  const signOut = () =>
    whileLeaving(async () => {
      era.current += 1
      await tearDown()
      setState(SIGNED_OUT)
      // They stand above all screens, and belong to whoever is gone.
      closeDialogs()
      clearToasts()
    })

  /** Ends the start before the server has told who this is. */
  const standIn = (saved: CurrentUser | null) =>
    setState((now) =>
      now.status === 'loading'
        ? { status: 'signed_in', me: saved, meIsSaved: saved !== null }
        : now,
    )

  /** Ends a start that has found no sign-in. Whoever stood in may have opened the channels. */
  const standDown = (hadSignedIn: boolean) => {
    closeChannels()
    setState(SIGNED_OUT)
    if (hadSignedIn) void tellSessionEnd()
  }

  /** The server's first word on a restored sign-in: who it is, or that it no longer stands. */
  const confirm = async () => {
    const askedIn = era.current
    try {
      await load()
    } catch (error) {
      if (askedIn !== era.current) return
      if (isRefused(error)) await signOut()
      else if (state.status === 'loading') standIn((await savedUser())?.me ?? null)
    }
  }

  const restore = useEffectEvent(() => {
    const tokens = restoreTokens()
    // What is asked of the server before they are known waits for them.
    setTokenProvider(async (fresh) => (await tokens)?.(fresh) ?? null)
    // Whoever used the app today starts at once. The server is asked meanwhile, and may refuse.
    let patience: ReturnType<typeof setTimeout> | undefined
    const known = savedUser()
    void known.then((saved) => {
      if (saved?.isOfToday) standIn(saved.me)
      else if (saved) patience = setTimeout(() => standIn(saved.me), START_PATIENCE_MS)
    })
    void tokens
      // Signing out takes what was saved with it: where that is still there, the session has ended.
      .then(async (found) => (found ? confirm() : standDown((await known) !== null)))
      .then(() => clearTimeout(patience))
  })
  useEffect(() => restore(), [])

  // Someone known only from the phone, or not at all, is asked for again until the server answers.
  const unconfirmed = state.status === 'signed_in' && (state.me === null || state.meIsSaved)
  const retry = useEffectEvent(() => void confirm())
  useEffect(() => {
    if (!unconfirmed) return
    const timer = setInterval(() => AppState.currentState !== 'background' && retry(), RETRY_MS)
    const appState = AppState.addEventListener('change', (now) => now === 'active' && retry())
    return () => {
      clearInterval(timer)
      appState.remove()
    }
  }, [unconfirmed])

  // After each load, and only once the screen that waited for it is drawn.
  const confirmed = state.meIsSaved ? null : state.me
  useEffect(() => {
    if (confirmed) void registerForPush()
  }, [confirmed])

  const signIn = async (token: string) => {
    await installToken(token)
    // Whoever had begun to type for an account has one. The next person on this phone isn't to read that.
    void dropForm('account')
    era.current += 1
    return load()
  }
  const refresh = async () => {
    await load()
  }

  return <Session value={{ ...state, signIn, signOut, refresh }}>{children}</Session>
}
