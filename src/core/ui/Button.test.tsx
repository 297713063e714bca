import { act, fireEvent, render, screen } from '@testing-library/react-native'

import { Button } from './Button'

const pressAt = (ms: number, name: string) => {
  jest.setSystemTime(1_800_000_000_000 + ms)
  fireEvent.press(screen.getByRole('button', { name }))
}

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

test('a double tap counts once, on each button by itself', () => {
  const pay = jest.fn()
  const share = jest.fn()
  render(
    <>
      <Button title="Pay" onPress={pay} />
      <Button title="Share" onPress={share} />
    </>,
  )

  pressAt(0, 'Pay')
  pressAt(100, 'Share')
  pressAt(500, 'Pay')
  expect(pay).toHaveBeenCalledTimes(1)
  expect(share).toHaveBeenCalledTimes(1)

  // The ignored tap at 500 ms must not push the next one back.
  pressAt(800, 'Pay')
  expect(pay).toHaveBeenCalledTimes(2)
})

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
