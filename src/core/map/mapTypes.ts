import type { ReactNode, Ref } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

export type Coordinate = { latitude: number; longitude: number }

/** A centre, and how many degrees the map shows around it. */
export type Region = Coordinate & { latitudeDelta: number; longitudeDelta: number }

/** As many degrees around somebody or something. */
export const regionAround = ({ lat, lng }: { lat: number; lng: number }, span: number): Region => ({
  latitude: lat,
  longitude: lng,
  latitudeDelta: span,
  longitudeDelta: span,
})

export type EdgePadding = { top: number; right: number; bottom: number; left: number }

/** With less between two edges, a fit would fail or zoom to nowhere. */
export const LEAST_ROOM = 60

export type MapStyleRule = {
  /** The kind of thing, such as "poi.park"; everything when left out. */
  featureType?: string
  /** The part of it that is drawn, such as "geometry" or "labels.text.fill". */
  elementType?: string
  stylers: { color?: string; visibility?: 'on' | 'off' | 'simplified' }[]
}

/** A move asked for before the map can move is made as soon as it can. */
export type MapHandle = {
  animateToRegion: (region: Region, durationMs?: number) => void
  /** Shows all of them, clear of the edges by this much. Without coordinates nothing moves. */
  fitToCoordinates: (coordinates: Coordinate[], options: { edgePadding: EdgePadding }) => void
}

export type MapViewProps = {
  ref?: Ref<MapHandle>
  initialRegion: Region
  customMapStyle?: readonly MapStyleRule[]
  /** Draws the dot. Needs the location permission, and doesn't ask for it. */
  showsUserLocation?: boolean
  /** False for a picture of a place: it answers no touch. */
  interactive?: boolean
  /** Each time the map comes to rest. `isGesture` tells a finger's move from the app's own. */
  onRegionChangeComplete?: (region: Region, details: { isGesture: boolean }) => void
  /** A press on the ground. One on a marker doesn't get here. */
  onPress?: (coordinate: Coordinate) => void
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

export type MapMarkerProps = {
  /** Where the middle of the view's lower edge points. */
  coordinate: Coordinate
  /** What a screen reader says. */
  label: string
  onPress?: () => void
  /** The higher one is drawn on top. */
  zIndex?: number
  draggable?: boolean
  onDragEnd?: (coordinate: Coordinate) => void
  /** The face of the marker; a plain pin without. */
  children?: ReactNode
  /**
   * All that decides about the face. A phone shows it as a still picture, and takes a new one when
   * this changes. Left out, it takes one after the other, which is slow with many markers.
   */
  face?: string
}

/** About 900 m. Fitting a single place would otherwise zoom in until only its roof shows. */
const NARROWEST_FIT_DEG = 0.008

/** The coordinates, and round them two corners that keep a fit from coming too close. */
export function withRoom(coordinates: Coordinate[]): Coordinate[] {
  const latitudes = coordinates.map(({ latitude }) => latitude)
  const longitudes = coordinates.map(({ longitude }) => longitude)
  const middle = {
    latitude: (Math.min(...latitudes) + Math.max(...latitudes)) / 2,
    longitude: (Math.min(...longitudes) + Math.max(...longitudes)) / 2,
  }
  const corner = (sign: 1 | -1) => ({
    latitude: middle.latitude + (sign * NARROWEST_FIT_DEG) / 2,
    longitude: middle.longitude + (sign * NARROWEST_FIT_DEG) / 2,
  })
  return [...coordinates, corner(-1), corner(1)]
}
