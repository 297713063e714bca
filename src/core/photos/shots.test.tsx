import { act, renderHook } from '@testing-library/react-native'
import { getPendingResultAsync } from 'expo-image-picker'

import { forgetPersonalChoices } from '@/core/cache/personalChoices'
import { storage } from '@/core/device/storage'

import type { PickedImage } from './photos'
import type { Shot } from './shots'

const KEY = 'zuvo.photos'

test('photos outlive the app, but not the person', async () => {
  // The phone closed the app behind its camera, and hands the photo over at the next start.
  const late = [{ uri: 'file:///late', width: 4, height: 3 }]
  jest.mocked(getPendingResultAsync).mockResolvedValueOnce({ canceled: false, assets: late })
  await storage.set(
    'zuvo.camera',
    JSON.stringify({ place: { form: 'damage' }, openedAt: Date.now() }),
  )
  const left = { form: 'damage', takenAt: Date.now(), image: { uri: 'file:///left' } }
  const old = { ...left, takenAt: left.takenAt - 25 * 3_600_000 }
  const shots: Shot[] = [
    { ...left, key: '1', state: 'sent', publicId: 'id-1' },
    { ...left, key: '2', state: 'sending' },
    { ...old, key: '3', state: 'sent', publicId: 'id-3' },
  ]
  await forgetPersonalChoices('Asha')
  await storage.set(KEY, JSON.stringify(shots))
  // What is left on the phone is read when the picker is first loaded.
  const { usePhotoPicker } =
    jest.requireActual<typeof import('./usePhotoPicker')>('./usePhotoPicker')
  const send = jest.fn(async ({ uri }: PickedImage) => `id-${uri}`)
  const { result } = renderHook(() => usePhotoPicker({ form: 'damage', send }))
  await act(async () => {})
  expect(result.current.ids).toEqual(['id-1', 'id-file:///left', 'id-file:///late'])
  expect(JSON.parse((await storage.get(KEY)) ?? '')).toHaveLength(3)

  await act(() => forgetPersonalChoices('Brian'))
  expect(result.current.items).toEqual([])
  expect(await storage.get(KEY)).toBeNull()
})
