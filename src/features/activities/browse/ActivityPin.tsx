import { useEffect, useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { MapMarker } from '@/core/device/MapView'
import { compactKes } from '@/core/format'
import { MapDot } from '@/core/ui/MapDot'
import { shadow } from '@/core/ui/shadow'
import { activity, colors, emoji, radius, type } from '@/core/ui/theme'
import { typeIcon } from '@/entities/activity/looks'
import type { AdventureKind } from '@/rules'

import type { ActivityItem, ActivityPlace } from './activityGroups'

const REDRAW_MS = 600

/** "From 1.5K" */
export function pinText(items: readonly ActivityItem[]): string {
  const [first] = items
  if (items.length > 1 || !first) return `${items.length} here`
  if (!first.ticketing) return 'Give'
  if (first.priceCents === 0) return 'Free'
  return `${first.tiered ? 'From ' : ''}${compactKes(first.priceCents)}`
}

type ActivityPinProps = {
  place: ActivityPlace
  mode: AdventureKind
  selected: boolean
  /** There is no room for its words at this scale. */
  crowded: boolean
  onPress: () => void
}

export function ActivityPin({ place, mode, selected, crowded, onPress }: ActivityPinProps) {
  const { items } = place
  const [first] = items
  const text = pinText(items)
  const isPaid = items.some(({ sponsored }) => sponsored)
  // The phone shows a marker as a still picture, and takes a new one only while told to.
  const small = crowded && !selected
  const face = [text, first?.type, selected, isPaid, small].join()
  const [drawnFace, setDrawnFace] = useState<string>()
  useEffect(() => {
    const timer = setTimeout(() => setDrawnFace(face), REDRAW_MS)
    return () => clearTimeout(timer)
  }, [face])
  const others = items.length - 1
  return (
    <MapMarker
      coordinate={place}
      label={`${first?.title}${others > 0 ? `, and ${others} more here` : ''}`}
      onPress={onPress}
      zIndex={selected ? 10 : isPaid ? 5 : small ? 0 : 1}
      tracksViewChanges={face !== drawnFace}
    >
      {small ? (
        <MapDot color={activity[mode].color} />
      ) : (
        <View style={[styles.marker, selected && styles.larger]}>
          <View style={[styles.pill, isPaid && styles.paid, selected && styles.selected]}>
            <View
              style={[
                styles.badge,
                { backgroundColor: selected ? colors.white : activity[mode].color },
              ]}
            >
              <Text allowFontScaling={false} style={emoji(11)}>
                {typeIcon(first?.type ?? '')}
              </Text>
            </View>
            <Text allowFontScaling={false} style={[type.tag, selected && styles.light]}>
              {text}
            </Text>
          </View>
          <View style={[styles.tip, selected && styles.dark]} />
          {isPaid ? (
            <View style={styles.star}>
              <Text allowFontScaling={false} style={styles.starText}>
                ★
              </Text>
            </View>
          ) : null}
        </View>
      )}
    </MapMarker>
  )
}

const styles = StyleSheet.create({
  marker: { alignItems: 'center', paddingTop: 8, paddingHorizontal: 8 },
  larger: { transform: [{ scale: 1.12 }] },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingVertical: 4,
    paddingLeft: 4,
    paddingRight: 10,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: colors.border,
    borderRadius: radius.pill,
    backgroundColor: colors.white,
    ...shadow,
  },
  paid: { borderWidth: 2, borderColor: colors.lime },
  selected: { borderWidth: 1, borderColor: colors.ink, backgroundColor: colors.ink },
  badge: {
    width: 20,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
  },
  light: { color: colors.white },
  tip: {
    width: 8,
    height: 8,
    marginTop: -4,
    transform: [{ rotate: '45deg' }],
    backgroundColor: colors.white,
  },
  dark: { backgroundColor: colors.ink },
  star: {
    position: 'absolute',
    top: 2,
    left: 2,
    width: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.white,
    borderRadius: 8,
    backgroundColor: colors.forest,
  },
  starText: { ...emoji(9), color: colors.lime },
})
