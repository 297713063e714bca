import { StyleSheet, Text, View } from 'react-native'

import { Prose } from '@/core/ui/Prose'
import { colors, radius, space, type } from '@/core/ui/theme'

import type { MoneyLineText } from './walletText'

type MoneyLineProps = {
  line: MoneyLineText
  /** The first and last line of a card round its corners. */
  first: boolean
  last: boolean
}

/** A line of a card, drawn by itself so that the card can be as long as it likes. */
export function MoneyLine({ line, first, last }: MoneyLineProps) {
  const { title, mono, sub, amount, color } = line
  return (
    <View style={[styles.line, first ? styles.first : styles.ruled, last && styles.last]}>
      <View style={styles.texts}>
        <Prose style={[styles.title, mono && styles.mono]}>{title}</Prose>
        <Prose style={type.caption}>{sub}</Prose>
      </View>
      <Text style={[styles.amount, { color }]}>{amount}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    padding: space.md,
    backgroundColor: colors.white,
  },
  first: { borderTopLeftRadius: radius.lg, borderTopRightRadius: radius.lg },
  last: { borderBottomLeftRadius: radius.lg, borderBottomRightRadius: radius.lg },
  ruled: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  texts: { flex: 1, gap: 2 },
  title: type.title,
  mono: { ...type.label, fontFamily: 'monospace' },
  amount: { ...type.title, fontVariant: ['tabular-nums'] },
})
