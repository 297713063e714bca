import { memo, useState } from 'react'
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native'

import { dayLabel } from '@/core/format'
import type { DateText } from '@/rules'

import { Chip } from './Chip'
import { space } from './theme'

/** Of one date with the gap behind it: as wide as "Wed, 30 Sept" needs. */
const WIDTH = 112

type DateRowProps = {
  dates: readonly DateText[]
  /** Has a name of its own, as `tomorrow` has where it is given. */
  today: DateText
  tomorrow?: DateText
  selected: DateText | null
  /** Where the row opens when none is selected yet. */
  opensAt?: DateText
  /** Those that can't be chosen. */
  off?: ReadonlySet<DateText>
  onPick: (date: DateText) => void
}

/** Weeks or months of dates side by side, of which the phone draws only those in sight. */
export function DateRow(props: DateRowProps) {
  const { dates, today, tomorrow, selected, opensAt, off, onPick } = props
  const { fontScale } = useWindowDimensions()
  const width = WIDTH * Math.max(1, fontScale)
  // With the day before it, so that people see that there are others on both sides. Kept as it was
  // at first, or the row would jump to each date that is picked.
  const [start] = useState(() => Math.max(0, dates.indexOf(selected ?? opensAt ?? '') - 1))
  return (
    <FlatList
      horizontal
      showsHorizontalScrollIndicator={false}
      data={dates}
      keyExtractor={(date) => date}
      // Without the margin, so that the date it opens at stands where the first one would.
      getItemLayout={(_, index) => ({ length: width, offset: width * index, index })}
      initialScrollIndex={start}
      initialNumToRender={5}
      renderItem={({ item: date }) => (
        <View style={[styles.date, { width }]}>
          <DateChip
            date={date}
            label={date === today ? 'Today' : date === tomorrow ? 'Tomorrow' : dayLabel(date)}
            selected={date === selected}
            disabled={off?.has(date) ?? false}
            onPick={onPick}
          />
        </View>
      )}
      style={styles.row}
      contentContainerStyle={styles.dates}
    />
  )
}

type DateChipProps = {
  date: DateText
  label: string
  selected: boolean
  disabled: boolean
  onPick: (date: DateText) => void
}

// Remembered by hand: with a tap only two of them change.
const DateChip = memo(function DateChip({ date, onPick, ...chip }: DateChipProps) {
  return <Chip onPress={() => onPick(date)} {...chip} />
})

const styles = StyleSheet.create({
  // From edge to edge of the screen.
  row: { marginHorizontal: -space.lg, flexGrow: 0 },
  dates: { paddingHorizontal: space.lg },
  date: { paddingRight: space.sm },
})
