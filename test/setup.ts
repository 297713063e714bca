/* The phone's own services, as a test has them. Everything above them runs for real. */
import 'react-native-gesture-handler/jestSetup'

jest.mock('@react-native-async-storage/async-storage', () =>
  jest.requireActual('@react-native-async-storage/async-storage/jest/async-storage-mock'),
)

jest.mock('expo-secure-store', () => {
  const entries = new Map<string, string>()
  return {
    getItemAsync: async (key: string) => entries.get(key) ?? null,
    setItemAsync: async (key: string, value: string) => void entries.set(key, value),
    deleteItemAsync: async (key: string) => void entries.delete(key),
  }
})

jest.mock('socket.io-client', () => {
  const { connectToSandbox } =
    jest.requireActual<typeof import('./sandboxConnection')>('./sandboxConnection')
  return { io: connectToSandbox }
})

jest.mock('expo-splash-screen', () => ({
  preventAutoHideAsync: async () => true,
  hide: () => {},
}))

jest.mock('expo-font', () => ({
  ...jest.requireActual<typeof import('expo-font')>('expo-font'),
  useFonts: () => [true, null],
}))

jest.mock('expo-device', () => ({ isDevice: false }))
