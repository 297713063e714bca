import { useEffect, useState } from 'react'

/**
 * The device's time in milliseconds, drawn anew every `periodMs`: 1,000 for countdowns, 30,000 or
 * 60,000 for labels that change by the minute. Holds and QR steps need `serverNow` besides.
 */
export function useNow(periodMs = 1_000): number {
  const [now, setNow] = useState(() => Date.now())
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), periodMs)
    return () => clearInterval(timer)
  }, [periodMs])
  return now
}
