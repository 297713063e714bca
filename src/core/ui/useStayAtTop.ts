import type { FlashListRef } from '@shopify/flash-list'
import { useRef, useState } from 'react'
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native'

import { space } from './theme'

/**
 * For a list that gets rows above those it shows. Who is at its top stays there and sees them, also
 * who is still on the way up; who reads further down keeps their place.
 *
 *     const { inList, scrollToTop } = useStayAtTop<Post>()
 *     <List {...inList} …
 */
export function useStayAtTop<Item>() {
  const list = useRef<FlashListRef<Item>>(null)
  const [isAtTop, setIsAtTop] = useState(true)
  /** How far those on their way up have come. */
  const wayUp = useRef<number | null>(null)

  const beginAtTop = () => {
    wayUp.current = Infinity
    setIsAtTop(true)
  }
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { y } = nativeEvent.contentOffset
    const isGoingUp = wayUp.current !== null && y > 0 && y <= wayUp.current
    wayUp.current = isGoingUp ? y : null
    const next = isGoingUp || y < topOf(list.current)
    if (next === isAtTop) return
    // The list would make up for all that has changed above its rows since it last kept a place.
    if (!next) list.current?.prepareForLayoutAnimationRender()
    setIsAtTop(next)
  }
  return {
    inList: { ref: list, onScroll, maintainVisibleContentPosition: { disabled: isAtTop } },
    /** Goes up while new rows are loaded. */
    scrollToTop: (newRows: Promise<unknown>) => {
      beginAtTop()
      const scroll = (animated: boolean) => list.current?.scrollToOffset({ offset: 0, animated })
      scroll(true)
      // Where the new rows are fewer, a browser would stop halfway.
      newRows.then(
        () => wayUp.current !== null && scroll(false),
        () => {},
      )
    },
    /** For other rows in its place. */
    beginAtTop,
  }
}

/** Whoever sees more of what stands above the rows than of them isn't reading those yet. */
function topOf<Item>(list: FlashListRef<Item> | null) {
  const above = list ? list.getFirstItemOffset() - list.getWindowSize().height / 2 : 0
  return Math.max(space.lg, above)
}
