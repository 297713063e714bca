import { act, render, screen } from '@testing-library/react-native'
import { State } from 'react-native-gesture-handler'
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils'

import { Phone } from '../../../test/Phone'
import { PhotoViewer } from './PhotoViewer'

const onClose = jest.fn()

beforeEach(() => {
  jest.useFakeTimers()
  onClose.mockReset()
  render(<PhotoViewer visible uri="media/goal.jpg" title="Kilimani Stars" onClose={onClose} />, {
    wrapper: Phone,
  })
})
afterEach(() => jest.useRealTimers())

const tap = () => act(() => fireGestureHandler(getByGestureTestId('photo-tap'), [{ x: 10, y: 10 }]))
const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms))
const caption = () => screen.queryByText('Kilimani Stars')

test('one tap hides the caption; a quick second one zooms instead', () => {
  tap()
  wait(200)
  tap()
  wait(1_000)
  expect(caption()).toBeOnTheScreen()

  tap()
  expect(caption()).toBeOnTheScreen()
  wait(260)
  expect(caption()).toBeNull()
})

test.each([
  { pulled: 100, closes: 1 },
  { pulled: 80, closes: 0 },
])('a pull of $pulled points calls onClose $closes times', ({ pulled, closes }) => {
  act(() =>
    fireGestureHandler(getByGestureTestId('photo-pull'), [
      { state: State.BEGAN, translationY: 0 },
      { state: State.ACTIVE, translationY: pulled },
      { state: State.END, translationY: pulled },
    ]),
  )
  wait(100)
  expect(onClose).toHaveBeenCalledTimes(closes)
})
