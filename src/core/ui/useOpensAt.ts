import { useRef, useState } from 'react'
import { Dimensions, type LayoutChangeEvent, type ScrollView } from 'react-native'

/** So much shows of the choice before, and tells that there are others on that side too. */
const PEEK = 48

/** So much of the phone's width every row has, also one beside buttons. Nothing in it has to move. */
const SURELY_SEEN = 0.6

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
    const { x, width } = nativeEvent.layout
    if (x + width < SURELY_SEEN * Dimensions.get('window').width) return
    row.current?.scrollTo({ x: Math.max(0, x - PEEK), animated: false })
  }
  return { row, placeOf: (value: Value) => (value === first ? open : undefined) }
}
