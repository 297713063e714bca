import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { Heading } from './Heading'
import { Prose } from './Prose'
import { Rows } from './Rows'
import { colors, font, radius, space, type } from './theme'

type SectionProps = {
  title?: string
  /** Stands beside the title, unless it is 0. */
  count?: number
  /** A caption below the card. */
  note?: string
  children: ReactNode
}

/** Rows that belong together, in one card with hair-lines between them. */
export function Section({ title, count, note, children }: SectionProps) {
  return (
    <View style={styles.section}>
      {title ? (
        <View style={styles.head}>
          <Heading style={styles.title}>{title}</Heading>
          {count ? <Text style={styles.count}>{count}</Text> : null}
        </View>
      ) : null}
      <Rows>{children}</Rows>
      {note ? <Prose style={styles.note}>{note}</Prose> : null}
    </View>
  )
}

const styles = StyleSheet.create({
  section: { marginTop: space.xxl },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.sm, marginBottom: space.sm },
  title: { fontFamily: font.bold },
  count: {
    ...type.caption,
    fontFamily: font.bold,
    color: colors.white,
    backgroundColor: colors.amber,
    borderRadius: radius.pill,
    paddingHorizontal: space.sm,
    overflow: 'hidden',
  },
  note: { ...type.caption, marginTop: space.sm, marginHorizontal: space.xs },
})
