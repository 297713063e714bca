import { useState, type ComponentProps, type Ref } from 'react'
import { ActivityIndicator, StyleSheet, Text, View, type TextInput } from 'react-native'

import { Icon } from './Icon'
import { Input } from './Input'
import { Pressable } from './Pressable'
import { colors, radius, space, type } from './theme'

type SearchFieldProps = Omit<ComponentProps<typeof TextInput>, 'style'> & {
  ref?: Ref<TextInput>
  value: string
  onChangeText: (text: string) => void
  /** What is asked for is on its way. */
  busy?: boolean
}

/**
 * A field to look for something in, with a button that empties it. What is asked of the server
 * waits until typing rests:
 *
 *     const query = useRested(text.trim())
 */
export function SearchField({
  value,
  onChangeText,
  busy = false,
  onFocus,
  onBlur,
  ...input
}: SearchFieldProps) {
  const [active, setActive] = useState(false)
  return (
    <View style={[styles.pill, active && styles.active]}>
      <Icon name="search" size={18} color={colors.muted} />
      <Input
        aria-label="Search"
        placeholderTextColor={colors.placeholder}
        returnKeyType="search"
        autoCorrect={false}
        {...input}
        value={value}
        onChangeText={onChangeText}
        onFocus={(event) => {
          setActive(true)
          onFocus?.(event)
        }}
        onBlur={(event) => {
          setActive(false)
          onBlur?.(event)
        }}
        style={styles.input}
      />
      {busy ? (
        <ActivityIndicator color={colors.muted} style={styles.clear} />
      ) : value !== '' ? (
        <Pressable
          role="button"
          aria-label="Clear search"
          onPress={() => onChangeText('')}
          style={styles.clear}
        >
          <Text style={styles.cross}>✕</Text>
        </Pressable>
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    minHeight: 48,
    paddingLeft: space.lg,
    borderWidth: 1.5,
    borderColor: colors.border,
    borderRadius: radius.pill,
    backgroundColor: colors.white,
  },
  active: { borderColor: colors.forestLight },
  input: {
    ...type.body,
    flex: 1,
    // A browser gives inputs a width of their own.
    minWidth: 0,
    // Android cuts letters off that have a line height of their own.
    lineHeight: undefined,
    alignSelf: 'stretch',
    paddingVertical: 0,
    paddingRight: space.lg,
    // The pill shows it instead.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  clear: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  cross: { ...type.note, color: colors.muted },
})
