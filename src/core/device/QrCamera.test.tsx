import { PermissionStatus } from 'expo'
import { useCameraPermissions } from 'expo-camera'
import { router, Tabs } from 'expo-router'
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library'
import { Linking } from 'react-native'

import { QrCamera, type QrCameraProps } from './QrCamera'

const reason = 'ZUVO needs the camera to scan tickets.'
const open = (props: Partial<QrCameraProps> = {}) =>
  renderRouter({
    _layout: () => <Tabs />,
    index: () => <QrCamera reason={reason} onScan={jest.fn()} {...props} />,
    bookings: () => null,
  })
const read = (data: string) =>
  fireEvent(screen.getByLabelText('Camera'), 'barcodeScanned', { data })

test('codes are handed on as read, and none while paused', () => {
  const onScan = jest.fn()
  open({ onScan })
  read(' zuvo:b1:x ')
  screen.unmount()
  open({ onScan, paused: true })
  read('zuvo:b1:y')
  expect(onScan.mock.calls).toEqual([[' zuvo:b1:x ']])
})

test('the camera is on only while its screen is in front', () => {
  open()
  const camera = () => screen.queryByLabelText('Camera', { includeHiddenElements: true })
  expect(camera()).toBeOnTheScreen()
  act(() => router.navigate('/bookings'))
  expect(camera()).toBeNull()
  act(() => router.navigate('/'))
  expect(camera()).toBeOnTheScreen()
})

test.each([
  ['asks again', true, 1, 0],
  ['leads to the settings after a refusal for good', false, 0, 1],
])('without the permission the button %s', (_, canAskAgain, asked, settings) => {
  const ask = jest.fn()
  const openSettings = jest.spyOn(Linking, 'openSettings').mockResolvedValue()
  openSettings.mockClear()
  const refusal = {
    granted: false,
    canAskAgain,
    status: PermissionStatus.DENIED,
    expires: 'never',
  } as const
  jest.mocked(useCameraPermissions).mockReturnValue([refusal, ask, jest.fn()])

  open()
  expect(screen.getByText(reason)).toBeOnTheScreen()
  fireEvent.press(screen.getByRole('button', { name: 'Allow camera' }))
  expect(ask).toHaveBeenCalledTimes(asked)
  expect(openSettings).toHaveBeenCalledTimes(settings)
})
