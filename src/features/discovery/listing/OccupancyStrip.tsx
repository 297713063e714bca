/*
 * Shows in words and as a bar how full a shared place is during the chosen time. The free places
 * come from the timetable, and what is booked is the rest of the capacity. The bar puts the booked
 * part first and this booking’s part after it; what remains uncoloured is still free.
 */
import { StyleSheet, Text, View } from 'react-native'

import { formatTime } from '@/core/format/dates'
import { colors, radius, space, type } from '@/core/ui/theme'
import { placeNoun, type Interval } from '@/rules'

import { occupancyDuring, type Timetable } from './slots'

type OccupancyStripProps = { table: Timetable; time: Interval; spots: number }

/** How much of a shared place is taken at the chosen time, and how much of it by this booking. */
export function OccupancyStrip({ table, time, spots }: OccupancyStripProps) {
  const { capacity, listing } = table
  const { free, busiestAt } = occupancyDuring(table, time)
  const booked = capacity - free
  // With a capacity of 8, of which 5 are free, 3 are booked and fill 38% (37.5 rounded); taking 2
  // adds 25%. The capacity must be above 0. “as const” keeps the type a percentage, which a
  // style’s width asks for, instead of any string.
  const share = (places: number) => `${Math.round((places / capacity) * 100)}%` as const

  const span = `${formatTime(time.start)}–${formatTime(time.end)}`
  const busiest = busiestAt
    ? `Busiest at ${formatTime(busiestAt)} — that hour sets how many are free. `
    : ''
  return (
    <View style={styles.strip}>
      <Text style={type.label}>
        {`${free} of ${capacity} ${placeNoun(listing.category, capacity)} free · ${span}`}
      </Text>
      <View accessible role="img" aria-label={`${free} of ${capacity} free`} style={styles.bar}>
        <View style={[styles.booked, { width: share(booked) }]} />
        <View style={[styles.yours, { width: share(spots) }]} />
      </View>
      <Text style={type.caption}>{`${busiest}${booked} booked · you’re taking ${spots}`}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  strip: { gap: space.sm },
  bar: {
    flexDirection: 'row',
    height: 8,
    borderRadius: radius.pill,
    overflow: 'hidden',
    backgroundColor: colors.border,
  },
  booked: { backgroundColor: colors.taken },
  yours: { backgroundColor: colors.forest },
})
