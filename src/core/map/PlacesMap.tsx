import { useRef, useState, type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import type { Position } from '@/core/device/location'
import { space } from '@/core/ui/theme'
import { NAIROBI } from '@/rules'

import { cleanMapStyle, ground } from './mapStyle'
import { regionAround, type Coordinate, type MapHandle } from './mapTypes'
import { MapView } from './MapView'
import type { PinFace, PinSize } from './pinsWithRoom'
import { RecentreButton } from './RecentreButton'
import { useFitPlaces } from './useFitPlaces'
import { usePinRoom } from './usePinRoom'

const CITY_SPAN = 0.25
const NEAR_SPAN = 0.2
const CLOSE_SPAN = 0.08
const MOVE_MS = 450

type Place = Coordinate & { key: string }

export type PlacePin<Item> = {
  place: Item
  face: PinFace
  selected: boolean
  onPress: () => void
}

type PlacesMapProps<Item extends Place> = {
  places: readonly Item[]
  here: Position | null
  /** Those that get room before the others. */
  isFirst?: (place: Item) => boolean
  pinSize: (place: Item) => PinSize
  /** How much of the map is covered there. */
  top: number
  /** How high the way back to one's own place stands, and where above an open one. */
  recentre?: { bottom: number; aboveOpen: number }
  renderPin: (pin: PlacePin<Item>) => ReactNode
  /** Lies over the map, whose height it is told: what is said of the open place, and about all. */
  children: (selected: Item | undefined, close: () => void, height: number) => ReactNode
}

/** A map that shows all places at once, and opens one of them. */
export function PlacesMap<Item extends Place>(props: PlacesMapProps<Item>) {
  const { places, here, isFirst, pinSize, top, recentre, renderPin, children } = props
  const map = useRef<MapHandle>(null)
  const [first] = useState(() =>
    here ? regionAround(here, NEAR_SPAN) : regionAround(NAIROBI, CITY_SPAN),
  )
  const [selectedKey, setSelectedKey] = useState<string | null>(null)
  const selected = places.find(({ key }) => key === selectedKey)
  const close = () => setSelectedKey(null)

  const [region, setRegion] = useState(first)
  const inOrder = isFirst ? [...places.filter(isFirst), ...places] : places
  const { faceOf, height, onLayout } = usePinRoom(
    region,
    inOrder.map((place) => {
      const { key: id, latitude, longitude } = place
      return { id, latitude, longitude, pin: pinSize(place) }
    }),
  )

  useFitPlaces(map, { places, here, top, height })

  return (
    <View onLayout={onLayout} style={styles.fill}>
      {/* Before the map, or a keyboard would have to pass all its pins. */}
      <View style={styles.over}>
        {here && recentre ? (
          <RecentreButton
            onPress={() => map.current?.animateToRegion(regionAround(here, CLOSE_SPAN), MOVE_MS)}
            style={[styles.recentre, { bottom: selected ? recentre.aboveOpen : recentre.bottom }]}
          />
        ) : null}
        {children(selected, close, height)}
      </View>
      <MapView
        ref={map}
        initialRegion={first}
        onRegionChangeComplete={setRegion}
        customMapStyle={cleanMapStyle}
        showsUserLocation={here !== null}
        onPress={close}
        style={StyleSheet.absoluteFill}
      >
        {places.map((place) => {
          const face = place === selected ? 'pin' : faceOf(place.key)
          const onPress = () => setSelectedKey(place.key)
          return face && renderPin({ place, face, selected: place === selected, onPress })
        })}
      </MapView>
    </View>
  )
}

const styles = StyleSheet.create({
  recentre: { position: 'absolute', right: space.lg },
  over: { ...StyleSheet.absoluteFill, zIndex: 1, pointerEvents: 'box-none' },
  fill: { flex: 1, backgroundColor: ground.land },
})
