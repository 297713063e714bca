import { StyleSheet, Text, View } from 'react-native'

import { Chip } from './Chip'
import { space, type } from './theme'

type ChoicesProps<Value> = {
  label?: string
  values: readonly Value[]
  labelOf: (value: Value) => string
  selected?: Value
  onPick: (value: Value) => void
  /** What the choice means, below the chips. */
  caption?: string
}

/** A few choices under their name, all in sight. */
export const Choices = <Value extends string | number | boolean | null>({
  label,
  values,
  labelOf,
  selected,
  onPick,
  caption,
}: ChoicesProps<Value>) => (
  <View style={styles.choices}>
    {label ? <Text style={type.label}>{label}</Text> : null}
    <View style={styles.chips}>
      {values.map((value) => (
        <Chip
          key={String(value)}
          label={labelOf(value)}
          selected={value === selected}
          whole
          onPress={() => onPick(value)}
        />
      ))}
    </View>
    {caption ? <Text style={type.caption}>{caption}</Text> : null}
  </View>
)

const styles = StyleSheet.create({
  choices: { gap: space.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
})
