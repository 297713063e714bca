import type { FlashListRef } from '@shopify/flash-list'
import { act, renderHook } from '@testing-library/react-native'
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native'

import { useStayAtTop } from './useStayAtTop'

/** A list of 800 points, whose first row begins so far below its top. */
function openList(firstItemOffset = 300) {
  const scrollToOffset = jest.fn()
  const { result } = renderHook(() => useStayAtTop())
  result.current.inList.ref.current = {
    getFirstItemOffset: () => firstItemOffset,
    getWindowSize: () => ({ width: 400, height: 800 }),
    scrollToOffset,
    prepareForLayoutAnimationRender: () => {},
  } as unknown as FlashListRef<unknown>
  return {
    scroll: (...offsets: number[]) => {
      for (const y of offsets) {
        const nativeEvent = { contentOffset: { x: 0, y } }
        act(() =>
          result.current.inList.onScroll({
            nativeEvent,
          } as NativeSyntheticEvent<NativeScrollEvent>),
        )
      }
    },
    press: (newRows = new Promise(() => {})) => act(() => result.current.scrollToTop(newRows)),
    scrollToOffset,
    keepsPlace: () => !result.current.inList.maintainVisibleContentPosition.disabled,
  }
}

test.each([
  ['nobody has scrolled', [], false],
  ['somebody reads', [200, 900], true],
  ['somebody is back at the top', [900, 400, 0], false],
])('new rows come in above the others when %s: %j', (_, offsets, keepsPlace) => {
  const list = openList()
  list.scroll(...offsets)
  expect(list.keepsPlace()).toBe(keepsPlace)
})

test('who looks at what stands above the rows keeps that in sight', () => {
  const list = openList(1000)
  list.scroll(500)
  expect(list.keepsPlace()).toBe(false)
  list.scroll(700)
  expect(list.keepsPlace()).toBe(true)
})

test('who is on the way up gets there, unless they turn round to read', () => {
  const list = openList()
  list.scroll(900)
  list.press()
  list.scroll(900, 500)
  expect(list.keepsPlace()).toBe(false)
  list.scroll(0, 100)
  expect(list.keepsPlace()).toBe(true)

  list.press()
  list.scroll(80, 90)
  expect(list.keepsPlace()).toBe(true)
})

test.each([
  ['who is still on the way up is there', [700, 400], 1],
  ['who reads again isn’t moved', [700, 800], 0],
])('once the new rows are loaded, %s', async (_, offsets, jumps) => {
  const list = openList()
  list.scroll(900)
  let arrive = () => {}
  list.press(new Promise<void>((resolve) => (arrive = resolve)))
  list.scroll(...offsets)
  await act(async () => arrive())
  const jump = { offset: 0, animated: false }
  expect(list.scrollToOffset.mock.calls.filter(([to]) => to.animated === false)).toEqual(
    Array(jumps).fill([jump]),
  )
})
