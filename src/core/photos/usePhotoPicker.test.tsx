import { act, render, renderHook, screen } from '@testing-library/react-native'
import { ImageManipulator } from 'expo-image-manipulator'
import {
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
} from 'expo-image-picker'

import { ApiError } from '@/core/api/client'
import { ToastHost } from '@/core/ui/toast'
import { createSandbox, loseConnection, useSandbox } from '@test/openApp'
import { press, see } from '@test/person'
import { Phone } from '@test/Phone'

import { PickedPhotos } from './PickedPhotos'
import type { SendPhoto } from './shots'
import { uploadWallPhoto } from './uploads'
import { usePhotoPicker } from './usePhotoPicker'

/** What the camera takes or the gallery offers next. */
function offer(from: typeof launchCameraAsync, ...names: string[]) {
  const assets = names.map((name) => ({ uri: `file:///${name}`, width: 4, height: 3 }))
  jest.mocked(from).mockResolvedValueOnce({ canceled: false, assets })
}

function open(form: string, send: SendPhoto) {
  const noCamera = 'No camera.'
  const { result } = renderHook(() => usePhotoPicker({ form, send, noCamera, limit: 4 }))
  return {
    picker: () => result.current,
    states: () => result.current.items.map(({ state }) => state).join(' '),
  }
}

type Answer = { resolve: (id: string) => void; reject: (error: Error) => void }

/** A line on which a photo arrives, or fails, when the test says so. */
function slowLine() {
  const sent: string[] = []
  const waiting: Answer[] = []
  const send: SendPhoto = ({ uri }) => {
    sent.push(uri.replace('file:///', ''))
    return new Promise((resolve, reject) => waiting.push({ resolve, reject }))
  }
  return {
    send,
    sent,
    arrives: (id: string) => act(async () => waiting.shift()?.resolve(id)),
    fails: () => act(async () => waiting.shift()?.reject(new ApiError(0, 'NETWORK'))),
  }
}

test('photos go one after another, and one that fails costs only itself', async () => {
  const { send, sent, arrives, fails } = slowLine()
  const { picker, states } = open('evidence', send)
  offer(launchImageLibraryAsync, 'a', 'b', 'c', 'd', 'e')
  await act(() => picker().add('library'))
  expect(states()).toBe('sending waiting waiting waiting')
  expect(picker()).toMatchObject({ full: true, uploading: true })
  render(<ToastHost />, { wrapper: Phone })
  expect(screen.getByText(/the last one was left out\.$/)).toBeOnTheScreen()

  await arrives('id-a')
  await fails()
  // Removed while it is on its way: what comes of it belongs to nobody.
  await act(() => picker().remove(picker().items[2]!.key))
  await arrives('id-c')
  await arrives('id-d')
  expect(states()).toBe('sent failed sent')
  expect(picker()).toMatchObject({ ids: ['id-a', 'id-d'], uploading: false, full: false })
  expect(picker().error).toMatch(/^No connection/)

  await act(async () => void picker().retry())
  await arrives('id-b')
  expect(sent).toEqual(['a', 'b', 'c', 'd', 'b'])
  expect(picker()).toMatchObject({ ids: ['id-a', 'id-b', 'id-d'], error: undefined })

  // Taken while the form with the others was on its way.
  const { reset } = picker()
  offer(launchCameraAsync, 'e')
  await act(() => picker().add('camera'))
  await act(reset)
  expect(states()).toBe('sending')
})

test('a photo that can’t be read is said to be so, and goes; others can still be sent', async () => {
  jest.spyOn(ImageManipulator, 'manipulate').mockImplementationOnce(() => {
    throw new Error('Damaged')
  })
  const { picker, states } = open('with-damage', uploadWallPhoto)
  offer(launchImageLibraryAsync, 'damaged', 'fine')
  useSandbox(createSandbox())
  loseConnection()
  await act(() => picker().add('library'))
  await act(async () => {})
  expect(states()).toBe('failed failed')
  expect(picker().error).toMatch(/^No connection/)

  const send = async () => 'id-fine'
  const Form = () => <PickedPhotos picker={usePhotoPicker({ form: 'with-damage', send })} />
  render(<Form />, { wrapper: Phone })
  await press('Try again')
  expect(states()).toBe('failed sent')
  await see(/This photo can’t be read/)
  expect(screen.queryByRole('button', { name: 'Try again' })).toBeNull()
  await press('Take it away')
  expect(states()).toBe('sent')
})

test('a photo taken again has nothing to do with the one before', async () => {
  const { send, arrives } = slowLine()
  const { picker } = open('id-check', send)
  const take = () => act(() => picker().add('camera', { slot: 'front' }))
  offer(launchCameraAsync, 'blurred')
  await take()
  offer(launchCameraAsync, 'sharp')
  await take()
  await arrives('id-blurred')
  expect(picker().ids).toEqual([])
  await arrives('id-sharp')
  expect(picker()).toMatchObject({ ids: ['id-sharp'], items: [{ slot: 'front' }] })

  // A refused camera costs nothing that is there.
  const no = { granted: false } as Awaited<ReturnType<typeof requestCameraPermissionsAsync>>
  jest.mocked(requestCameraPermissionsAsync).mockResolvedValueOnce(no)
  await take()
  expect(picker()).toMatchObject({ ids: ['id-sharp'] })
  render(<ToastHost />, { wrapper: Phone })
  await see('No camera.')
})

test('what the server has put in its place leaves the form', async () => {
  const { picker, states } = open('listing', async () => {})
  offer(launchImageLibraryAsync, 'a', 'b')
  await act(() => picker().add('library'))
  expect(states()).toBe('')
})
