import { useRef, useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { Position } from '@/core/device/location'
import { cleanMapStyle, ground } from '@/core/map/mapStyle'
import { regionAround, type MapHandle } from '@/core/map/mapTypes'
import { MapView } from '@/core/map/MapView'
import { RecentreButton } from '@/core/map/RecentreButton'
import { useFitPlaces } from '@/core/map/useFitPlaces'
import { usePinRoom } from '@/core/map/usePinRoom'
import { shadow } from '@/core/ui/shadow'
import { TextLink } from '@/core/ui/TextLink'
import { colors, radius, space, type } from '@/core/ui/theme'
import { KIND_NOUNS } from '@/entities/activity/looks'
import { NAIROBI, type AdventureKind } from '@/rules'

import { activityPlaces, type ActivityItem, type ActivityPlace } from './activityGroups'
import { ActivityPin } from './ActivityPin'
import { Previews } from './PreviewCard'

const CITY = regionAround(NAIROBI, 0.25)

type ActivityMapProps = {
  items: readonly ActivityItem[]
  mode: AdventureKind
  here: Position | null
  onOpen: (item: ActivityItem) => void
  /** There would be more without filters. */
  filtered: boolean
  onClearFilters: () => void
  isLoading: boolean
}

/** Where activities meet; a pin shows what there is. */
export function ActivityMap(props: ActivityMapProps) {
  const { items, mode, here, onOpen, filtered, onClearFilters, isLoading } = props
  const map = useRef<MapHandle>(null)
  const [first] = useState(() => (here ? regionAround(here, 0.2) : CITY))
  const [selectedKey, setSelectedKey] = useState<string | null>(null)
  const places = activityPlaces(items)
  const selected = places.find(({ key }) => key === selectedKey)

  const { roomFor, onRegionChangeComplete, onLayout } = usePinRoom(first)
  const isPaid = (place: ActivityPlace) => place.items.some(({ sponsored }) => sponsored)
  const readable = roomFor(
    [...places.filter(isPaid), ...places].map((place) => ({ ...place, id: place.key })),
  )

  useFitPlaces(map, { places, here, top: 60 })

  const placed = places.reduce((sum, place) => sum + place.items.length, 0)
  const onlineCount = items.length - placed
  return (
    <View onLayout={onLayout} style={styles.fill}>
      {/* Before the map, or a keyboard would have to pass all its pins. */}
      <View style={styles.over}>
        {here ? (
          <RecentreButton
            onPress={() => map.current?.animateToRegion(regionAround(here, 0.08), 450)}
            style={[styles.locate, selected && styles.locateAbove]}
          />
        ) : null}
        {selected ? (
          <Previews
            items={selected.items}
            mode={mode}
            onOpen={onOpen}
            onClose={() => setSelectedKey(null)}
          />
        ) : placed > 0 && onlineCount > 0 ? (
          <View style={[styles.note, styles.top]}>
            <Text style={type.bodyS}>
              {`🌐 ${onlineCount} online ${KIND_NOUNS[mode][onlineCount === 1 ? 0 : 1]} — in the list`}
            </Text>
          </View>
        ) : placed === 0 && !isLoading ? (
          <View aria-live="polite" style={[styles.note, styles.bottom]}>
            <Text style={type.bodyS}>{emptyText(items.length, mode, filtered)}</Text>
            {filtered && items.length === 0 ? (
              <TextLink title="Clear filters" onPress={onClearFilters} />
            ) : null}
          </View>
        ) : null}
      </View>
      <MapView
        ref={map}
        initialRegion={first}
        onRegionChangeComplete={onRegionChangeComplete}
        customMapStyle={cleanMapStyle}
        showsUserLocation={here !== null}
        onPress={() => setSelectedKey(null)}
        style={StyleSheet.absoluteFill}
      >
        {places.map((place) => (
          <ActivityPin
            key={place.key}
            place={place}
            mode={mode}
            selected={place === selected}
            crowded={!readable.has(place.key)}
            onPress={() => setSelectedKey(place.key)}
          />
        ))}
      </MapView>
    </View>
  )
}

function emptyText(count: number, mode: AdventureKind, filtered: boolean): string {
  if (count > 0) {
    return `Nothing to show on the map — ${count === 1 ? 'it’s' : 'they’re'} online. Switch to the list.`
  }
  const nouns = KIND_NOUNS[mode][1]
  return filtered ? `No ${nouns} match your filters.` : `No ${nouns} coming up yet.`
}

const styles = StyleSheet.create({
  over: { ...StyleSheet.absoluteFill, zIndex: 1, pointerEvents: 'box-none' },
  fill: { flex: 1, backgroundColor: ground.land },
  locate: { position: 'absolute', right: space.lg, bottom: 84 },
  locateAbove: { bottom: 190 },
  note: {
    position: 'absolute',
    alignSelf: 'center',
    alignItems: 'center',
    maxWidth: '90%',
    paddingHorizontal: space.lg,
    paddingVertical: space.sm,
    borderRadius: radius.md,
    backgroundColor: colors.white,
    ...shadow,
  },
  top: { top: space.md },
  bottom: { bottom: 84 },
})
