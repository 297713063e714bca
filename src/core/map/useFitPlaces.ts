import { useEffect, useEffectEvent, type RefObject } from 'react'

import type { Position } from '@/core/device/location'

import type { Coordinate, MapHandle } from './mapTypes'

const FIT_AFTER_MS = 250

type FitOptions = {
  places: readonly Coordinate[]
  /** Stays in sight, too. */
  here: Position | null
  /** How much is covered there. */
  top: number
}

/** Has a map show all places whenever there are others. Previews have room below them. */
export function useFitPlaces(map: RefObject<MapHandle | null>, options: FitOptions) {
  const { places, here, top } = options
  const points = places.map(({ latitude, longitude }) => ({ latitude, longitude }))
  if (here) points.push({ latitude: here.lat, longitude: here.lng })
  const fit = useEffectEvent(() =>
    map.current?.fitToCoordinates(points, {
      edgePadding: { top, right: 50, bottom: 220, left: 50 },
    }),
  )

  const shown = JSON.stringify(points)
  useEffect(() => {
    const timer = setTimeout(() => fit(), FIT_AFTER_MS)
    return () => clearTimeout(timer)
  }, [shown, top])
}
