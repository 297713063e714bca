/*
 * Draws a bordered amber box with a caption, a text and whatever the caller puts beneath them.
 */
import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { Caption } from '@/core/ui/Caption'
import { colors, radius, space, type } from '@/core/ui/theme'

/**
 * The children are optional and come last, which leaves room for a button or a further line below
 * the text.
 */
type AmberNoteProps = { title: string; text: string; children?: ReactNode }

/** Something in a negotiation that one of its sides must not miss. */
export const AmberNote = ({ title, text, children }: AmberNoteProps) => (
  <View style={styles.note}>
    <Caption color={colors.amber}>{title}</Caption>
    <Text style={type.body}>{text}</Text>
    {children}
  </View>
)

/**
 * The gap also separates the children from the text, so they need no margin of their own.
 */
const styles = StyleSheet.create({
  note: {
    gap: space.sm,
    padding: space.md,
    borderRadius: radius.md,
    borderWidth: 1,
    borderColor: colors.amberLine,
    backgroundColor: colors.amberTint,
  },
})
