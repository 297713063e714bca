import { StyleSheet, Text, View } from 'react-native'

import { Live } from './Live'
import { Pressable } from './Pressable'
import { colors, font, space, type } from './theme'

type StepperProps = {
  value: number
  /** The value in words, where the number alone doesn't tell enough: "3 days". */
  label?: string
  min?: number
  max: number
  /** How far a press goes, never beyond `min` and `max`. */
  step?: number
  onChange: (value: number) => void
  /** What a screen reader calls the buttons. Where there are several steppers, say which one's. */
  less?: string
  more?: string
  /** Low enough for two in a line. */
  compact?: boolean
  /** The value counts for more than its buttons, as a score does. */
  large?: boolean
}

/** A small number or a time, a step up or down at once. */
export function Stepper({
  value,
  label = String(value),
  min = 1,
  max,
  step = 1,
  onChange,
  less = 'One less',
  more = 'One more',
  compact = false,
  large = false,
}: StepperProps) {
  const to = (next: number) => () => onChange(Math.min(max, Math.max(min, next)))
  return (
    <View style={[styles.stepper, compact && styles.close]}>
      <Step
        sign="−"
        name={less}
        disabled={value <= min}
        compact={compact}
        onPress={to(value - step)}
      />
      <Live>
        <Text style={[styles.value, compact && styles.smallValue, large && styles.largeValue]}>
          {label}
        </Text>
      </Live>
      <Step
        sign="+"
        name={more}
        disabled={value >= max}
        compact={compact}
        onPress={to(value + step)}
      />
    </View>
  )
}

/** A stepper that stands at the end of its name, as in a list of settings. */
export const StepperRow = ({ title, ...stepper }: StepperProps & { title: string }) => (
  <View style={styles.row}>
    <Text style={styles.title}>{title}</Text>
    <Stepper less={`${title}: one less`} more={`${title}: one more`} {...stepper} />
  </View>
)

type StepProps = {
  sign: string
  name: string
  disabled: boolean
  compact: boolean
  onPress: () => void
}

const Step = ({ sign, name, disabled, compact, onPress }: StepProps) => (
  <Pressable
    role="button"
    aria-label={name}
    disabled={disabled}
    repeats
    onPress={onPress}
    hitSlop={compact ? 4 : undefined}
    style={({ pressed }) => [
      styles.step,
      compact && styles.smallStep,
      disabled && styles.off,
      pressed && styles.pressed,
    ]}
  >
    <Text style={[styles.sign, disabled && styles.offSign]}>{sign}</Text>
  </Pressable>
)

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    flexWrap: 'wrap',
    columnGap: space.md,
    paddingVertical: space.xs,
  },
  // With large letters the buttons get a line of their own.
  title: { ...type.body, flexGrow: 1, flexShrink: 1, flexBasis: 110 },
  stepper: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  close: { gap: 2 },
  step: {
    width: 48,
    height: 48,
    borderRadius: 24,
    borderWidth: 1.5,
    borderColor: colors.forest,
    alignItems: 'center',
    justifyContent: 'center',
  },
  smallStep: { width: 36, height: 36 },
  off: { borderColor: colors.border, backgroundColor: colors.page },
  pressed: { backgroundColor: colors.forestTint },
  sign: {
    fontFamily: font.semibold,
    fontSize: 22,
    lineHeight: 28,
    color: colors.forest,
    // The font draws them below the middle of their line.
    transform: [{ translateY: -3 }],
  },
  offSign: { color: colors.muted },
  value: { ...type.h3, minWidth: 64, textAlign: 'center', fontVariant: ['tabular-nums'] },
  smallValue: { ...type.label, minWidth: 58 },
  largeValue: { ...type.amount, minWidth: 44 },
})
