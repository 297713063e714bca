import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { useState } from 'react'
import { View } from 'react-native'

import { Button } from './Button'
import { Locked } from './locked'
import { Pressable } from './Pressable'
import { Stepper } from './Stepper'

/** Each test taps in a column of its own: the app still knows the last tap of the one before. */
let x = 0
beforeEach(() => {
  jest.useFakeTimers()
  jest.spyOn(performance, 'now').mockImplementation(() => Date.now())
  x += 100
})
afterEach(() => jest.useRealTimers())

/** A finger's tap on a button, `after` milliseconds from the last one. */
function tap(name: string, { after = 0, y = 600 } = {}) {
  act(() => jest.advanceTimersByTime(after))
  const place = { pageX: x, pageY: y, timestamp: Date.now() }
  fireEvent.press(screen.getByRole('button', { name }), { nativeEvent: place })
}

test('a double tap counts once, on each button by itself, and every time on a stepper', () => {
  const pay = jest.fn()
  const share = jest.fn()
  const count = jest.fn()
  render(
    <>
      <Button title="Pay" onPress={pay} />
      <Button title="Share" onPress={share} />
      <Stepper value={1} max={9} onChange={count} />
    </>,
  )

  tap('Pay')
  tap('Share', { after: 100, y: 700 })
  tap('Pay', { after: 400 })
  expect(pay).toHaveBeenCalledTimes(1)
  expect(share).toHaveBeenCalledTimes(1)
  // The ignored tap must not push the next one back.
  tap('Pay', { after: 300 })
  expect(pay).toHaveBeenCalledTimes(2)

  tap('One more', { after: 100, y: 800 })
  tap('One more', { after: 100, y: 800 })
  expect(count).toHaveBeenCalledTimes(2)
})

test.each([
  ['offered', { disabled: false, locked: false }, 1],
  ['off while the thing is disabled', { disabled: true, locked: false }, 0],
  ['off while its form is sent', { disabled: false, locked: true }, 0],
])('what a long press does is an action of screen readers, %s', (_, { disabled, locked }, runs) => {
  const remove = jest.fn()
  render(
    <Locked value={locked}>
      <Pressable
        aria-label="Goal"
        disabled={disabled}
        onLongPress={remove}
        longPressLabel="Remove"
      />
    </Locked>,
  )
  const goal = screen.getByLabelText('Goal')
  const actions: { name: string; label: string }[] = goal.props.accessibilityActions ?? []
  expect(actions.map(({ label }) => label)).toEqual(runs ? ['Remove'] : [])
  const nativeEvent = { actionName: actions[0]?.name }
  fireEvent(goal, 'accessibilityAction', { nativeEvent })
  expect(remove).toHaveBeenCalledTimes(runs)
})

describe('what comes up under a finger', () => {
  const confirm = jest.fn()
  const leave = jest.fn()

  /** Asks before it cancels, once the server has answered. */
  function Booking({ answerMs }: { answerMs: number }) {
    const [asked, setAsked] = useState(false)
    const ask = () => setTimeout(() => setAsked(true), answerMs)
    return (
      <View key={String(asked)}>
        <Button title="Cancel" onPress={asked ? confirm : ask} />
        <Button title="Leave it" onPress={leave} />
      </View>
    )
  }

  beforeEach(() => {
    confirm.mockClear()
    leave.mockClear()
  })

  test.each([
    { answerMs: 10, gaps: [150], taken: 0 },
    { answerMs: 10, gaps: [400, 400, 400], taken: 0 },
    { answerMs: 3_000, gaps: [100], taken: 0 },
    { answerMs: 10, gaps: [700], taken: 1 },
    { answerMs: 10, gaps: [150, 600], taken: 1 },
  ])('after $answerMs ms takes $taken taps at gaps of $gaps', ({ answerMs, gaps, taken }) => {
    render(<Booking answerMs={answerMs} />)
    tap('Cancel')
    act(() => jest.advanceTimersByTime(answerMs))
    for (const gap of gaps) tap('Cancel', { after: gap })
    expect(confirm).toHaveBeenCalledTimes(taken)
  })

  test('takes a press elsewhere at once, and one of a keyboard or screen reader', () => {
    render(<Booking answerMs={0} />)
    tap('Cancel')
    tap('Leave it', { after: 100, y: 680 })
    expect(leave).toHaveBeenCalledTimes(1)
    fireEvent.press(screen.getByRole('button', { name: 'Cancel' }), { nativeEvent: {} })
    expect(confirm).toHaveBeenCalledTimes(1)
  })

  test('takes no tap that was meant for the button while it was busy', () => {
    const pay = jest.fn()
    const { rerender } = render(<Button title="Pay KES 500" onPress={pay} />)
    tap('Pay KES 500')
    rerender(<Button title="Pay KES 500" onPress={pay} loading />)
    tap('Pay KES 500', { after: 2_000 })
    rerender(<Button title="Pay KES 300" onPress={pay} />)
    tap('Pay KES 300', { after: 100 })
    expect(pay).toHaveBeenCalledTimes(1)
    tap('Pay KES 300', { after: 600 })
    expect(pay).toHaveBeenCalledTimes(2)
  })
})
