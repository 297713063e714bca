import { useEffect, useState } from 'react'

import { lastPosition, mayLocate, type Position } from './location'

/** Where the phone last was, if it may tell. Nobody is asked for it only to sort a list. */
export function useKnownPlace(maxAgeMs?: number): Position | null {
  const [here, setHere] = useState<Position | null>(null)
  useEffect(() => {
    const look = async () => {
      if (await mayLocate()) setHere(await lastPosition(maxAgeMs))
    }
    look().catch(() => {})
  }, [maxAgeMs])
  return here
}
