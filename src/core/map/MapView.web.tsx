import L from 'leaflet'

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

import { currentPosition, type Position } from '@/core/device/location'
import { ground } from './mapStyle'
import './map.css'
import { withRoom } from './mapTypes'
import type { Coordinate, EdgePadding, MapMarkerProps, MapViewProps, Region } from './mapTypes'
import { NairobiLayer } from './nairobiLayer'

export const mapsAvailable = true

const MapContext = createContext<L.Map | null>(null)

const toLatLng = ({ latitude, longitude }: Coordinate) => L.latLng(latitude, longitude)
const toCoordinate = ({ lat, lng }: L.LatLng): Coordinate => ({ latitude: lat, longitude: lng })

const toBounds = ({ latitude, longitude, latitudeDelta, longitudeDelta }: Region) =>
  L.latLngBounds(
    [latitude - latitudeDelta / 2, longitude - longitudeDelta / 2],
    [latitude + latitudeDelta / 2, longitude + longitudeDelta / 2],
  )

function regionOf(map: L.Map): Region {
  const bounds = map.getBounds()
  return {
    ...toCoordinate(bounds.getCenter()),
    latitudeDelta: bounds.getNorth() - bounds.getSouth(),
    longitudeDelta: bounds.getEast() - bounds.getWest(),
  }
}

/** Edges that leave no room between them are drawn in, or the map would zoom to nowhere. */
function fittingPadding(map: L.Map, { top, right, bottom, left }: EdgePadding) {
  const { x, y } = map.getSize()
  const across = Math.min(1, (x * 0.7) / (left + right || 1))
  const down = Math.min(1, (y * 0.7) / (top + bottom || 1))
  return {
    paddingTopLeft: L.point(left * across, top * down),
    paddingBottomRight: L.point(right * across, bottom * down),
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
  /** Null until the map has a size and stands on its first region. */
  const [map, setMap] = useState<L.Map | null>(null)
  const waiting = useRef<Move>(undefined)
  const isGesture = useRef(false)

  const start = useEffectEvent((element: HTMLDivElement) => {
    const created = L.map(element, {
      attributionControl: false,
      zoomControl: false,
      zoomSnap: 0,
      minZoom: 9,
      maxZoom: 18,
      ...(!interactive && {
        dragging: false,
        touchZoom: false,
        scrollWheelZoom: false,
        doubleClickZoom: false,
        keyboard: false,
      }),
    })
    new NairobiLayer({ updateWhenZooming: false }).addTo(created)
    return created
  })
  const showFirst = useEffectEvent((created: L.Map) => {
    created.fitBounds(toBounds(initialRegion), { animate: false })
    setMap(created)
  })
  const rest = useEffectEvent((at: L.Map) => {
    onRegionChangeComplete?.(regionOf(at), { isGesture: isGesture.current })
    isGesture.current = false
  })
  const press = useEffectEvent((at: L.LatLng) => onPress?.(toCoordinate(at)))

  useEffect(() => {
    const element = container.current
    if (!element) return
    const created = start(element)
    let shown = false
    const sizes = new ResizeObserver(() => {
      // Without a height it is hidden, as under another tab, and keeps its view for later.
      if (element.clientHeight === 0) return
      created.invalidateSize({ pan: false })
      if (shown) return
      shown = true
      showFirst(created)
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
  }, [])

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
        target.flyToBounds(L.latLngBounds(withRoom(coordinates).map(toLatLng)), {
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
      <MapContext value={map}>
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
  const map = use(MapContext)
  const [face] = useState(() => document.createElement('div'))
  const marker = useRef<L.Marker>(undefined)
  const { latitude, longitude } = coordinate

  const press = useEffectEvent(() => onPress?.())
  const drop = useEffectEvent((at: L.LatLng) => onDragEnd?.(toCoordinate(at)))

  useEffect(() => {
    if (!map) return
    const pin = L.marker([0, 0], { icon: L.divIcon({ className: '', html: face }), draggable })
    pin.on('click', () => press())
    pin.on('keypress', ({ originalEvent }) => {
      if (originalEvent.key === 'Enter' || originalEvent.key === ' ') press()
    })
    pin.on('dragend', () => drop(pin.getLatLng()))
    pin.addTo(map)
    // The marker takes the size of its face, and stands on the middle of its lower edge.
    Object.assign(pin.getElement()?.style ?? {}, {
      width: 'max-content',
      height: 'max-content',
      margin: '0',
      translate: '-50% -100%',
    })
    marker.current = pin
    return () => void pin.remove()
  }, [map, face, draggable])

  // These follow the effect that makes the marker, and so also run for a new one.
  useEffect(() => {
    marker.current?.setLatLng([latitude, longitude])
  }, [map, draggable, latitude, longitude])

  useEffect(() => {
    // Leaflet stacks by latitude, up to some thousands of pixels: a higher index must outweigh it.
    marker.current?.setZIndexOffset(zIndex * 10_000)
  }, [map, draggable, zIndex])

  useEffect(() => {
    marker.current?.getElement()?.setAttribute('aria-label', label)
  }, [map, draggable, label])

  return createPortal(children ?? <Text style={styles.pin}>📍</Text>, face)
}

/** Where the person is, as read when the dot first shows. */
function UserDot() {
  const map = use(MapContext)
  useEffect(() => {
    if (!map) return
    let dot: L.Marker | undefined
    let gone = false
    const icon = L.divIcon({
      className: '',
      iconSize: [18, 18],
      html: '<div style="width:18px;height:18px;box-sizing:border-box;border:3px solid #fff;border-radius:9px;background:#2563EB;box-shadow:0 0 0 8px #2563EB26,0 1px 4px #0004"></div>',
    })
    const show = ({ lat, lng }: Position) => {
      if (!gone)
        dot = L.marker([lat, lng], { icon, interactive: false, keyboard: false }).addTo(map)
    }
    currentPosition().then(show, () => {})
    return () => {
      gone = true
      dot?.remove()
    }
  }, [map])
  return null
}

const styles = StyleSheet.create({
  // The map's own layers carry high z-indices: they must not rise above what lies over the map.
  map: { overflow: 'hidden', zIndex: 0 },
  pin: { fontSize: 34, lineHeight: 40 },
})
