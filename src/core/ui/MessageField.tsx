import { useState, type ComponentProps } from 'react'
import { StyleSheet, TextInput } from 'react-native'

import { colors, font, space } from './theme'

type MessageFieldProps = Pick<ComponentProps<typeof TextInput>, 'placeholder' | 'maxLength'> & {
  value: string
  onChangeText: (text: string) => void
}

const LOWEST = 48
const HIGHEST = 120

/** The field of a conversation: one line that grows with what is written. */
export function MessageField({ value, ...input }: MessageFieldProps) {
  const [needed, setNeeded] = useState(0)
  const height = value === '' ? LOWEST : Math.min(HIGHEST, Math.max(LOWEST, needed))
  return (
    <TextInput
      multiline
      accessibilityLabel="Message"
      placeholderTextColor={colors.placeholder}
      {...input}
      value={value}
      onContentSizeChange={({ nativeEvent }) => setNeeded(nativeEvent.contentSize.height + 2)}
      style={[styles.input, { height }]}
    />
  )
}

const styles = StyleSheet.create({
  input: {
    flex: 1,
    // A browser gives inputs a width of their own.
    minWidth: 0,
    borderWidth: 1.5,
    borderColor: colors.border,
    borderRadius: 24,
    paddingHorizontal: space.lg,
    paddingVertical: 12,
    fontFamily: font.body,
    fontSize: 15,
    color: colors.ink,
    outlineColor: colors.forestLight,
    textAlignVertical: 'center',
  },
})
