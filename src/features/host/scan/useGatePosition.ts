import { useEffect, useRef } from 'react'

import { askToLocate, currentPosition, mayLocate, type Position } from '@/core/device/location'
import { MINUTE_MS } from '@/rules'

const PATIENCE_MS = 5000

/**
 * Where the gate is. Read anew every minute, since people open the scanner on their way there. They
 * may keep their position to themselves.
 */
export function useGatePosition() {
  const position = useRef<Position>(undefined)
  const reading = useRef<Promise<void>>(undefined)

  const read = async (timeoutMs?: number) => {
    if (await mayLocate()) position.current = await currentPosition({ timeoutMs })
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
