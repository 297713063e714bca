import { useRef, useState } from 'react'
import type { LayoutChangeEvent, ScrollView } from 'react-native'

/** So much shows of the choice before, and tells that there are others on that side too. */
const PEEK = 48

/**
 * Has a row that scrolls sideways open where its chosen one is in sight. Only that: a row that
 * follows each choice would move away under the finger.
 *
 *     const { row, placeOf } = useOpensAt(selected)
 *     <ScrollView ref={row} horizontal>
 *       {values.map((value) => <View onLayout={placeOf(value)}>…
 */
export function useOpensAt<Value>(selected: Value) {
  const row = useRef<ScrollView>(null)
  const [first] = useState(selected)
  const isOpen = useRef(false)
  const open = ({ nativeEvent }: LayoutChangeEvent) => {
    if (isOpen.current) return
    isOpen.current = true
    row.current?.scrollTo({ x: Math.max(0, nativeEvent.layout.x - PEEK), animated: false })
  }
  return { row, placeOf: (value: Value) => (value === first ? open : undefined) }
}
