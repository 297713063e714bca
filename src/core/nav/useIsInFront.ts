import { useIsFocused } from 'expo-router'
import { useSyncExternalStore } from 'react'
import { AppState } from 'react-native'

const isOpen = () => AppState.currentState !== 'background'

function onChange(changed: () => void) {
  const subscription = AppState.addEventListener('change', changed)
  return () => subscription.remove()
}

/** Whether people see this screen: no other covers it, and the app isn't behind another one. */
export function useIsInFront(): boolean {
  const isAppOpen = useSyncExternalStore(onChange, isOpen)
  return useIsFocused() && isAppOpen
}
