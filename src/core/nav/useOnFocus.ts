import { useIsFocused } from 'expo-router'
import { useEffect, useEffectEvent } from 'react'

/** Runs each time the screen comes to the front, and only then, however often it is drawn. */
export function useOnFocus(run: () => void) {
  const focused = useIsFocused()
  const onFocus = useEffectEvent(run)
  useEffect(() => {
    if (focused) onFocus()
  }, [focused])
}
