import { useIsFocused } from 'expo-router'
import { useEffect, useRef } from 'react'

/**
 * For where a screen goes once a slow answer is there. Gives a function that runs something now, or
 * when the screen is in front again. To go on regardless would close whatever people have opened in
 * the meantime. Once the screen is closed, it runs `otherwise` instead, if there is one.
 */
export const useWhenInFront = () => useWhen(useIsFocused())

/** The same, but waits until `isSo`, whatever that is, instead of for the screen. */
export function useWhen(isSo: boolean) {
  const isSoNow = useRef(false)
  const isClosed = useRef(false)
  const waiting = useRef<(() => void) | null>(null)

  useEffect(() => {
    isSoNow.current = isSo
    if (isSo) {
      const run = waiting.current
      waiting.current = null
      run?.()
    }
    return () => {
      isSoNow.current = false
    }
  }, [isSo])

  useEffect(() => {
    isClosed.current = false
    return () => {
      isClosed.current = true
    }
  }, [])

  return (run: () => void, otherwise?: () => void) => {
    if (isSoNow.current) run()
    else if (isClosed.current) otherwise?.()
    else waiting.current = run
  }
}
