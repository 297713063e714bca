import { Children, type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { space } from './theme'

type FieldRowProps = {
  children: ReactNode
  /** Some labels take two lines on a small phone, which mustn't push the inputs apart. */
  longLabels?: boolean
}

/** Short fields, or buttons, side by side. */
export const FieldRow = ({ children, longLabels = false }: FieldRowProps) => (
  <View style={[styles.row, longLabels && styles.level]}>
    {Children.toArray(children).map((field, index) => (
      <View key={index} style={styles.part}>
        {field}
      </View>
    ))}
  </View>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: space.md },
  level: { alignItems: 'flex-end' },
  part: { flex: 1 },
})
