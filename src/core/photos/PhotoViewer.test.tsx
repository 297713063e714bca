import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { State } from 'react-native-gesture-handler'
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils'

import { Phone } from '@test/Phone'

import { PhotoViewer } from './PhotoViewer'

jest.mock('react-native-reanimated', () => jest.requireActual('react-native-reanimated/mock'))

const onClose = jest.fn()
const onOpenPost = jest.fn()

beforeEach(() => {
  onClose.mockClear()
  render(
    <PhotoViewer
      visible
      uri="media/goal.jpg"
      title="Kilimani Stars"
      onClose={onClose}
      onOpenPost={onOpenPost}
    />,
    { wrapper: Phone },
  )
})
const tap = () => act(async () => fireGestureHandler(getByGestureTestId('photo-tap')))

test('a tap hides all but the photo, the next one brings it back', async () => {
  await tap()
  expect(screen.queryByText('Kilimani Stars')).toBeNull()
  expect(screen.queryByRole('button', { name: 'Close photo' })).toBeNull()
  await tap()
  expect(screen.getByText('Kilimani Stars')).toBeOnTheScreen()
})

test.each([
  { pulled: 100, closes: 1 },
  { pulled: 80, closes: 0 },
])('a pull of $pulled points calls onClose $closes times', async ({ pulled, closes }) => {
  await act(async () =>
    fireGestureHandler(getByGestureTestId('photo-pull'), [
      { state: State.BEGAN, translationY: 0 },
      { state: State.ACTIVE, translationY: pulled },
      { state: State.END, translationY: pulled },
    ]),
  )
  expect(onClose).toHaveBeenCalledTimes(closes)
})

test('the post opens only after the viewer has closed', () => {
  jest.useFakeTimers()
  fireEvent.press(screen.getByRole('link', { name: 'View post' }))
  expect(onClose).toHaveBeenCalledTimes(1)
  expect(onOpenPost).not.toHaveBeenCalled()
  act(() => jest.advanceTimersByTime(250))
  expect(onOpenPost).toHaveBeenCalledTimes(1)
  jest.useRealTimers()
})
