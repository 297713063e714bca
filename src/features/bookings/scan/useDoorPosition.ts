import { useEffect, useRef } from 'react'

import {
  askToLocate,
  currentPosition,
  mayLocate,
  turnOnLocation,
  type Position,
} from '@/core/device/location'

/** Whoever stands at a door doesn't wait longer; the code may still do without. */
const PATIENCE_MS = 8000

const read = async (allowed: Promise<boolean>, isWanted = false): Promise<Position | undefined> => {
  try {
    return (await allowed) ? await currentPosition({ isWanted, timeoutMs: PATIENCE_MS }) : undefined
  } catch {
    return undefined
  }
}

/**
 * Where the phone is. Read while people still look for the code, so that it is there when they have
 * found it. They may keep it to themselves.
 */
export function useDoorPosition() {
  const reading = useRef<Promise<Position | undefined>>(undefined)
  useEffect(() => {
    reading.current = read(askToLocate())
  }, [])

  return {
    /** The last one; a new one where that gave nothing. */
    get: async () => (await reading.current) ?? (reading.current = read(mayLocate())),
    /** People have walked on. With `isNeeded` they were told to let the app know where they are. */
    readAgain: ({ isNeeded }: { isNeeded: boolean }) => {
      reading.current = read(isNeeded ? turnOnLocation() : mayLocate(), isNeeded)
    },
  }
}
