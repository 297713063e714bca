import { StyleSheet, Text, View } from 'react-native'

import { Prose } from './Prose'
import { colors, font, type } from './theme'

export type FigureProps = {
  value: string | number
  label: string
  /** `main` is what people look for first; `small` is one of many on a card. */
  size?: 'main' | 'normal' | 'small'
}

/** A figure over its name. */
export const Figure = ({ value, label, size = 'normal' }: FigureProps) => (
  <View accessible aria-label={`${label}: ${value}`} style={styles.figure}>
    <Text numberOfLines={1} adjustsFontSizeToFit style={styles[size]}>
      {value}
    </Text>
    <Prose style={type.caption}>{label}</Prose>
  </View>
)

const styles = StyleSheet.create({
  figure: { flexGrow: 1, flexShrink: 1 },
  main: { ...type.amount, color: colors.good },
  normal: type.figure,
  small: { ...type.label, fontFamily: font.bold },
})
