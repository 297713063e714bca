import type { FirebaseOptions } from 'firebase/app'
import type { Auth } from 'firebase/auth'

/** The browser's library keeps its session by itself. */
export async function openAuth(options: FirebaseOptions): Promise<Auth> {
  const { getApp, getApps, initializeApp } = await import('firebase/app')
  const { getAuth } = await import('firebase/auth')
  return getAuth(getApps().length > 0 ? getApp() : initializeApp(options))
}
