import { Pressable, StyleSheet, Text, View } from 'react-native'

import { colors, font, space, type } from './theme'

type StepperProps = {
  value: number
  /** The value in words, where the number alone doesn't tell enough: "3 days". */
  label?: string
  min?: number
  max: number
  onChange: (value: number) => void
}

/** A small number, one up or down at a time. */
export function Stepper({ value, label = String(value), min = 1, max, onChange }: StepperProps) {
  return (
    <View style={styles.stepper}>
      <Step sign="−" name="One less" disabled={value <= min} onPress={() => onChange(value - 1)} />
      <Text aria-live="polite" style={styles.value}>
        {label}
      </Text>
      <Step sign="+" name="One more" disabled={value >= max} onPress={() => onChange(value + 1)} />
    </View>
  )
}

type StepProps = { sign: string; name: string; disabled: boolean; onPress: () => void }

const Step = ({ sign, name, disabled, onPress }: StepProps) => (
  <Pressable
    accessibilityRole="button"
    aria-label={name}
    disabled={disabled}
    onPress={onPress}
    style={({ pressed }) => [styles.step, disabled && styles.off, pressed && styles.pressed]}
  >
    <Text style={[styles.sign, disabled && styles.offSign]}>{sign}</Text>
  </Pressable>
)

const styles = StyleSheet.create({
  stepper: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  step: {
    width: 48,
    height: 48,
    borderRadius: 24,
    borderWidth: 1.5,
    borderColor: colors.forest,
    alignItems: 'center',
    justifyContent: 'center',
  },
  off: { borderColor: colors.border, backgroundColor: colors.page },
  pressed: { backgroundColor: colors.forestTint },
  sign: { fontFamily: font.semibold, fontSize: 22, lineHeight: 28, color: colors.forest },
  offSign: { color: colors.muted },
  value: { ...type.h3, minWidth: 64, textAlign: 'center', fontVariant: ['tabular-nums'] },
})
