import type { FlashListRef } from '@shopify/flash-list'
import { useRef, useState } from 'react'
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native'

import type { HappeningRow } from './days'

type Heading = { index: number; y: number; height: number }

/**
 * The heading that has scrolled out above `edge` while its day is still in sight; -1 without one.
 * `top` is below 0 while the next one pushes it up.
 */
export function pinnedAt(edge: number, headings: readonly Heading[]) {
  const gone = headings.filter(({ y }) => y < edge)
  const last = gone.at(-1)
  if (!last) return { index: -1, top: 0 }
  const next = headings[gone.length]
  const top = next ? Math.min(0, Math.round(next.y - edge - last.height)) : 0
  return { index: last.index, top }
}

/** Keeps the heading of the day in sight at the top of the list. */
export function usePinnedDay(rows: readonly HappeningRow[]) {
  const list = useRef<FlashListRef<HappeningRow>>(null)
  const scrolledTo = useRef(0)
  const [{ index, top }, setPinned] = useState({ index: -1, top: 0 })

  const pin = () => {
    const { current } = list
    if (!current) return
    const headings = rows.flatMap(({ type }, at) => {
      const place = type === 'day' && current.getLayout(at)
      return place ? [{ index: at, y: place.y, height: place.height }] : []
    })
    const next = pinnedAt(scrolledTo.current - current.getFirstItemOffset(), headings)
    setPinned((now) => (now.index === next.index && now.top === next.top ? now : next))
  }
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    scrolledTo.current = nativeEvent.contentOffset.y
    pin()
  }
  return {
    pinned: rows[index],
    top,
    // Other rows may come without a scroll.
    inList: { ref: list, onScroll, onCommitLayoutEffect: pin },
  }
}
