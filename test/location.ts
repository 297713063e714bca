import { getForegroundPermissionsAsync, requestForegroundPermissionsAsync } from 'expo-location'

/** What somebody lets the app know of where they are, until the end of the test. */
export function allowLocation(accuracy: 'none' | 'coarse' | 'fine') {
  const answer = { granted: accuracy !== 'none', canAskAgain: true, android: { accuracy } }
  jest.mocked(getForegroundPermissionsAsync).mockResolvedValue(answer as never)
  jest.mocked(requestForegroundPermissionsAsync).mockResolvedValue(answer as never)
}

afterEach(() => allowLocation('fine'))
