import * as SecureStore from 'expo-secure-store'

/** Encrypted by the phone's keystore: tokens, the device identity, check-in keys. */
export const secureStorage = {
  get: (key: string) => SecureStore.getItemAsync(key),
  set: (key: string, text: string) => SecureStore.setItemAsync(key, text),
  remove: (key: string) => SecureStore.deleteItemAsync(key),
}
