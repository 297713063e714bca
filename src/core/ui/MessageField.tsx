import { useState, type ComponentProps, type Ref } from 'react'
import { StyleSheet, Text, View, type TextInput } from 'react-native'

import { Input } from './Input'
import { colors, font, space } from './theme'

type MessageFieldProps = Omit<ComponentProps<typeof TextInput>, 'style' | 'multiline'> & {
  ref?: Ref<TextInput>
  /** What a screen reader calls it. */
  label?: string
  value: string
  onChangeText: (text: string) => void
}

const LOWEST = 48
const HIGHEST = 120

/** The field of a conversation: one line that grows with what is written. See `useWriting`. */
export function MessageField({
  label = 'Message',
  value,
  placeholder,
  ...input
}: MessageFieldProps) {
  const [needed, setNeeded] = useState(0)
  const height = value === '' ? LOWEST : Math.min(HIGHEST, Math.max(LOWEST, needed))
  return (
    <View style={styles.field}>
      <Input
        multiline
        aria-label={label}
        accessibilityHint={placeholder}
        {...input}
        value={value}
        onContentSizeChange={({ nativeEvent }) => setNeeded(nativeEvent.contentSize.height + 2)}
        style={[styles.input, { height }]}
      />
      {/* The field’s own would take a second line, half of it out of sight. */}
      {value === '' ? (
        <Text aria-hidden numberOfLines={1} style={styles.placeholder}>
          {placeholder}
        </Text>
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({
  field: { flex: 1, justifyContent: 'center' },
  placeholder: {
    position: 'absolute',
    left: space.lg,
    right: space.xs,
    fontFamily: font.body,
    fontSize: 15,
    color: colors.placeholder,
    pointerEvents: 'none',
  },
  input: {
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
