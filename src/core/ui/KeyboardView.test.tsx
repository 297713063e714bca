import { act, render, screen } from '@testing-library/react-native'
import { DeviceEventEmitter, Text } from 'react-native'

import { Phone } from '@test/Phone'

import { KeyboardView } from './KeyboardView'

const keyboard = (event: 'keyboardDidShow' | 'keyboardDidHide') =>
  act(() => DeviceEventEmitter.emit(event, { endCoordinates: { screenY: 500, height: 392 } }))

test('the room for the navigation area goes while the keyboard is up', () => {
  render(
    <KeyboardView safeBottom>
      <Text>Form</Text>
    </KeyboardView>,
    { wrapper: Phone },
  )
  const afterForm = () => screen.getByText('Form').parent?.parent?.children.length
  const spaced = afterForm()
  keyboard('keyboardDidShow')
  expect(afterForm()).toBe(Number(spaced) - 1)
  keyboard('keyboardDidHide')
  expect(afterForm()).toBe(spaced)
})
