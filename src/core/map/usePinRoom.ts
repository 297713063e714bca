import { useState } from 'react'
import { useWindowDimensions, type LayoutChangeEvent } from 'react-native'

import type { Region } from './mapTypes'
import { degreesPerPoint, pinsWithRoom } from './pinsWithRoom'

/**
 * Which pins have room beside each other on a map that shows this region. `onLayout` is for the view
 * that the map fills: on the same region, a lower one has less room.
 */
export function usePinRoom(region: Region) {
  const [height, setHeight] = useState(useWindowDimensions().height)
  return {
    height,
    roomFor: (places: Parameters<typeof pinsWithRoom>[0]) =>
      pinsWithRoom(places, degreesPerPoint(region, height)),
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height),
  }
}
