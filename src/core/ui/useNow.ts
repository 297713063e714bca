import { useEffect, useState } from 'react'

/**
 * The device's time in milliseconds, drawn anew every `periodMs`: 1,000 for countdowns, 30,000 or
 * 60,000 for labels that change by the minute. Holds and QR steps go by the `serverNow` clock.
 */
export function useNow(periodMs = 1_000, clock: () => number = Date.now): number {
  const [now, setNow] = useState(clock)
  useEffect(() => {
    const timer = setInterval(() => setNow(clock()), periodMs)
    return () => clearInterval(timer)
  }, [periodMs, clock])
  return now
}
