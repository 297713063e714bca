import { memo, useState } from 'react'
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native'

import { Chip } from './Chip'
import { colors, space } from './theme'

type ChipRowProps<Value extends string | number> = {
  values: readonly Value[]
  labelOf: (value: Value) => string
  /** Of one chip with the gap behind it: as wide as its longest label needs. */
  width: number
  selected: Value | null
  /** Where the row opens when none is selected yet. */
  opensAt?: Value
  /** Those that can't be chosen. */
  off?: ReadonlySet<Value>
  /** Those that stand out while they aren’t selected. */
  marked?: ReadonlySet<Value>
  /** Fill of the selected one. */
  color?: string
  onPick: (value: Value) => void
}

/** Many choices side by side, of which the phone draws only those in sight. */
export function ChipRow<Value extends string | number>(props: ChipRowProps<Value>) {
  const { values, labelOf, selected, opensAt, off, marked, color, onPick } = props
  const { fontScale } = useWindowDimensions()
  // A browser doesn’t tell how large its letters are: there, chips grow with their labels.
  const width = props.width * Math.max(1, fontScale)
  // With the one before it, so that people see that there are others on both sides. Kept as it was
  // at first, or the row would jump to each one that is picked.
  const [start] = useState(() => {
    const opening = selected ?? opensAt
    return Math.max(0, opening === undefined ? 0 : values.indexOf(opening) - 1)
  })
  return (
    <FlatList
      horizontal
      showsHorizontalScrollIndicator={false}
      data={values}
      keyExtractor={String}
      // Without the margin, so that the one it opens at stands where the first one would.
      getItemLayout={(_, index) => ({ length: width, offset: width * index, index })}
      initialScrollIndex={start}
      initialNumToRender={Math.ceil(560 / props.width)}
      renderItem={({ item: value }) => (
        <View style={[styles.chip, { minWidth: width }]}>
          <ValueChip
            value={value}
            label={labelOf(value)}
            selected={value === selected}
            disabled={off?.has(value) ?? false}
            color={color}
            accent={marked?.has(value) ? colors.success : undefined}
            onPick={onPick as (value: string | number) => void}
          />
        </View>
      )}
      style={styles.row}
      contentContainerStyle={styles.chips}
    />
  )
}

type ValueChipProps = {
  value: string | number
  label: string
  selected: boolean
  disabled: boolean
  color?: string
  accent?: string
  onPick: (value: string | number) => void
}

// Remembered by hand: with a tap only two of them change.
const ValueChip = memo(function ValueChip({ value, onPick, ...chip }: ValueChipProps) {
  return <Chip onPress={() => onPick(value)} {...chip} />
})

const styles = StyleSheet.create({
  // From edge to edge of the screen.
  row: { marginHorizontal: -space.lg, flexGrow: 0 },
  chips: { paddingHorizontal: space.lg },
  chip: { paddingRight: space.sm },
})
