import { getCurrentPositionAsync } from 'expo-location'

import { currentPosition } from './location'

afterEach(() => jest.useRealTimers())

test('a reading that never comes fails after the time given for it', async () => {
  jest.useFakeTimers()
  jest.mocked(getCurrentPositionAsync).mockReturnValueOnce(new Promise(() => {}))
  const position = currentPosition({ timeoutMs: 10_000 })
  jest.advanceTimersByTime(10_000)
  await expect(position).rejects.toThrow('Could not get your location.')
})
