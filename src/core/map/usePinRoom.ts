import { useState } from 'react'
import { useWindowDimensions, type LayoutChangeEvent } from 'react-native'

import type { Region } from './mapTypes'
import { degreesPerPoint, pinsWithRoom, type PinSize } from './pinsWithRoom'

/**
 * Which pins of a map have room beside each other, as it is moved closer and away. `onLayout` is for
 * the view that the map fills: on the same region, a lower one has less room.
 */
export function usePinRoom(first: Region, pin?: PinSize) {
  const [region, setRegion] = useState(first)
  const [height, setHeight] = useState(useWindowDimensions().height)
  return {
    roomFor: (places: Parameters<typeof pinsWithRoom>[0]) =>
      pinsWithRoom(places, degreesPerPoint(region, height), pin),
    onRegionChangeComplete: setRegion,
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height),
  }
}
