import { StyleSheet, Text, View } from 'react-native'

import { type } from '@/core/ui/theme'

type Figure = {
  value: string | number
  label: string
  /** What a screen reader says instead of a sign or a letter. */
  spoken?: string
}

/** A few figures in one row, each above its name. */
export const Figures = ({ figures }: { figures: readonly Figure[] }) => (
  <View style={styles.row}>
    {figures.map(({ value, label, spoken = label }) => (
      <View key={label} accessible aria-label={`${spoken}: ${value}`} style={styles.figure}>
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          maxFontSizeMultiplier={1.3}
          style={type.figure}
        >
          {value}
        </Text>
        <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={type.caption}>
          {label}
        </Text>
      </View>
    ))}
  </View>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  figure: { flex: 1, alignItems: 'center' },
})
