import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { Text } from 'react-native'

import { refresh } from '@/core/cache/refresh'
import { act, openApp, waitFor } from '@test/openApp'
import { standIn } from '@test/person'

import { useWaitBehind } from './useWaitBehind'

const BROWSED = [['nearby']] as const
const load = jest.fn(async () => 'places')
const loadOwn = jest.fn(async () => 'mine')

function Browse() {
  useWaitBehind(BROWSED)
  useQuery({ queryKey: ['nearby', 'pitches'], queryFn: load })
  useQuery({ queryKey: ['my-listings'], queryFn: loadOwn })
  return <Text>Browse</Text>
}

test('what is browsed behind another screen is loaded once, when it comes back to the front', async () => {
  const { queryClient } = await openApp('/', { routes: { index: Browse, form: standIn('Form') } })
  await waitFor(() => expect(load).toHaveBeenCalledTimes(1))
  await act(() => refresh(queryClient, 'listing'))
  expect(load).toHaveBeenCalledTimes(2)

  act(() => router.push('/form' as '/'))
  await act(() => refresh(queryClient, 'listing'))
  await act(() => refresh(queryClient, 'listing'))
  expect(load).toHaveBeenCalledTimes(2)
  expect(loadOwn).toHaveBeenCalledTimes(4)
  act(() => router.back())
  await waitFor(() => expect(load).toHaveBeenCalledTimes(3))

  // Nothing has changed this time.
  act(() => router.push('/form' as '/'))
  act(() => router.back())
  await act(() => refresh(queryClient, 'wallet'))
  expect(load).toHaveBeenCalledTimes(3)
  await act(() => refresh(queryClient, 'listing'))
  expect(load).toHaveBeenCalledTimes(4)
})
