import { storage } from './storage'

/**
 * A browser has no keystore. The browser build only serves to try and test the app, against
 * made-up accounts, so plain storage under a prefix of its own will do.
 */
export const secureStorage = {
  get: (key: string) => storage.get(`secure.${key}`),
  set: (key: string, text: string) => storage.set(`secure.${key}`, text),
  remove: (key: string) => storage.remove(`secure.${key}`),
}
