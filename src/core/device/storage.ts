import AsyncStorage from '@react-native-async-storage/async-storage'

/** Plain key-value storage, for caches, drafts and preferences. Nothing secret goes in here. */
export const storage = {
  get: (key: string) => AsyncStorage.getItem(key),
  set: (key: string, text: string) => AsyncStorage.setItem(key, text),
  remove: (key: string) => AsyncStorage.removeItem(key),
}
