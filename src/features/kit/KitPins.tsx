import { useState } from 'react'
import { Text, View } from 'react-native'

import type { Pin } from '@/core/map/LocateButton'
import { MapDot } from '@/core/map/MapDot'
import { mapPinSize } from '@/core/map/MapPin'
import { MapMarker } from '@/core/map/MapView'
import { PinPicker, PinPreview } from '@/core/map/PinPicker'
import { PlacesMap } from '@/core/map/PlacesMap'
import { colors, type } from '@/core/ui/theme'

const PLACES = [
  { key: 'Westlands', latitude: -1.2676, longitude: 36.8108 },
  { key: 'Karen', latitude: -1.3197, longitude: 36.7073 },
]

export function KitPins() {
  const [pin, setPin] = useState<Pin | null>(null)
  return (
    <>
      <PinPicker
        pin={pin}
        onChange={setPin}
        locates
        hints={{
          unset: 'Tap the map where the provider should come, or use your location.',
          set: 'drag the pin onto your gate or door',
        }}
      />
      {pin && <PinPreview pin={pin} />}
      <View style={{ height: 240 }}>
        <PlacesMap
          places={PLACES}
          here={null}
          top={40}
          pinSize={() => mapPinSize('', false)}
          renderPin={({ place, selected, onPress }) => (
            <MapMarker
              key={place.key}
              coordinate={place}
              label={place.key}
              face={String(selected)}
              onPress={onPress}
            >
              <MapDot color={selected ? colors.ink : colors.forest} />
            </MapMarker>
          )}
        >
          {(selected) => <Text style={type.title}>{selected?.key ?? 'Two places'}</Text>}
        </PlacesMap>
      </View>
    </>
  )
}
