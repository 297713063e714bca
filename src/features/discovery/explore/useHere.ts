import { useEffect, useEffectEvent, useState } from 'react'

import { askToLocate, currentPosition, lastPosition, type Position } from '@/core/device/location'
import { distanceMetres } from '@/rules'

const OLDEST_KNOWN_MS = 15 * 60_000
const FRESH_WITHIN_MS = 10_000
const SAME_PLACE_M = 300

/**
 * Where the person is, asked for once; null while unknown or not told. `onFirst` gets the first
 * position alone: a better one later must not move what they are already looking at.
 */
export function useHere(onFirst: (here: Position) => void): Position | null {
  const [here, setHere] = useState<Position | null>(null)
  const tellFirst = useEffectEvent(onFirst)

  useEffect(() => {
    let closed = false
    let accepted: Position | null = null
    const accept = (position: Position | null) => {
      if (closed || !position) return
      if (accepted && distanceMetres(accepted, position) < SAME_PLACE_M) return
      if (!accepted) tellFirst(position)
      accepted = position
      setHere(position)
    }

    const locate = async () => {
      if (!(await askToLocate().catch(() => false))) return
      accept(await lastPosition(OLDEST_KNOWN_MS).catch(() => null))
      accept(await currentPosition({ timeoutMs: FRESH_WITHIN_MS }).catch(() => null))
    }
    void locate()
    return () => {
      closed = true
    }
  }, [])

  return here
}
