import { useEffect, useRef } from 'react'

import { askToLocate, currentPosition, mayLocate, type Position } from '@/core/device/location'
import { MINUTE_MS, QR_SCAN_MAX_DISTANCE_M } from '@/rules'

const PATIENCE_MS = 5000

/**
 * Where the gate is. Read anew every minute, since people open the scanner on their way there. They
 * may keep their position to themselves.
 */
export function useGatePosition() {
  const position = useRef<Position>(undefined)
  const reading = useRef<Promise<void>>(undefined)

  const read = async (timeoutMs?: number) => {
    if (!(await mayLocate())) return
    const here = await currentPosition({ timeoutMs })
    // A phone that may tell only roughly where it is would keep everybody out.
    position.current = (here.accuracyM ?? 0) > QR_SCAN_MAX_DISTANCE_M ? undefined : here
  }

  useEffect(() => {
    const quietly = () => void read().catch(() => {})
    void askToLocate().then(quietly, () => {})
    const timer = setInterval(quietly, MINUTE_MS)
    return () => clearInterval(timer)
  }, [])

  return {
    /** The last one known. Waits only for one that replaces a wrong one. */
    get: async () => {
      await reading.current
      return position.current
    },
    /** The server says that it is wrong. */
    readAgain: () => {
      reading.current = read(PATIENCE_MS).catch(() => {})
    },
  }
}
