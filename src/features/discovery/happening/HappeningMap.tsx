/*
 * Shows the feed and the free slots as pins, with what lies at the same spot gathered into one
 * place by mapPlaces. PlacesMap holds which place is selected and hands it back to the function
 * drawn over the map, where it opens the pager. A note at the bottom tells of failure, of an empty
 * map or of items without a position, and gives way to the pager. The free panel lies over the top
 * of the map, and its measured height decides how much room is kept there.
 */
import type { UseQueryResult } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import type { FreeSlot, HappeningFeed, HappeningItem } from '@/core/api/records/happening'
import type { Position } from '@/core/device/location'
import { MapDot } from '@/core/map/MapDot'
import { MapMarker } from '@/core/map/MapView'
import { PlacesMap, type PlacePin } from '@/core/map/PlacesMap'
import { Live } from '@/core/ui/Live'
import { Pressable } from '@/core/ui/Pressable'
import { shadow } from '@/core/ui/shadow'
import { TextLink } from '@/core/ui/TextLink'
import { colors, radius, space, type } from '@/core/ui/theme'

import { FreeTonight } from './FreeTonight'
import { isKnown, KIND_STYLE } from './looks'
import { mapPlaces, placeLabel, type MapPlace } from './mapPlaces'
import { PlacePager } from './PlacePager'

/**
 * The 26 points of the pin and 4 of padding on either side, as in the styles below. Change them
 * together, as the map is told this size and doesn't get it from the drawing.
 */
const PIN = { width: 34, height: 34 }
/** With less below what is free tonight, the note would lie over the pins. */
const ROOM_WITH_NOTE = 200

type HappeningMapProps = {
  feed: UseQueryResult<HappeningFeed>
  slots: FreeSlot[]
  here: Position | null
  /**
   * A wish, not yet the fact: the panel also needs at least one slot.
   */
  showFree: boolean
  onHideFree: () => void
}

export function HappeningMap({ feed, slots, here, showFree, onHideFree }: HappeningMapProps) {
  const items = (feed.data?.items ?? []).filter(isKnown)
  const places = mapPlaces(items, slots)
  // When the last slot has begun, the panel goes by itself, though showFree is still true.
  const isFreeShown = showFree && slots.length > 0
  // Known only after layout, as it depends on what the panel holds. Until then it is 0.
  const [freeHeight, setFreeHeight] = useState(0)
  // With the panel open: its height, the gap above it, an equal gap below and the height of one
  // pin. A panel 150 high thus takes 184 plus both gaps. Without it, 60 is kept.
  const top = isFreeShown ? freeHeight + PIN.height + 2 * space.sm : 60
  // Once there is data, a failed refresh is not told here, and the pins stay.
  const failure = feed.data ? null : feed.error
  // A failure comes first, since "nothing on" would be untrue when nothing could be loaded.
  const note = failure ? errorMessage(failure) : noteFor(items, places, feed.isLoading)
  return (
    <PlacesMap
      places={places}
      here={here}
      pinSize={() => PIN}
      top={top}
      renderPin={(pin) => <Pin key={pin.place.key} {...pin} />}
    >
      {(selected, close, height) => (
        <>
          {note && !selected && !(isFreeShown && height - top < ROOM_WITH_NOTE) ? (
            <Live style={styles.note}>
              <Text style={type.bodyS}>{note}</Text>
              {failure ? <TextLink title="Try again" onPress={() => void feed.refetch()} /> : null}
            </Live>
          ) : null}
          {isFreeShown ? (
            <View
              onLayout={({ nativeEvent }) => setFreeHeight(nativeEvent.layout.height)}
              style={styles.free}
            >
              <Pressable
                role="button"
                aria-label="Hide Free tonight"
                onPress={onHideFree}
                style={styles.hide}
              >
                <Text style={type.link}>Hide ✕</Text>
              </Pressable>
              <FreeTonight slots={slots} />
            </View>
          ) : null}
          {selected ? <PlacePager place={selected} onClose={close} /> : null}
        </>
      )}
    </PlacesMap>
  )
}

/**
 * Chooses the one note to show, or null. While loading, an empty map isn't called empty. Once
 * loaded, no places at all tells apart items that merely lack a position from a window with
 * nothing in it. Otherwise the unplaced are counted: of 5 items with 2 lacking a latitude or
 * longitude, the note speaks of 2.
 */
function noteFor(items: HappeningItem[], places: MapPlace[], loading: boolean): string | null {
  if (!loading && places.length === 0) {
    return items.length > 0
      ? 'Nothing here has a place to show on the map — switch to the list.'
      : 'Nothing on in this window. Try the next 30 days.'
  }
  // Compared with null, as 0 is a real coordinate, on the equator for one.
  const unplaced = items.filter(({ lat, lng }) => lat == null || lng == null).length
  return unplaced > 0 ? `${unplaced} online or still finding a pitch — in the list only` : null
}

type PinProps = PlacePin<MapPlace>

/**
 * The face string given to the marker names all that its drawing varies by, for example
 * "game,3,false,pin". The selected pin lies above other pins, and those lie above the dots.
 */
function Pin({ place, face, selected, onPress }: PinProps) {
  // A place with nothing but free slots has no first item and takes the colour of games. A mixed
  // one takes the kind of its first item.
  const kind = place.items[0]?.kind ?? 'game'
  // Two items and one slot give 3. A place with a single thing shows no number.
  const count = place.items.length + place.slots.length
  const { color } = KIND_STYLE[kind]
  return (
    <MapMarker
      coordinate={place}
      label={placeLabel(place)}
      onPress={onPress}
      zIndex={selected ? 2 : face === 'pin' ? 1 : 0}
      face={[kind, count, selected, face].join()}
    >
      {face === 'dot' ? (
        <MapDot color={color} />
      ) : (
        <View style={styles.pinPlace}>
          <View style={[styles.pin, { backgroundColor: color }, selected && styles.selected]}>
            {count > 1 ? <Text style={styles.count}>{count}</Text> : null}
          </View>
        </View>
      )}
    </MapMarker>
  )
}

const styles = StyleSheet.create({
  free: {
    position: 'absolute',
    top: space.sm,
    left: space.sm,
    right: space.sm,
    paddingBottom: space.md,
    borderRadius: radius.lg,
    backgroundColor: colors.white,
    ...shadow,
  },
  hide: { alignSelf: 'flex-end', minHeight: 44, justifyContent: 'center', paddingHorizontal: 16 },
  note: {
    position: 'absolute',
    left: space.lg,
    right: space.lg,
    bottom: space.lg,
    alignItems: 'center',
    padding: space.md,
    borderRadius: radius.md,
    backgroundColor: colors.white,
    ...shadow,
  },
  pinPlace: { padding: 4 },
  pin: {
    width: 26,
    height: 26,
    borderRadius: 13,
    borderWidth: 3,
    borderColor: colors.white,
    alignItems: 'center',
    justifyContent: 'center',
  },
  selected: { borderColor: colors.ink },
  count: { ...type.micro, color: colors.white },
})
