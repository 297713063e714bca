/* The phone's own services, as a test has them. Everything above them runs for real. */
import 'react-native-gesture-handler/jestSetup'

import { configure } from '@testing-library/react-native'
import * as React from 'react'

import { PhoneUpload } from './phoneUpload'

// React takes a stack for each element, the double of the clock remembers each look at it, and an
// error notes 100 lines of where it was: without them the tests are a quarter faster.
const { __CLIENT_INTERNALS_DO_NOT_USE_OR_WARN_USERS_THEY_CANNOT_UPGRADE: react } =
  React as unknown as Record<string, object>
Object.defineProperty(react, 'recentlyCreatedOwnerStacks', { get: () => Infinity, set: () => {} })
performance.now = () => Date.now()
// This phone is always idle.
globalThis.requestIdleCallback = (run) => {
  run({ didTimeout: false, timeRemaining: () => 50 })
  return 0
}
globalThis.cancelIdleCallback = () => {}
Error.stackTraceLimit = 10

// What the app would still do later, such as to forget a list tomorrow, keeps no process from ending.
for (const name of ['setTimeout', 'setInterval'] as const) {
  const start = globalThis[name] as (...given: unknown[]) => NodeJS.Timeout
  Object.assign(globalThis, { [name]: (...given: unknown[]) => start(...given).unref() })
}

// What a busy machine takes for a screen, with room to spare.
configure({ asyncUtilTimeout: 5000 })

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

jest.mock('expo-device', () => ({ isDevice: false }))

// The router's test kit loads the double of all animations for every test. Few show any.
jest.mock('react-native-reanimated/mock', () => ({ default: {} }))

jest.mock('react-native-worklets', () => jest.requireActual('react-native-worklets/src/mock'))

// The phone's own form, which takes the names of files.
globalThis.FormData = jest
  .requireActual('expo/src/winter/FormData')
  .installFormDataPatch(jest.requireActual('react-native/Libraries/Network/FormData').default)

globalThis.XMLHttpRequest = PhoneUpload as unknown as typeof XMLHttpRequest

jest.mock('expo-image-manipulator', () => {
  const { File } = jest.requireActual<typeof import('expo-file-system')>('expo-file-system')
  let saved = 0
  return {
    SaveFormat: { JPEG: 'jpeg' },
    ImageManipulator: {
      /** Saves the first bytes of a JPEG and, in place of the picture, what was done to it. */
      manipulate: (from: string) => {
        let size = {}
        const save = async (options: object) => {
          const file = new File(`file:///mock/cache/${++saved}.jpg`)
          const story = new TextEncoder().encode(JSON.stringify({ from, size, ...options }))
          file.write(new Uint8Array([0xff, 0xd8, ...story]))
          return { uri: file.uri }
        }
        return {
          resize: (to: object) => (size = to),
          renderAsync: async () => ({ saveAsync: save, release: () => {} }),
          release: () => {},
        }
      },
    },
  }
})

/** Everybody stands in Westlands and lets the app know, unless a test says otherwise. */
jest.mock('expo-location', () => {
  const granted = async () => ({ granted: true })
  const here = async () => ({ coords: { latitude: -1.2676, longitude: 36.8108, accuracy: 20 } })
  return {
    Accuracy: { Balanced: 3, High: 4 },
    getForegroundPermissionsAsync: jest.fn(granted),
    requestForegroundPermissionsAsync: jest.fn(granted),
    getLastKnownPositionAsync: jest.fn(here),
    getCurrentPositionAsync: jest.fn(here),
  }
})

/** The camera takes, and the gallery offers, one picture. */
jest.mock('expo-image-picker', () => {
  const granted = async () => ({ granted: true })
  const pick = async () => ({
    canceled: false,
    assets: [{ uri: 'file:///mock/picked.jpg', width: 4000, height: 3000 }],
  })
  return {
    CameraType: { back: 'back', front: 'front' },
    requestCameraPermissionsAsync: jest.fn(granted),
    requestMediaLibraryPermissionsAsync: jest.fn(granted),
    getPendingResultAsync: jest.fn(async () => null),
    launchCameraAsync: jest.fn(pick),
    launchImageLibraryAsync: jest.fn(pick),
  }
})

jest.mock('expo-clipboard', () => ({ setStringAsync: jest.fn(async () => true) }))

// Without it there would be no map, only lists.
process.env.EXPO_PUBLIC_MAPS_KEY = 'test'

/** Markers are buttons, and a press on the ground can be fired at the label "Map". */
jest.mock('react-native-maps', () => jest.requireActual('./mapDouble'))

/** A code is read by firing "barcodeScanned" with its `data` at the label "Camera". */
jest.mock('expo-camera', () => ({
  CameraView: jest.requireActual<typeof import('react-native')>('react-native').View,
  useCameraPermissions: jest.fn(() => [{ granted: true }, jest.fn(), jest.fn()]),
}))

jest.mock(
  '@react-native-google-signin/google-signin',
  () => jest.requireActual<typeof import('./googleAccounts')>('./googleAccounts').googleLibrary,
)

jest.mock('expo-notifications', () => ({
  setNotificationHandler: () => {},
  addNotificationResponseReceivedListener: () => ({ remove: () => {} }),
  getLastNotificationResponse: () => null,
  clearLastNotificationResponse: () => {},
}))
