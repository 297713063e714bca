import { useState } from 'react'
import { useWindowDimensions, type LayoutChangeEvent } from 'react-native'

import type { Coordinate, Region } from './mapTypes'
import { degreesPerPoint, facesWithRoom, type PinnedPlace } from './pinsWithRoom'

/**
 * How each place is drawn on a map that shows this region, the first ones before the others. Only
 * those in view and half a screen around it are: thousands of pins would bring a phone to a halt.
 * `onLayout` is for the view that the map fills: on the same region, a lower one has less room.
 */
export function usePinRoom(region: Region, places: readonly PinnedPlace[]) {
  const { width, height } = useWindowDimensions()
  const [size, setSize] = useState({ width, height })
  const scale = degreesPerPoint(region, size)
  const faces = facesWithRoom(places, scale)

  // From the middle: half a screen to its edge, and as much again.
  const up = scale * size.height
  const aside = (scale * size.width) / Math.cos((region.latitude * Math.PI) / 180)
  const isNear = ({ latitude, longitude }: Coordinate) =>
    Math.abs(latitude - region.latitude) < up && Math.abs(longitude - region.longitude) < aside
  const near = new Set(places.filter(isNear).map(({ id }) => id))
  return {
    height: size.height,
    /** Undefined where nothing is drawn: the place is far away, or a dot stands there for several. */
    faceOf: (id: string) => (near.has(id) ? faces.get(id) : undefined),
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => setSize(nativeEvent.layout),
  }
}
