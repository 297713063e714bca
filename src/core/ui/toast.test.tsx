import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { AccessibilityInfo } from 'react-native'

import { Phone } from '@test/Phone'

import { showProblem, showToast, ToastHost } from './toast'

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

test('a newer toast takes the place of an older one and stays its own full time', () => {
  render(<ToastHost />, { wrapper: Phone })
  act(() => showToast('First'))
  act(() => jest.advanceTimersByTime(1_000))
  act(() => showToast('Second'))
  expect(screen.queryByText('First')).toBeNull()

  act(() => jest.advanceTimersByTime(3_499))
  expect(screen.getByText('Second')).toBeOnTheScreen()
  act(() => jest.advanceTimersByTime(1))
  expect(screen.queryByText('Second')).toBeNull()
})

test.each([
  ['as long as the phone asks for', 10_000, 10_000],
  ['as long as any, where nothing can be asked', false, 3_500],
])('a toast with a button stays %s', async (_, asked, staysMs) => {
  jest
    .mocked(AccessibilityInfo.getRecommendedTimeoutMillis)
    .mockImplementation(async () => asked as number)
  render(<ToastHost />, { wrapper: Phone })
  act(() => showToast('Saved', { label: 'Change', onPress: () => {} }))
  await act(() => jest.advanceTimersByTimeAsync(staysMs - 1))
  expect(screen.getByText('Saved')).toBeOnTheScreen()
  await act(() => jest.advanceTimersByTimeAsync(1))
  expect(screen.queryByText('Saved')).toBeNull()
})

test('a toast goes before its action runs, so that one shown by the action stays', () => {
  render(<ToastHost />, { wrapper: Phone })
  act(() => showToast('Saved', { label: 'Change', onPress: () => showToast('Changed') }))
  fireEvent.press(screen.getByRole('button', { name: 'Change' }))
  expect(screen.getByText('Changed')).toBeOnTheScreen()
})

test('a problem is read to its end before good news takes its place', () => {
  render(<ToastHost />, { wrapper: Phone })
  act(() => showProblem('No connection'))
  act(() => showToast('Saved'))
  expect(screen.getByText('No connection')).toBeOnTheScreen()
  act(() => jest.advanceTimersByTime(3_500))
  expect(screen.getByText('Saved')).toBeOnTheScreen()
})
