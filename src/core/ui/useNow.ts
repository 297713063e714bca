import { useEffect, useState } from 'react'

import { onTimeCorrected, serverNow } from '@/core/api/serverClock'

/**
 * The server's time in milliseconds, drawn anew every `periodMs`: 1,000 for countdowns, 30,000 or
 * 60,000 for labels that change by the minute. Holds, reports and bookings end by that clock, also
 * where the phone's own is wrong.
 */
export function useNow(periodMs = 1_000): number {
  const [now, setNow] = useState(serverNow)
  useEffect(() => {
    const draw = () => setNow(serverNow())
    const timer = setInterval(draw, periodMs)
    const stopListening = onTimeCorrected(draw)
    return () => {
      clearInterval(timer)
      stopListening()
    }
  }, [periodMs])
  return now
}
