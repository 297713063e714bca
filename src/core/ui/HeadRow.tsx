import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { Pressable } from './Pressable'
import { space, type } from './theme'

type HeadRowProps = {
  /** Names what follows. */
  children: ReactNode
  /** What can be done with all of it, in a word or two. */
  link: string
  /** What a screen reader calls the link, where its words don’t tell enough. */
  label?: string
  onPress: () => void
}

/** The title of a list or a group, with a link at the end of the line. */
export const HeadRow = ({ children, link, label, onPress }: HeadRowProps) => (
  <View style={styles.row}>
    <View style={styles.title}>{children}</View>
    <Pressable role="button" aria-label={label} onPress={onPress} style={styles.link}>
      <Text style={type.link}>{link}</Text>
    </Pressable>
  </View>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  title: { flex: 1 },
  link: { minHeight: 44, justifyContent: 'center' },
})
