import type { Auth, User } from 'firebase/auth'

import { ApiError } from '@/core/api/client'
import { inItsWords } from '@/core/errorForPeople'
import { IDENTITY_PROVIDER } from '@/core/settings'

import { openAuth } from './openAuth'

/**
 * The server checks who someone is and hands out a custom token; the identity provider turns it
 * into a session that outlives restarts and issues the bearer tokens.
 */
export const firebaseConfigured = Boolean(
  IDENTITY_PROVIDER.apiKey && IDENTITY_PROVIDER.projectId && IDENTITY_PROVIDER.appId,
)

let opened: Promise<Auth> | undefined

/** Loads the provider's library at the first need, once. */
function auth() {
  if (!firebaseConfigured) throw new Error('FIREBASE_NOT_CONFIGURED')
  return (opened ??= openAuth(IDENTITY_PROVIDER))
}

export async function firebaseSignIn(customToken: string): Promise<void> {
  const { signInWithCustomToken } = await import('firebase/auth')
  await signInWithCustomToken(await auth(), customToken).catch((failure: { code?: string }) => {
    const isOffline = failure.code === 'auth/network-request-failed'
    throw isOffline ? new ApiError(0, 'NETWORK') : inItsWords(failure)
  })
}

export async function firebaseIdToken(fresh = false): Promise<string | null> {
  if (!firebaseConfigured) return null
  const user = (await auth()).currentUser
  return user ? user.getIdToken(fresh) : null
}

/** The person whose session survived the restart: the provider's first word after the start. */
export async function firebaseRestoredUser(): Promise<User | null> {
  if (!firebaseConfigured) return null
  const client = await auth()
  await client.authStateReady()
  return client.currentUser
}

/** Calls back when the provider ends the session, until the returned function is called. */
export function onSessionEnd(ended: () => void): () => void {
  if (!firebaseConfigured) return () => {}
  let isSignedIn = false
  const listening = auth()
    .then((client) =>
      client.onAuthStateChanged((user) => {
        if (isSignedIn && !user) ended()
        isSignedIn = user !== null
      }),
    )
    // Without its library there is no session that could end.
    .catch(() => () => {})
  return () => void listening.then((stop) => stop())
}

export async function firebaseSignOut(): Promise<void> {
  if (!firebaseConfigured) return
  await auth()
    .then((client) => client.signOut())
    .catch(() => {})
}
