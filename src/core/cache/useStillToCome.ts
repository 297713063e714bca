import { useEffect, useState } from 'react'

import { isOpening, type Answer } from './isOpening'

const PATIENCE_MS = 1500

/**
 * Whether a page should wait for what stands beside its content: coming late, that would push the rest
 * away from under a finger. On a slow line nobody waits long for it, to see what is known already.
 */
export function useStillToCome(...answers: Answer[]): boolean {
  const isToCome = answers.some(isOpening)
  const [isLate, setLate] = useState(false)
  useEffect(() => {
    if (!isToCome) return
    const timer = setTimeout(() => setLate(true), PATIENCE_MS)
    return () => {
      clearTimeout(timer)
      setLate(false)
    }
  }, [isToCome])
  return isToCome && !isLate
}
