import { StyleSheet, Text, View } from 'react-native'

import { Meter } from './Meter'
import { Prose } from './Prose'
import { colors, font, space, type } from './theme'

/** Of the width, so that a small value can still be seen. */
const LEAST = 0.03

type BarProps = {
  label: string
  hint?: string
  value: number
  /** That of the longest bar beside it. */
  most: number
  highlighted?: boolean
  /** On the right. */
  text: string
}

/** How often something was so, or how much it was, beside the others. */
export const Bar = ({ label, hint, value, most, highlighted, text }: BarProps) => (
  <View
    accessible
    aria-label={hint ? `${label}: ${text}, ${hint}` : `${label}: ${text}`}
    style={styles.bar}
  >
    <View style={styles.line}>
      <Prose style={[styles.label, highlighted && styles.highlighted]}>
        {label}
        {hint ? <Text style={type.caption}>{`  ${hint}`}</Text> : null}
      </Prose>
      <Text style={type.label}>{text}</Text>
    </View>
    <Meter
      value={value === 0 ? 0 : Math.max(value, most * LEAST)}
      of={most}
      color={highlighted ? colors.ink : colors.forestLight}
      ground={colors.page}
      height={8}
    />
  </View>
)

const styles = StyleSheet.create({
  bar: { gap: space.xs },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: space.md },
  label: { ...type.bodyS, flex: 1, color: colors.ink },
  highlighted: { fontFamily: font.semibold },
})
