import type * as L from 'leaflet'
import {
  createContext,
  use,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react'
import { createPortal } from 'react-dom'
import { StyleSheet, Text, View } from 'react-native'

import { reportError } from '@/core/crashMonitor'
import { currentPosition, type Position } from '@/core/device/location'

import { ground } from './mapStyle'
import './map.css'
import {
  LEAST_ROOM,
  withRoom,
  type Coordinate,
  type EdgePadding,
  type MapMarkerProps,
  type MapViewProps,
  type Region,
} from './mapTypes'

export const mapsAvailable = true

type Drawing = typeof import('./browserMap')

/** What draws maps is a lot of code: it comes with the first one. */
function useDrawing() {
  const [drawing, setDrawing] = useState<Drawing>()
  useEffect(() => {
    import('./browserMap').then(setDrawing, reportError)
  }, [])
  return drawing
}

type Shown = Drawing & { map: L.Map }
const MapContext = createContext<Shown | null>(null)

const toLatLng = ({ latitude, longitude }: Coordinate): L.LatLngTuple => [latitude, longitude]
const toCoordinate = ({ lat, lng }: L.LatLng): Coordinate => ({ latitude: lat, longitude: lng })

const toBounds = ({
  latitude,
  longitude,
  latitudeDelta,
  longitudeDelta,
}: Region): L.LatLngTuple[] => [
  [latitude - latitudeDelta / 2, longitude - longitudeDelta / 2],
  [latitude + latitudeDelta / 2, longitude + longitudeDelta / 2],
]

function regionOf(map: L.Map): Region {
  const bounds = map.getBounds()
  return {
    ...toCoordinate(bounds.getCenter()),
    latitudeDelta: bounds.getNorth() - bounds.getSouth(),
    longitudeDelta: bounds.getEast() - bounds.getWest(),
  }
}

/** Edges that leave too little room between them are drawn in. */
function fittingPadding(map: L.Map, { top, right, bottom, left }: EdgePadding): L.FitBoundsOptions {
  const { x, y } = map.getSize()
  const across = Math.min(1, Math.max(0, x - LEAST_ROOM) / (left + right || 1))
  const down = Math.min(1, Math.max(0, y - LEAST_ROOM) / (top + bottom || 1))
  return {
    paddingTopLeft: [left * across, top * down],
    paddingBottomRight: [right * across, bottom * down],
  }
}

type Move = (map: L.Map) => void

export function MapView({
  ref,
  initialRegion,
  showsUserLocation = false,
  interactive = true,
  onRegionChangeComplete,
  onPress,
  style,
  children,
}: MapViewProps) {
  const container = useRef<HTMLDivElement>(null)
  const drawing = useDrawing()
  /** Null until the map has a size and stands on its first region. */
  const [shown, setShown] = useState<Shown | null>(null)
  const map = shown?.map
  const waiting = useRef<Move>(undefined)
  const isGesture = useRef(false)

  const start = useEffectEvent((element: HTMLDivElement, { drawMap }: Drawing) =>
    drawMap(element, { interactive }),
  )
  const showFirst = useEffectEvent((created: Shown) => {
    created.map.fitBounds(toBounds(initialRegion), { animate: false })
    setShown(created)
  })
  const rest = useEffectEvent((at: L.Map) => {
    onRegionChangeComplete?.(regionOf(at), { isGesture: isGesture.current })
    isGesture.current = false
  })
  const press = useEffectEvent((at: L.LatLng) => onPress?.(toCoordinate(at)))

  useEffect(() => {
    const element = container.current
    if (!element || !drawing) return
    const created = start(element, drawing)
    let isShown = false
    const sizes = new ResizeObserver(() => {
      // Without a height it is hidden, as under another tab, and keeps its view for later.
      if (element.clientHeight === 0) return
      created.invalidateSize({ pan: false })
      if (isShown) return
      isShown = true
      showFirst({ ...drawing, map: created })
      created.on('moveend', () => rest(created))
      created.on('click', ({ latlng }) => press(latlng))
    })
    sizes.observe(element)
    const touched = () => {
      isGesture.current = true
    }
    element.addEventListener('pointerdown', touched)
    element.addEventListener('wheel', touched, { passive: true })
    return () => {
      sizes.disconnect()
      element.removeEventListener('pointerdown', touched)
      element.removeEventListener('wheel', touched)
      created.remove()
    }
  }, [drawing])

  useEffect(() => {
    if (!map) return
    waiting.current?.(map)
    waiting.current = undefined
  }, [map])

  const move = (go: Move) => {
    isGesture.current = false
    if (map) go(map)
    else waiting.current = go
  }

  useImperativeHandle(ref, () => ({
    animateToRegion: (region, durationMs = 500) =>
      move((target) => target.flyToBounds(toBounds(region), { duration: durationMs / 1000 })),
    fitToCoordinates: (coordinates, { edgePadding }) => {
      if (coordinates.length === 0) return
      move((target) =>
        target.flyToBounds(withRoom(coordinates).map(toLatLng), {
          ...fittingPadding(target, edgePadding),
          duration: 0.5,
        }),
      )
    },
  }))

  return (
    <View style={[styles.map, style]}>
      <div
        ref={container}
        role="application"
        aria-label="Map"
        style={{
          position: 'absolute',
          inset: 0,
          background: ground.land,
          pointerEvents: interactive ? 'auto' : 'none',
        }}
      />
      <MapContext value={shown}>
        {children}
        {showsUserLocation && <UserDot />}
      </MapContext>
    </View>
  )
}

export function MapMarker({
  coordinate,
  label,
  onPress,
  zIndex = 0,
  draggable = false,
  onDragEnd,
  children,
}: MapMarkerProps) {
  const shown = use(MapContext)
  const [face] = useState(() => document.createElement('div'))
  const marker = useRef<L.Marker>(undefined)
  const { latitude, longitude } = coordinate

  const press = useEffectEvent(() => onPress?.())
  const drop = useEffectEvent((at: L.LatLng) => onDragEnd?.(toCoordinate(at)))

  useEffect(() => {
    if (!shown) return
    const pin = shown.drawMarker(shown.map, { face, draggable })
    pin.on('click', () => press())
    pin.on('keypress', ({ originalEvent }) => {
      if (originalEvent.key === 'Enter' || originalEvent.key === ' ') press()
    })
    pin.on('dragend', () => drop(pin.getLatLng()))
    marker.current = pin
    return () => void pin.remove()
  }, [shown, face, draggable])

  // These follow the effect that makes the marker, and so also run for a new one.
  useEffect(() => {
    marker.current?.setLatLng([latitude, longitude])
  }, [shown, draggable, latitude, longitude])

  useEffect(() => {
    // Leaflet stacks by latitude, up to some thousands of pixels: a higher index must outweigh it.
    marker.current?.setZIndexOffset(zIndex * 10_000)
  }, [shown, draggable, zIndex])

  useEffect(() => {
    marker.current?.getElement()?.setAttribute('aria-label', label)
  }, [shown, draggable, label])

  return createPortal(children ?? <Text style={styles.pin}>📍</Text>, face)
}

/** Where the person is, as read when the dot first shows. */
function UserDot() {
  const shown = use(MapContext)
  useEffect(() => {
    if (!shown) return
    let dot: L.Marker | undefined
    let gone = false
    const show = ({ lat, lng }: Position) => {
      if (!gone) dot = shown.drawDot(shown.map, [lat, lng])
    }
    currentPosition().then(show, () => {})
    return () => {
      gone = true
      dot?.remove()
    }
  }, [shown])
  return null
}

const styles = StyleSheet.create({
  // The map's own layers carry high z-indices: they must not rise above what lies over the map.
  map: { overflow: 'hidden', zIndex: 0 },
  pin: { fontSize: 34, lineHeight: 40 },
})
