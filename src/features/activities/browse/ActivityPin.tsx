/*
 * Draws the marker of one place, as a plain dot or as a pin with a price or a number in it. The
 * size is worked out from the same text and the same paid flag that the pin is drawn with, so a
 * change to either has to go through the shared helpers.
 */
import { compactKes } from '@/core/format/prices'
import { MapDot } from '@/core/map/MapDot'
import { MapPin, mapPinSize } from '@/core/map/MapPin'
import { MapMarker } from '@/core/map/MapView'
import type { PlacePin } from '@/core/map/PlacesMap'
import { activity } from '@/core/ui/theme'
import { typeIcon } from '@/entities/activity/looks'
import type { AdventureKind } from '@/rules'

import type { ActivityItem, ActivityPlace } from './activityGroups'

/** "From 1.5K" */
function pinText(items: readonly ActivityItem[]): string {
  const [first] = items
  // Three at one place read "3 here". Past this line there is exactly one, so its own price can be
  // shown.
  if (items.length > 1 || !first) return `${items.length} here`
  if (!first.ticketing) return 'Give'
  if (first.priceCents === 0) return 'Free'
  return `${first.tiered ? 'From ' : ''}${compactKes(first.priceCents)}`
}

const isPaidFor = ({ items }: ActivityPlace) => items.some(({ sponsored }) => sponsored)

export const activityPinSize = (place: ActivityPlace) =>
  mapPinSize(pinText(place.items), isPaidFor(place))

type ActivityPinProps = PlacePin<ActivityPlace> & { mode: AdventureKind }

export function ActivityPin({ place, mode, face, selected, onPress }: ActivityPinProps) {
  const { items } = place
  const [first] = items
  const text = pinText(items)
  // Decides the stacking too: a selected marker lies at 10, a dot at 0 even if paid for, a paid
  // pin at 5 and others at 1.
  const isPaid = isPaidFor(place)
  const others = items.length - 1
  return (
    <MapMarker
      coordinate={place}
      label={`${first?.title}${others > 0 ? `, and ${others} more here` : ''}`}
      onPress={onPress}
      zIndex={selected ? 10 : face === 'dot' ? 0 : isPaid ? 5 : 1}
      face={[text, first?.type, selected, isPaid, face].join()}
    >
      {face === 'dot' ? (
        <MapDot color={activity[mode].color} />
      ) : (
        <MapPin
          icon={typeIcon(first?.type ?? '')}
          color={activity[mode].color}
          text={text}
          selected={selected}
          sponsored={isPaid}
        />
      )}
    </MapMarker>
  )
}
