import { act, fireEvent, render, screen } from '@testing-library/react-native'

import { Button } from './Button'

test.each([{ loading: true }, { disabled: true }])('takes no press with %o', (state) => {
  const pay = jest.fn()
  render(<Button title="Pay" onPress={pay} {...state} />)
  const button = screen.getByRole('button', {
    name: 'Pay',
    disabled: true,
    busy: 'loading' in state,
  })
  act(() => fireEvent.press(button))
  expect(pay).not.toHaveBeenCalled()
})
