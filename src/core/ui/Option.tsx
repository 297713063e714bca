import { StyleSheet, View } from 'react-native'

import { Pressable } from './Pressable'
import { Prose } from './Prose'
import { colors, radius, space, type } from './theme'

/** The ring alone, for a row that shows more than words. The row is the radio button. */
export const RadioMark = ({ on }: { on: boolean }) => (
  <View style={[styles.ring, on && styles.ringOn]}>{on ? <View style={styles.dot} /> : null}</View>
)

type OptionProps = {
  on: boolean
  title: string
  sub: string
  onPress: () => void
  disabled?: boolean
}

/** One of several ways, of which one is taken, with what it means below. */
export const Option = ({ on, title, sub, onPress, disabled = false }: OptionProps) => (
  <Pressable
    role="radio"
    aria-checked={on}
    aria-disabled={disabled}
    disabled={disabled}
    onPress={onPress}
    style={[styles.option, on && styles.on, disabled && styles.disabled]}
  >
    <RadioMark on={on} />
    <View style={styles.texts}>
      <Prose style={type.title}>{title}</Prose>
      <Prose style={type.caption}>{sub}</Prose>
    </View>
  </Pressable>
)

const styles = StyleSheet.create({
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    padding: space.md,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
  },
  on: { borderColor: colors.forest, backgroundColor: colors.forestTint },
  disabled: { opacity: 0.5 },
  ring: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: colors.border,
    borderRadius: radius.pill,
  },
  ringOn: { borderColor: colors.forest },
  dot: { width: 10, height: 10, borderRadius: radius.pill, backgroundColor: colors.forest },
  texts: { flex: 1 },
})
