import { fireEvent, render, screen } from '@testing-library/react-native'
import { PermissionStatus } from 'expo'
import { useCameraPermissions } from 'expo-camera'
import { Linking } from 'react-native'

import { QrCamera } from './QrCamera'

const reason = 'ZUVO needs the camera to scan tickets.'
const read = (data: string) =>
  fireEvent(screen.getByLabelText('Camera'), 'barcodeScanned', { data })

test('codes are handed on as read, and none while paused', () => {
  const onScan = jest.fn()
  render(<QrCamera reason={reason} onScan={onScan} />)
  read(' zuvo:b1:x ')
  screen.rerender(<QrCamera reason={reason} onScan={onScan} paused />)
  read('zuvo:b1:y')
  expect(onScan.mock.calls).toEqual([[' zuvo:b1:x ']])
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

  render(<QrCamera reason={reason} onScan={jest.fn()} />)
  expect(screen.getByText(reason)).toBeOnTheScreen()
  fireEvent.press(screen.getByRole('button', { name: 'Allow camera' }))
  expect(ask).toHaveBeenCalledTimes(asked)
  expect(openSettings).toHaveBeenCalledTimes(settings)
})
