import { Children, type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { colors, radius } from './theme'

/** Rows in one white card, with hair-lines between them. */
export const Rows = ({ children }: { children: ReactNode }) => (
  <View style={styles.card}>
    {Children.toArray(children).map((row, index) => (
      <View key={index} style={index > 0 && styles.ruled}>
        {row}
      </View>
    ))}
  </View>
)

const styles = StyleSheet.create({
  card: { backgroundColor: colors.white, borderRadius: radius.lg, overflow: 'hidden' },
  ruled: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
})
