/*
 * Shows activities as pins, gathered by place, and lays at most one thing over the map. That is
 * the previews of the selected pin, else a note on how many are online, else the reason why there
 * is no pin at all. PlacesMap hands the selected place to the function among its children, with
 * another function to close it.
 */
import { StyleSheet, Text, View } from 'react-native'

import type { Position } from '@/core/device/location'
import { PlacesMap } from '@/core/map/PlacesMap'
import { Live } from '@/core/ui/Live'
import { shadow } from '@/core/ui/shadow'
import { TextLink } from '@/core/ui/TextLink'
import { colors, radius, space, type } from '@/core/ui/theme'
import { KIND_NOUNS } from '@/entities/activity/looks'
import type { AdventureKind } from '@/rules'

import { activityPlaces, type ActivityItem } from './activityGroups'
import { ActivityPin, activityPinSize } from './ActivityPin'
import { Previews } from './PreviewCard'

type ActivityMapProps = {
  items: readonly ActivityItem[]
  mode: AdventureKind
  here: Position | null
  onOpen: (item: ActivityItem) => void
  /** There would be more without filters. */
  filtered: boolean
  onClearFilters: () => void
  /**
   * While this is true a map without pins gives no reason for it, as the answer may still bring
   * some.
   */
  isLoading: boolean
}

/** Where activities meet; a pin shows what there is. */
export function ActivityMap(props: ActivityMapProps) {
  const { items, mode, here, onOpen, filtered, onClearFilters, isLoading } = props
  const places = activityPlaces(items)
  // Counts activities, not pins, since one pin can hold several. Of 12 items with 9 spread over 4
  // places, placed is 9 and onlineCount 3. This relies on activityPlaces putting an item in one
  // place at most.
  const placed = places.reduce((sum, place) => sum + place.items.length, 0)
  const onlineCount = items.length - placed
  // Only a map that shows some and leaves out others needs the note. With nothing placed,
  // emptyText speaks of the online ones instead.
  const hasNote = placed > 0 && onlineCount > 0
  return (
    <PlacesMap
      places={places}
      here={here}
      pinSize={activityPinSize}
      isFirst={(place) => place.items.some(({ sponsored }) => sponsored)}
      top={hasNote ? 110 : 60}
      recentre={{ bottom: 84, aboveOpen: 190 }}
      renderPin={(pin) => <ActivityPin key={pin.place.key} mode={mode} {...pin} />}
    >
      {(selected, close) =>
        selected ? (
          <Previews items={selected.items} mode={mode} onOpen={onOpen} onClose={close} />
        ) : hasNote ? (
          <View style={[styles.note, styles.top]}>
            <Text style={type.bodyS}>
              {`🌐 ${onlineCount} online ${KIND_NOUNS[mode][onlineCount === 1 ? 0 : 1]} — in the list`}
            </Text>
          </View>
        ) : placed === 0 && !isLoading ? (
          <Live style={[styles.note, styles.bottom]}>
            <Text style={type.bodyS}>{emptyText(items.length, mode, filtered)}</Text>
            {filtered && items.length === 0 ? (
              <TextLink title="Clear filters" onPress={onClearFilters} />
            ) : null}
          </Live>
        ) : null
      }
    </PlacesMap>
  )
}

function emptyText(count: number, mode: AdventureKind, filtered: boolean): string {
  // This is asked only when nothing is placed, so a count above 0 means that none of the items has
  // a pin. It comes before the filters, which aren't the reason then.
  if (count > 0) {
    return `Nothing to show on the map — ${count === 1 ? 'it’s' : 'they’re'} online. Switch to the list.`
  }
  const nouns = KIND_NOUNS[mode][1]
  return filtered ? `No ${nouns} match your filters.` : `No ${nouns} coming up yet.`
}

const styles = StyleSheet.create({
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
