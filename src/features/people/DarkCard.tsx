import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { Icon, type IconName } from '@/core/ui/Icon'
import { colors, font, radius, space, type } from '@/core/ui/theme'

/** What people or companies show of themselves, at the top of their page. */
export const DarkCard = ({ children }: { children: ReactNode }) => (
  <View style={styles.card}>{children}</View>
)

type FactProps = { text: string; icon?: IconName; dot?: string; accent?: boolean }

/** One thing that ZUVO knows of them. */
export const Fact = ({ text, icon, dot, accent = false }: FactProps) => (
  <View style={styles.fact}>
    {icon ? <Icon name={icon} size={14} color={colors.lime} /> : null}
    {dot ? <View style={[styles.dot, { backgroundColor: dot }]} /> : null}
    <Text style={[styles.text, accent && styles.accent]}>{text}</Text>
  </View>
)

export const darkCard = StyleSheet.create({
  // A browser would let a long word push it out of the card.
  name: { ...type.h1, flexShrink: 1, minWidth: 0, textAlign: 'center', color: colors.white },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.xs,
    maxWidth: '100%',
  },
  handle: { ...type.bodyS, color: colors.softWhite },
  facts: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: space.sm },
  bio: { ...type.body, textAlign: 'center', color: colors.white },
  stats: {
    flexDirection: 'row',
    alignSelf: 'stretch',
    paddingTop: space.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.glass,
  },
  actions: { flexDirection: 'row', alignSelf: 'stretch', gap: space.sm },
  action: { flex: 1, minHeight: 44, paddingHorizontal: space.sm },
})

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: space.md,
    padding: space.lg,
    borderRadius: radius.lg,
    backgroundColor: colors.forest,
  },
  fact: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    paddingHorizontal: 10,
    paddingVertical: space.xs,
    borderRadius: radius.pill,
    backgroundColor: colors.glass,
  },
  dot: { width: 8, height: 8, borderWidth: 1, borderColor: colors.white, borderRadius: 4 },
  text: { ...type.caption, color: colors.white },
  accent: { fontFamily: font.bold, color: colors.lime },
})
