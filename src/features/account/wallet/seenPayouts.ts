import { useEffect } from 'react'

import type { Payout } from '@/core/api/records/wallet'
import { useIsInFront } from '@/core/nav/useIsInFront'

/** Those that people have read of. The same amount once more is another one. */
export const seenPayouts = new Set<string>()

/** Whoever is gone sooner hasn’t read what has come up. */
const READ_MS = 1000

/** Notes the payouts that a page tells of, once people have had it before them. */
export function useNoteSeen(payouts: readonly Payout[] | undefined) {
  const isInFront = useIsInFront()
  useEffect(() => {
    if (!isInFront) return
    const noteSeen = () => payouts?.forEach(({ id }) => seenPayouts.add(id))
    const timer = setTimeout(noteSeen, READ_MS)
    return () => clearTimeout(timer)
  }, [isInFront, payouts])
}
