import { useEffect, useState } from 'react'

import type { Typist } from '@/core/realtime/conversation'

/** So long somebody seems to type after their last letter. */
const TYPING_SHOWN_MS = 4000

/** Who types now. */
export function useTypists() {
  const [typists, setTypists] = useState<readonly (Typist & { until: number })[]>([])

  useEffect(() => {
    if (typists.length === 0) return
    const next = Math.min(...typists.map(({ until }) => until))
    const timer = setTimeout(
      () => setTypists((now) => now.filter(({ until }) => until > next)),
      next - performance.now(),
    )
    return () => clearTimeout(timer)
  }, [typists])

  const others = (now: typeof typists, id?: string) => now.filter(({ userId }) => userId !== id)
  return {
    typists,
    hear: ({ userId, name }: Typist) =>
      setTypists((now) => [
        ...others(now, userId),
        { userId, name, until: performance.now() + TYPING_SHOWN_MS },
      ]),
    /** Their message is here. */
    forget: (userId?: string) => setTypists((now) => others(now, userId)),
  }
}
