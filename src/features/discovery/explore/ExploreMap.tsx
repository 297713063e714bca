import { memo, useEffect, useRef } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import { categoryKey } from '@/core/format/prices'
import { useT } from '@/core/i18n/language'
import { MapDot } from '@/core/map/MapDot'
import { cleanMapStyle, ground } from '@/core/map/mapStyle'
import { regionAround, type MapHandle } from '@/core/map/mapTypes'
import { MapMarker, MapView } from '@/core/map/MapView'
import type { PinFace } from '@/core/map/pinsWithRoom'
import { RecentreButton } from '@/core/map/RecentreButton'
import { usePinRoom } from '@/core/map/usePinRoom'
import { FloatingButton } from '@/core/ui/FloatingButton'
import { Live } from '@/core/ui/Live'
import { Pressable } from '@/core/ui/Pressable'
import { shadow } from '@/core/ui/shadow'
import { category, colors, radius, space, type } from '@/core/ui/theme'
import { ListingTile } from '@/entities/listing/ListingTile'
import type { PlaceItem } from '@/entities/listing/usePlaceCard'
import { useRenterPrice } from '@/entities/listing/useRenterPrice'
import { distanceMetres } from '@/rules'

import { kindName } from './exploreResults'
import { openPlace } from './openPlace'
import { PricePin, usePricePinSize } from './PricePin'
import type { ExploreState } from './useExplore'

/** The map's centre must be this far from the search's before another search is worth offering. */
const ANOTHER_AREA_M = 1500

type ExploreMapProps = {
  explore: ExploreState
  /** How much of the map lies under the header. */
  covered: number
}

export function ExploreMap({ explore, covered }: ExploreMapProps) {
  const t = useT()
  const map = useRef<MapHandle>(null)
  const { places, sponsored, nearby, here, mapAt, selectedId, select } = explore

  const { isSettled, fitPending, noteFitted } = explore
  useEffect(() => {
    if (!fitPending || !isSettled) return
    noteFitted()
    map.current?.fitToCoordinates([...places], {
      edgePadding: { top: covered + 40, right: 60, bottom: 160, left: 60 },
    })
  }, [fitPending, isSettled, noteFitted, places, covered])

  const slotOf = (id: string) => sponsored.find((slot) => slot.id === id)
  const chosen = places.find(({ id }) => id === selectedId)
  const preview = chosen && (slotOf(chosen.id) ?? chosen)

  const pinSize = usePricePinSize()
  const isPaidFor = ({ id }: PlaceItem) => slotOf(id) !== undefined
  const { faceOf, onLayout } = usePinRoom(
    mapAt.region,
    [...places.filter(isPaidFor), ...places].map((place) => {
      const { id, latitude, longitude } = place
      return { id, latitude, longitude, pin: pinSize(place, isPaidFor(place)) }
    }),
  )

  const recentre = () => {
    if (!here) return
    const region = regionAround(here, 0.05)
    // As good as moved by hand: what was found elsewhere isn't here.
    explore.noteMapAt(region, true)
    map.current?.animateToRegion(region, 450)
  }

  const what = t(kindName(explore.choice))
  const nothing = isSettled && places.length === 0
  const list = nearby.data ? `≡  List · ${places.length}` : '≡  List'
  return (
    <View onLayout={onLayout} style={styles.fill}>
      {/* Before the map, or a keyboard would have to pass all its pins to get to the list. */}
      <View style={styles.controls}>
        <View style={[styles.status, { top: covered + space.md }]}>
          <MapStatus explore={explore} />
        </View>

        <View style={styles.bottom}>
          {here && <RecentreButton onPress={recentre} style={styles.recentre} />}
          {preview && (
            <ListingTile compact item={preview} onPress={openPlace} onClose={() => select(null)} />
          )}
        </View>
        {!preview && (
          <FloatingButton
            label={nothing ? `No ${what.toLowerCase()} here` : list}
            onPress={() => explore.setView('list')}
            bottom={space.lg}
          />
        )}
      </View>
      <MapView
        ref={map}
        initialRegion={mapAt.region}
        customMapStyle={cleanMapStyle}
        showsUserLocation={here !== null}
        onRegionChangeComplete={(region, { isGesture }) => explore.noteMapAt(region, isGesture)}
        onPress={() => select(null)}
        style={StyleSheet.absoluteFill}
      >
        {places.map((place) => {
          const face = place === chosen ? 'pin' : faceOf(place.id)
          return face ? (
            <PlaceMarker
              key={place.id}
              place={place}
              face={face}
              selected={place === chosen}
              sponsored={isPaidFor(place)}
              onSelect={select}
            />
          ) : null
        })}
      </MapView>
    </View>
  )
}

/** Why there are no places, that they are on their way, or how to get those of another area. */
function MapStatus({
  explore: { nearby, mapAt, area, searchThisArea },
}: {
  explore: ExploreState
}) {
  const t = useT()
  if (nearby.error && !nearby.isFetching) {
    return (
      <Live style={[styles.notice, styles.failure]}>
        <Text style={styles.noticeText}>{errorMessage(nearby.error)}</Text>
        <Pressable role="button" onPress={() => void nearby.refetch()} style={styles.retry}>
          <Text style={styles.retryLabel}>{t('Try again')}</Text>
        </Pressable>
      </Live>
    )
  }
  if (nearby.isFetching) {
    return (
      <Live style={styles.notice}>
        <Text style={styles.noticeText}>{t('Searching…')}</Text>
      </Live>
    )
  }
  const centre = { lat: mapAt.region.latitude, lng: mapAt.region.longitude }
  if (!mapAt.moved || distanceMetres(centre, area) <= ANOTHER_AREA_M) return null
  return (
    <Pressable
      role="button"
      onPress={searchThisArea}
      style={({ pressed }) => [styles.notice, styles.searchHere, pressed && styles.pressed]}
    >
      <Text style={styles.searchHereLabel}>{t('Search this area')}</Text>
    </Pressable>
  )
}

type PlaceMarkerProps = {
  place: PlaceItem
  face: PinFace
  selected: boolean
  sponsored: boolean
  onSelect: (id: string) => void
}

/** Hundreds can stand there: a tap on one, or a move of the map, leaves the others alone. */
const PlaceMarker = memo(function PlaceMarker(props: PlaceMarkerProps) {
  const { place, face, selected, sponsored, onSelect } = props
  const price = useRenterPrice().label(place)
  return (
    <MapMarker
      coordinate={place}
      label={price ? `${place.title}, ${price} including fees` : place.title}
      onPress={() => onSelect(place.id)}
      zIndex={selected ? 2 : face === 'pin' ? 1 : 0}
      face={[price, place.offer_percent, selected, sponsored, face].join()}
    >
      {face === 'dot' ? (
        <MapDot color={category[categoryKey(place.category)].color} />
      ) : (
        <PricePin listing={place} selected={selected} sponsored={sponsored} />
      )}
    </MapMarker>
  )
})

const styles = StyleSheet.create({
  fill: { flex: 1, backgroundColor: ground.land },
  controls: { ...StyleSheet.absoluteFill, zIndex: 1, pointerEvents: 'box-none' },
  pressed: { opacity: 0.8 },
  status: {
    position: 'absolute',
    left: space.lg,
    right: space.lg,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  notice: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: space.lg,
    borderRadius: radius.pill,
    backgroundColor: colors.white,
    ...shadow,
  },
  noticeText: { ...type.note, color: colors.ink },
  failure: {
    alignItems: 'center',
    paddingTop: space.md,
    borderRadius: radius.md,
  },
  retry: { minHeight: 44, justifyContent: 'center', paddingHorizontal: space.lg },
  retryLabel: type.link,
  searchHere: { minHeight: 44 },
  searchHereLabel: { ...type.link, color: colors.ink },
  bottom: {
    position: 'absolute',
    left: space.lg,
    right: space.lg,
    bottom: space.lg,
    gap: space.md,
    pointerEvents: 'box-none',
  },
  recentre: { alignSelf: 'flex-end' },
})
