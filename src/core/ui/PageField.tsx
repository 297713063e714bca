import type { ComponentProps, Ref } from 'react'
import { StyleSheet, type TextInput } from 'react-native'

import { Input } from './Input'
import { colors, space, type } from './theme'

type PageFieldProps = Omit<ComponentProps<typeof TextInput>, 'style' | 'multiline'> & {
  ref?: Ref<TextInput>
  /** What a screen reader calls it. */
  label: string
}

/** What a whole page is there for: a text without a frame, as high as it needs. See `useWriting`. */
export const PageField = ({ label, ...input }: PageFieldProps) => (
  <Input
    multiline
    aria-label={label}
    placeholderTextColor={colors.placeholder}
    {...input}
    style={[styles.input, GROWS]}
  />
)

/** As high as its text: a phone’s field does it by itself, a browser’s has to be told. */
export const GROWS = { fieldSizing: 'content' } as object

const styles = StyleSheet.create({
  input: {
    ...type.lead,
    // Android cuts letters off that have a line height of their own.
    lineHeight: undefined,
    flex: 1,
    minHeight: 96,
    // A browser gives inputs a width of their own.
    minWidth: 0,
    paddingHorizontal: 0,
    paddingVertical: space.sm,
    textAlignVertical: 'top',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
})
