import AsyncStorage from '@react-native-async-storage/async-storage'
import type { FirebaseOptions } from 'firebase/app'
import type { Auth, Persistence } from 'firebase/auth'

/** Only the phone's build of the library has this one, so its types leave it out. */
type PhoneAuth = {
  getReactNativePersistence: (storage: typeof AsyncStorage) => Persistence
}

/** The provider's client, keeping its session in the phone's plain storage. */
export async function openAuth(options: FirebaseOptions): Promise<Auth> {
  const { getApp, getApps, initializeApp } = await import('firebase/app')
  const library = await import('firebase/auth')
  const { getReactNativePersistence } = library as unknown as PhoneAuth
  const app = getApps().length > 0 ? getApp() : initializeApp(options)
  try {
    return library.initializeAuth(app, { persistence: getReactNativePersistence(AsyncStorage) })
  } catch {
    return library.getAuth(app) // A reload during development finds the client already there.
  }
}
