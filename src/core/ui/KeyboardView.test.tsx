import { act, render, screen } from '@testing-library/react-native'
import { Text } from 'react-native'

import { moveKeyboard, roomBelow } from '@test/keyboard'
import { Phone } from '@test/Phone'

import { Screen } from './Screen'
import { SlideUp } from './SlideUp'

const keyboard = (event: 'keyboardDidShow' | 'keyboardDidHide') => act(() => moveKeyboard(event))
const rooms = () => ['Screen', 'Sheet'].map((text) => roomBelow(screen.getByText(text)))

test('a sheet stays above the keyboard, which covers the phone’s own bar below a screen', () => {
  render(
    <>
      <Screen scroll={false} padded={false}>
        <Text>Screen</Text>
      </Screen>
      <SlideUp visible onClose={() => {}}>
        <Text>Sheet</Text>
      </SlideUp>
    </>,
    { wrapper: Phone },
  )
  expect(rooms()).toEqual([16, 0])
  keyboard('keyboardDidShow')
  expect(rooms()).toEqual([0, 300])
  keyboard('keyboardDidHide')
  expect(rooms()).toEqual([16, 0])
})
