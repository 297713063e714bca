import { useEffect, useEffectEvent, type RefObject } from 'react'

import type { Position } from '@/core/device/location'

import { LEAST_ROOM, type Coordinate, type MapHandle } from './mapTypes'

const FIT_AFTER_MS = 250
/** Kept free below the places, where previews open. */
const BELOW = 220
/** The places keep this much of a low map, and previews open over them there. */
const ROOM = 120
const LEAST_BELOW = 16

function edgesOf(height: number, covered: number) {
  const bottom = Math.max(LEAST_BELOW, Math.min(BELOW, height - covered - ROOM))
  return { top: Math.max(0, Math.min(covered, height - bottom - LEAST_ROOM)), bottom }
}

type FitOptions = {
  places: readonly Coordinate[]
  /** Stays in sight, too. */
  here: Position | null
  /** How much is covered there. */
  top: number
  /** Of the map. */
  height: number
}

/** Has a map show all places whenever there are others, with room for previews below them. */
export function useFitPlaces(map: RefObject<MapHandle | null>, options: FitOptions) {
  const { places, here, top, height } = options
  const points = places.map(({ latitude, longitude }) => ({ latitude, longitude }))
  if (here) points.push({ latitude: here.lat, longitude: here.lng })
  const fit = useEffectEvent(() =>
    map.current?.fitToCoordinates(points, {
      edgePadding: { right: 50, left: 50, ...edgesOf(height, top) },
    }),
  )

  const shown = JSON.stringify(points)
  useEffect(() => {
    const timer = setTimeout(() => fit(), FIT_AFTER_MS)
    return () => clearTimeout(timer)
  }, [shown, top])
}
