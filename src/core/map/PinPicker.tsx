import { useEffect, useEffectEvent, useRef } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { askToLocate, currentPosition } from '@/core/device/location'
import { Live } from '@/core/ui/Live'
import { colors, radius, space, type } from '@/core/ui/theme'
import { NAIROBI } from '@/rules'

import { LocateButton, type Pin } from './LocateButton'
import { cleanMapStyle } from './mapStyle'
import { regionAround, type Coordinate, type MapHandle } from './mapTypes'
import { MapMarker, mapsAvailable, MapView } from './MapView'

/** Degrees: a few houses. */
const CLOSE = 0.004
const AROUND_ME = 0.2

const coordinateOf = ({ lat, lng }: Pin): Coordinate => ({ latitude: lat, longitude: lng })
const pinAt = ({ latitude, longitude }: Coordinate): Pin => ({ lat: latitude, lng: longitude })
const inWords = ({ lat, lng }: Pin) => `📍 ${lat.toFixed(5)}, ${lng.toFixed(5)}`

type PinPickerProps = {
  pin: Pin | null
  onChange: (pin: Pin) => void
  /** How many degrees of Nairobi show before there is a pin. */
  span?: number
  /** Asks where the person is, and shows the ground around them. */
  opensNearMe?: boolean
  /** With a button that pins where the person stands. Where there is no map, there always is one. */
  locates?: boolean
  /** What to do on the map, before there is a pin and after. */
  hints?: { unset: string; set: string }
  /** The form itself says where the pin is. */
  wordless?: boolean
}

/** A map on which a tap drops a pin, and a finger moves it. */
export function PinPicker({
  pin,
  onChange,
  span = 0.15,
  opensNearMe = false,
  locates = false,
  hints,
  wordless = false,
}: PinPickerProps) {
  const map = useRef<MapHandle>(null)
  /** The last pin that came from the map itself, which need not move to it. */
  const own = useRef(pin)

  const set = (at: Coordinate) => {
    own.current = pinAt(at)
    onChange(own.current)
  }

  useEffect(() => {
    if (pin?.lat === own.current?.lat && pin?.lng === own.current?.lng) return
    own.current = pin
    if (pin) map.current?.animateToRegion(regionAround(pin, CLOSE), 400)
  }, [pin])

  const showAroundMe = useEffectEvent(async () => {
    if (!opensNearMe || pin || !mapsAvailable || !(await askToLocate())) return
    const here = await currentPosition()
    if (!own.current) map.current?.animateToRegion(regionAround(here, AROUND_ME), 300)
  })
  // Who doesn't tell where they are finds the place by hand.
  useEffect(() => void showAroundMe().catch(() => {}), [])

  const adjust = mapsAvailable && hints ? ` · ${hints.set}` : ''
  const hint = pin ? `${inWords(pin)}${adjust}` : mapsAvailable && hints?.unset
  return (
    <View style={styles.picker}>
      {(locates || !mapsAvailable) && <LocateButton onLocated={onChange} />}
      {mapsAvailable && (
        <View style={[styles.frame, { height: 220 }]}>
          <MapView
            ref={map}
            initialRegion={pin ? regionAround(pin, CLOSE) : regionAround(NAIROBI, span)}
            customMapStyle={cleanMapStyle}
            showsUserLocation
            onPress={set}
            style={styles.map}
          >
            {pin && (
              <MapMarker coordinate={coordinateOf(pin)} label="Pin" draggable onDragEnd={set} />
            )}
          </MapView>
        </View>
      )}
      {hint && !wordless ? (
        <Live>
          <Text style={type.caption}>{hint}</Text>
        </Live>
      ) : null}
    </View>
  )
}

/** A still picture of a pin on its map. */
export function PinPreview({ pin }: { pin: Pin }) {
  if (!mapsAvailable) return <Text style={type.bodyS}>{inWords(pin)}</Text>
  return (
    <View style={[styles.frame, { height: 140 }]}>
      <MapView
        key={inWords(pin)}
        initialRegion={regionAround(pin, CLOSE)}
        customMapStyle={cleanMapStyle}
        interactive={false}
        style={styles.map}
      >
        <MapMarker coordinate={coordinateOf(pin)} label="Pin" />
      </MapView>
    </View>
  )
}

const styles = StyleSheet.create({
  picker: { gap: space.sm },
  frame: {
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
    overflow: 'hidden',
  },
  map: { flex: 1 },
})
