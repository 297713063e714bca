import { useSyncExternalStore } from 'react'
import { Keyboard } from 'react-native'
import { useSafeAreaFrame } from 'react-native-safe-area-context'

function onChange(changed: () => void) {
  const listeners = [
    Keyboard.addListener('keyboardDidShow', changed),
    Keyboard.addListener('keyboardDidHide', changed),
  ]
  return () => listeners.forEach((listener) => listener.remove())
}

const whereItBegins = () => (Keyboard.isVisible() ? Keyboard.metrics()?.screenY : undefined)

/** How much of the app the keyboard covers: the phone lays it over the window and shortens nothing. */
export function useKeyboardHeight(): number {
  const top = useSyncExternalStore(onChange, whereItBegins)
  const { height } = useSafeAreaFrame()
  return top === undefined ? 0 : Math.max(0, height - top)
}
