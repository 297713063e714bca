import { useEffect, useState } from 'react'

import { askToLocate, currentPosition, lastPosition, type Position } from '@/core/device/location'

/** Nobody waits longer for a list that only becomes better by it. */
const PATIENCE_MS = 5000

async function find(): Promise<Position | null> {
  if (!(await askToLocate())) return null
  return (await lastPosition()) ?? currentPosition({ timeoutMs: PATIENCE_MS })
}

/** Where the person is, settled once. Undefined until then, null when nobody knows. */
export function usePosition(): Position | null | undefined {
  const [here, setHere] = useState<Position | null>()
  useEffect(() => {
    find().then(setHere, () => setHere(null))
  }, [])
  return here
}
