import { DeviceEventEmitter, StyleSheet } from 'react-native'
import type { ReactTestInstance } from 'react-test-renderer'

/** Brings up a keyboard that covers the last 300 of 892, or puts it down. */
export const moveKeyboard = (event: 'keyboardDidShow' | 'keyboardDidHide') =>
  void DeviceEventEmitter.emit(event, { endCoordinates: { screenY: 592 } })

/** How far what lies around something stays above the foot of the window. */
export function roomBelow(drawn: ReactTestInstance): number {
  let room = 0
  for (let view = drawn.parent; view; view = view.parent) {
    const isDrawn = typeof view.type === 'string'
    if (isDrawn) room += StyleSheet.flatten(view.props.style)?.paddingBottom ?? 0
  }
  return room
}
