/*
 * Shows values as chips that wrap onto further lines, with exactly the one equal to the selected
 * value marked. It keeps no state: a press only reports the value, and the caller has to pass it
 * back as selected.
 */
import { StyleSheet, Text, View } from 'react-native'

import { Chip } from '@/core/ui/Chip'
import { space, type } from '@/core/ui/theme'

/**
 * Values serve as React keys and are compared with ===, so they have to be strings or numbers and
 * mustn't repeat within a list.
 */
type ChoicesProps<Value extends string | number> = {
  label?: string
  values: readonly Value[]
  labelOf: (value: Value) => string
  selected: Value
  onPick: (value: Value) => void
}

/** A few choices under their name, all in sight. */
export const Choices = <Value extends string | number>(props: ChoicesProps<Value>) => (
  <View style={styles.choices}>
    {props.label ? <Text style={type.label}>{props.label}</Text> : null}
    <View style={styles.chips}>
      {props.values.map((value) => (
        <Chip
          key={value}
          label={props.labelOf(value)}
          selected={value === props.selected}
          onPress={() => props.onPick(value)}
        />
      ))}
    </View>
  </View>
)

const styles = StyleSheet.create({
  choices: { gap: space.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
})
