import { act, render } from '@testing-library/react-native'
import * as Haptics from 'expo-haptics'
import {
  PanResponder,
  type GestureResponderEvent,
  type PanResponderGestureState,
} from 'react-native'

import { SwipeToReply } from './SwipeToReply'

jest.mock('expo-haptics', () => ({
  ...jest.requireActual('expo-haptics'),
  impactAsync: jest.fn(async () => {}),
}))

type Finger = { dx: number; dy?: number; from?: number }

function open(enabled = true) {
  jest.mocked(Haptics.impactAsync).mockClear()
  const create = jest.spyOn(PanResponder, 'create')
  const onReply = jest.fn()
  render(
    <SwipeToReply enabled={enabled} onReply={onReply}>
      {null}
    </SwipeToReply>,
  )
  const { onMoveShouldSetPanResponder, onPanResponderMove, onPanResponderRelease } =
    create.mock.lastCall![0]
  const told = ({ dx, dy = 0, from = 100 }: Finger) =>
    [
      { nativeEvent: { pageX: from + dx } } as GestureResponderEvent,
      { dx, dy } as PanResponderGestureState,
    ] as const
  return {
    takes: (finger: Finger) => onMoveShouldSetPanResponder?.(...told(finger)),
    /** Draws the bubble so far, one after the other, and lets go. */
    swipe: (...way: number[]) => {
      act(() => {
        for (const dx of way) onPanResponderMove?.(...told({ dx }))
        onPanResponderRelease?.(...told({ dx: way.at(-1) ?? 0 }))
      })
      return {
        replies: onReply.mock.calls.length,
        pulses: jest.mocked(Haptics.impactAsync).mock.calls.length,
      }
    },
  }
}

test.each<[taken: boolean, finger: Finger]>([
  [true, { dx: 11 }],
  [false, { dx: 10 }],
  [false, { dx: -30 }],
  [true, { dx: 19, dy: -10 }],
  [false, { dx: 18, dy: -10 }],
  [true, { dx: 30, from: 29 }],
  [false, { dx: 30, from: 28 }],
])('only a finger that goes to the right draws a bubble: %s for %p', (taken, finger) => {
  expect(open().takes(finger)).toBe(taken)
  expect(open(false).takes(finger)).toBe(false)
})

test.each([
  ['not far enough', [40, 79], { replies: 0, pulses: 0 }],
  ['far enough', [40, 80, 300], { replies: 1, pulses: 1 }],
  ['back again', [90, 60], { replies: 0, pulses: 1 }],
  ['there, back and there', [90, 60, 90], { replies: 1, pulses: 2 }],
])('a bubble that is drawn %s', (_, way, outcome) => {
  expect(open().swipe(...way)).toEqual(outcome)
})
