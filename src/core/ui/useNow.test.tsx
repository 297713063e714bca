import { act, renderHook } from '@testing-library/react-native'

import { noteServerDate } from '@/core/api/serverClock'

import { useNow } from './useNow'

test('what a wrong clock has drawn is put right with the server’s first reply', () => {
  const { result } = renderHook(() => useNow(60_000))
  const inTwoDays = Date.now() + 2 * 86_400_000
  act(() => noteServerDate(new Date(inTwoDays).toUTCString()))
  expect(Math.abs(result.current - inTwoDays)).toBeLessThan(5000)
  act(() => noteServerDate(new Date().toUTCString()))
  expect(Math.abs(result.current - Date.now())).toBeLessThan(5000)
})
