import { StyleSheet, View } from 'react-native'

import { Prose } from './Prose'
import { colors, font, space, type } from './theme'

type RowProps = {
  label: string
  value: string
  /** For a total. */
  strong?: boolean
}

/** A label and its value on one line, as in a price breakdown. */
export function Row({ label, value, strong = false }: RowProps) {
  return (
    <View style={styles.row}>
      <Prose style={[styles.label, strong && styles.strongLabel]}>{label}</Prose>
      <Prose style={[styles.value, strong && styles.strongValue]}>{value}</Prose>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'flex-start',
    gap: space.md,
    paddingVertical: 6,
  },
  label: { ...type.body, flex: 1, color: colors.muted },
  strongLabel: { color: colors.ink, fontFamily: font.semibold },
  value: {
    ...type.body,
    // An address or a name in place of an amount wraps instead of leaving the screen.
    flexShrink: 1,
    maxWidth: '70%',
    textAlign: 'right',
    fontFamily: font.semibold,
    fontVariant: ['tabular-nums'],
  },
  strongValue: { fontFamily: font.bold },
})
