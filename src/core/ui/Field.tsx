import { use, type ComponentProps, type ReactNode, type Ref } from 'react'
import { StyleSheet, Text, View, type TextInput } from 'react-native'

import { ErrorText } from './ErrorText'
import { Input } from './Input'
import { Locked } from './locked'
import { Prose } from './Prose'
import { colors, font, space, type } from './theme'

type FieldProps = ComponentProps<typeof TextInput> & {
  ref?: Ref<TextInput>
  label?: string
  /** Stands under the input in place of the hint, and colours the border. */
  error?: string
  /** False where the error isn’t about what was typed, as without a connection. */
  isWrong?: boolean
  hint?: string
  /** What belongs to the field, below it: what fits the text, what has been picked. */
  children?: ReactNode
}

/**
 * A text input with its label above and its hint or error below. Takes all that TextInput takes. Its
 * distance from others is that of `Fields`, or of whatever holds it.
 */
export function Field({
  label,
  error,
  isWrong = true,
  hint,
  style,
  children,
  ...input
}: FieldProps) {
  const isLocked = use(Locked) || input.editable === false
  return (
    <View>
      {label ? <Text style={styles.label}>{label}</Text> : null}
      <Input
        aria-label={label}
        placeholderTextColor={colors.placeholder}
        {...input}
        style={[
          styles.input,
          input.multiline && styles.multiline,
          isLocked && styles.locked,
          error && isWrong ? styles.wrong : null,
          style,
        ]}
      />
      {error ? (
        <ErrorText>{error}</ErrorText>
      ) : hint ? (
        <Prose style={styles.hint}>{hint}</Prose>
      ) : null}
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  label: { ...type.bodyS, marginBottom: space.sm },
  input: {
    height: 52,
    borderWidth: 1.5,
    borderColor: colors.border,
    borderRadius: 10,
    paddingHorizontal: space.lg,
    fontFamily: font.body,
    fontSize: 15,
    color: colors.ink,
    backgroundColor: colors.white,
    outlineColor: colors.forestLight,
  },
  multiline: { height: 110, paddingTop: 14, textAlignVertical: 'top' },
  locked: { color: colors.muted, backgroundColor: colors.page },
  wrong: { borderColor: colors.error },
  hint: { ...type.caption, marginTop: space.xs },
})
