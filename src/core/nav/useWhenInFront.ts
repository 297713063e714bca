import { useIsFocused } from 'expo-router'
import { useEffect, useRef } from 'react'

/**
 * For where a screen goes once a slow answer is there. Gives a function that runs something now, or
 * when the screen is in front again; never, once it is closed. To go on regardless would close
 * whatever people have opened in the meantime.
 */
export function useWhenInFront() {
  const focused = useIsFocused()
  const inFront = useRef(false)
  const waiting = useRef<(() => void) | null>(null)

  useEffect(() => {
    inFront.current = focused
    if (focused) {
      const run = waiting.current
      waiting.current = null
      run?.()
    }
    return () => {
      inFront.current = false
    }
  }, [focused])

  return (run: () => void) => {
    if (inFront.current) run()
    else waiting.current = run
  }
}
