import { useEffect, useState } from 'react'

/**
 * What somebody typed, once they rest: to be asked for instead of every letter on the way. A text
 * that was emptied counts at once.
 */
export function useRested(text: string, restMs = 300): string {
  const [rested, setRested] = useState(text)
  useEffect(() => {
    const timer = setTimeout(() => setRested(text), text === '' ? 0 : restMs)
    return () => clearTimeout(timer)
  }, [text, restMs])
  return text === '' ? '' : rested
}
