import { StyleSheet, Text, View } from 'react-native'

import { formatTime } from '@/core/format/dates'
import { useT } from '@/core/i18n/language'
import { Chip } from '@/core/ui/Chip'
import { colors, space, type } from '@/core/ui/theme'
import { countsPeople, noticeLabel, placeNoun, type ListingCategory } from '@/rules'

import { HourChip } from './HourChip'
import type { PickerProps } from './SlotPicker'
import { hourSlots, startingAt, startRightNow, type Choice, type Timetable } from './slots'
import { useOwnTimes } from './useOwnTimes'

type HourGridProps = Omit<PickerProps, 'choice'> & Pick<Choice, 'spots' | 'start'> & { day: number }

/** The hours of a day to start at. */
// Takes the parts of the choice one by one: another start alone works out no hour anew.
export function HourGrid({ table, day, spots, start: chosen, onChange, now }: HourGridProps) {
  const t = useT()
  const { hasTime } = useOwnTimes(table.listing.id)
  const slots = hourSlots(table, day, spots, now)
  const rightNow = startRightNow(table, day, spots, now)
  const isFull = rightNow === null && !slots.some(({ canStart }) => canStart)
  const pick = (start: number | 'now') =>
    onChange((before) => startingAt(table, { ...before, day }, start, now))

  return (
    <View style={styles.section}>
      {slots.length === 0 ? (
        <Text style={type.bodyS}>{t('Closed this day — pick another.')}</Text>
      ) : isFull ? (
        <Text style={type.bodyS}>
          {hasRoomForOne(table, day, now)
            ? tooManyText(table.listing.category, spots)
            : t('No free times that day — try another.')}
        </Text>
      ) : null}
      {rightNow !== null ? (
        <View style={styles.now}>
          <Chip
            label={`⚡ ${t('Now')} · ${formatTime(rightNow)}`}
            accent={colors.forest}
            selected={chosen === 'now'}
            onPress={() => pick('now')}
          />
        </View>
      ) : null}
      <View style={styles.grid}>
        {slots.map((slot) => (
          <HourChip
            key={slot.start}
            slot={slot}
            isOwn={hasTime(slot.start)}
            selected={slot.start === chosen}
            onPick={pick}
          />
        ))}
      </View>
      {slots.length > 0 && !isFull ? (
        <Text style={type.caption}>
          {table.noticeMin === 0
            ? t('Book now if it’s free')
            : t('Book at least {time} ahead', { time: noticeLabel(table.noticeMin) })}
        </Text>
      ) : null}
    </View>
  )
}

const hasRoomForOne = (table: Timetable, day: number, now: number) =>
  hourSlots(table, day, 1, now).some(({ canStart }) => canStart)

/** Fewer could still be had, so the day isn't full. */
const tooManyText = (category: ListingCategory, spots: number) =>
  `No time that day has ${
    countsPeople(category)
      ? `room for ${spots} people`
      : `${spots} ${placeNoun(category, spots)} free`
  }. Choose fewer, or another day.`

const styles = StyleSheet.create({
  section: { gap: space.sm },
  now: { flexDirection: 'row' },
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -space.xs },
})
