import { ScrollView, StyleSheet, View } from 'react-native'

import { Chip } from './Chip'
import { Prose } from './Prose'
import { space, type } from './theme'
import { useOpensAt } from './useOpensAt'

type ChoicesProps<Value> = {
  label?: string
  values: readonly Value[]
  labelOf: (value: Value) => string
  /** One, or several. */
  selected?: Value | readonly Value[]
  /** Those that can't be chosen now. */
  isOff?: (value: Value) => boolean
  onPick: (value: Value) => void
  /** What the choice means, below the chips. */
  caption?: string
  /** Fill of what is selected. */
  color?: string
  /** In one row from edge to edge of the screen, where they are too many to be all in sight. */
  sideways?: boolean
}

/** A few choices under their name. */
export function Choices<Value extends string | number | boolean | null>({
  label,
  values,
  labelOf,
  selected,
  isOff,
  onPick,
  caption,
  color,
  sideways = false,
}: ChoicesProps<Value>) {
  const { row, placeOf } = useOpensAt(selected)
  const isOn = (value: Value) =>
    Array.isArray(selected) ? selected.includes(value) : value === selected
  const chips = values.map((value) => (
    <Chip
      key={String(value)}
      onLayout={sideways ? placeOf(value) : undefined}
      label={labelOf(value)}
      color={color}
      selected={isOn(value)}
      disabled={isOff?.(value)}
      whole={!sideways}
      onPress={() => onPick(value)}
    />
  ))
  return (
    <View style={styles.choices}>
      {label ? <Prose style={type.label}>{label}</Prose> : null}
      {sideways ? (
        <ScrollView
          ref={row}
          horizontal
          showsHorizontalScrollIndicator={false}
          style={styles.bleed}
          contentContainerStyle={styles.row}
        >
          {chips}
        </ScrollView>
      ) : (
        <View style={styles.chips}>{chips}</View>
      )}
      {caption ? <Prose style={type.caption}>{caption}</Prose> : null}
    </View>
  )
}

const styles = StyleSheet.create({
  choices: { gap: space.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  bleed: { flexGrow: 0, marginHorizontal: -space.lg },
  row: { gap: space.sm, paddingHorizontal: space.lg },
})
