import AsyncStorage from '@react-native-async-storage/async-storage'
import { act, renderHook, waitFor } from '@testing-library/react-native'

import { rememberViewed, useRecentlyViewed } from './viewed'

const pitch = (id: string) => ({
  kind: 'listing' as const,
  id,
  title: `Pitch ${id}`,
  label: 'Pitch',
  photo: null,
})
const storedFor = async (userId: string) => {
  const text = await AsyncStorage.getItem(`zuvo.recent.viewed.${userId}`)
  return (JSON.parse(text ?? '[]') as { id: string }[]).map(({ id }) => id)
}

test('what was looked at last stands first and once, after what an earlier day has left', async () => {
  await AsyncStorage.setItem(
    'zuvo.recent.viewed.asha',
    JSON.stringify(Array.from({ length: 20 }, (_, n) => ({ ...pitch(`old ${n}`), at: n }))),
  )
  // Both while the earlier list is still being read.
  await Promise.all([rememberViewed('asha', pitch('new')), rememberViewed('asha', pitch('old 3'))])
  const ids = await storedFor('asha')
  expect(ids.slice(0, 4)).toEqual(['old 3', 'new', 'old 0', 'old 1'])
  expect(ids).toHaveLength(20)
})

test('nobody sees or overwrites what somebody else has looked at on the same phone', async () => {
  await rememberViewed('baraka', pitch('his'))
  const late = rememberViewed('asha', pitch('late'))
  const { result } = await renderHook(() => useRecentlyViewed('baraka'))
  await act(() => late)
  await waitFor(() => expect(result.current.items.map(({ id }) => id)).toEqual(['his']))
  expect(await storedFor('baraka')).toEqual(['his'])
})
