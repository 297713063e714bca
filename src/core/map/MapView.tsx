import { useEffect, useImperativeHandle, useRef, useState } from 'react'
import type GoogleMapView from 'react-native-maps'

import { MAPS_KEY } from '@/core/settings'

import { withRoom, type MapMarkerProps, type MapViewProps } from './mapTypes'

/** The phone's map crashes when drawn without its key: show a list in its place then. */
export const mapsAvailable = MAPS_KEY !== ''

/** Read with the first map that is drawn, not at launch. */
// eslint-disable-next-line @typescript-eslint/no-require-imports
const google = () => require('react-native-maps') as typeof import('react-native-maps')

type Move = (map: GoogleMapView) => void

export function MapView({
  ref,
  interactive = true,
  customMapStyle,
  onRegionChangeComplete,
  onPress,
  ...rest
}: MapViewProps) {
  const map = useRef<GoogleMapView>(null)
  const ready = useRef(false)
  const waiting = useRef<Move>(undefined)

  // The phone drops any move that comes before the map is ready.
  const move = (go: Move) => {
    if (ready.current && map.current) go(map.current)
    else waiting.current = go
  }

  useImperativeHandle(ref, () => ({
    animateToRegion: (region, durationMs) =>
      move((target) => target.animateToRegion(region, durationMs)),
    fitToCoordinates: (coordinates, { edgePadding }) => {
      if (coordinates.length === 0) return
      move((target) => target.fitToCoordinates(withRoom(coordinates), { edgePadding }))
    },
  }))

  const { default: GoogleMap } = google()
  return (
    <GoogleMap
      {...rest}
      ref={map}
      provider="google"
      accessibilityLabel="Map"
      customMapStyle={customMapStyle && [...customMapStyle]}
      onMapReady={() => {
        ready.current = true
        if (map.current) waiting.current?.(map.current)
        waiting.current = undefined
      }}
      onRegionChangeComplete={(region, details) =>
        onRegionChangeComplete?.(region, { isGesture: details.isGesture ?? false })
      }
      onPress={({ nativeEvent }) => onPress?.(nativeEvent.coordinate)}
      liteMode={!interactive}
      pointerEvents={interactive ? 'auto' : 'none'}
      // Without a compass nobody could turn the map back.
      rotateEnabled={false}
      pitchEnabled={false}
      showsCompass={false}
      showsMyLocationButton={false}
      showsPointsOfInterests={false}
      showsIndoors={false}
      toolbarEnabled={false}
      moveOnMarkerPress={false}
    />
  )
}

/** By then the phone has drawn a marker, also a slow one. */
const DRAWN_MS = 600

export function MapMarker({ label, zIndex, face, onPress, onDragEnd, ...rest }: MapMarkerProps) {
  const { Marker } = google()
  const look = face === undefined ? undefined : `${face} ${zIndex}`
  const [drawn, setDrawn] = useState<string>()
  useEffect(() => {
    const timer = setTimeout(() => setDrawn(look), DRAWN_MS)
    return () => clearTimeout(timer)
  }, [look])
  return (
    <Marker
      {...rest}
      // The phone asks for the height of a marker only once, when it makes it.
      key={zIndex}
      zIndex={zIndex}
      tracksViewChanges={look === undefined || look !== drawn}
      accessibilityLabel={label}
      // A marker's press would otherwise go on to the map's own `onPress`.
      stopPropagation
      onPress={onPress}
      onDragEnd={({ nativeEvent }) => onDragEnd?.(nativeEvent.coordinate)}
    />
  )
}
