import { getCurrentPositionAsync } from 'expo-location'

import { ErrorForPeople } from '@/core/errorForPeople'

import { currentPosition } from './location'

afterEach(() => jest.useRealTimers())

test('a reading that never comes fails after the time given for it', async () => {
  jest.useFakeTimers()
  jest.mocked(getCurrentPositionAsync).mockReturnValueOnce(new Promise(() => {}))
  const position = currentPosition({ timeoutMs: 10_000 })
  jest.advanceTimersByTime(10_000)
  await expect(position).rejects.toThrow('Could not get your location.')
})

test('people are told in words when the phone’s location is switched off', async () => {
  jest.mocked(getCurrentPositionAsync).mockRejectedValueOnce(new Error('Location is unavailable'))
  await expect(currentPosition()).rejects.toEqual(
    new ErrorForPeople('Could not get your location.'),
  )
})
