import { ActivityIndicator, StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native'

import { withWholeAmounts } from '@/core/format/lines'

import { Pressable } from './Pressable'
import { colors, font, radius, space } from './theme'

type Look = { background: string; pressed: string; text: string; border?: string }

const LOOKS = {
  primary: { background: colors.forest, pressed: colors.forestMid, text: colors.white },
  secondary: {
    background: 'transparent',
    pressed: colors.forestTint,
    text: colors.forest,
    border: colors.forest,
  },
  mpesa: { background: colors.mpesa, pressed: '#008F42', text: colors.white },
  destructive: {
    background: colors.errorTint,
    pressed: '#FEE2E2',
    text: colors.error,
    border: '#FCA5A5',
  },
  text: { background: 'transparent', pressed: 'transparent', text: colors.forest },
  /** The first thing to press on a dark card. */
  accent: { background: colors.lime, pressed: '#B4DA2B', text: colors.forest },
  onDark: {
    background: 'transparent',
    pressed: 'rgba(255,255,255,0.14)',
    text: colors.white,
    border: colors.white,
  },
} as const satisfies Record<string, Look>

export type ButtonVariant = keyof typeof LOOKS

type ButtonProps = {
  title: string
  onPress?: () => void
  variant?: ButtonVariant
  /** Shows a spinner in place of the title and takes no presses. */
  loading?: boolean
  disabled?: boolean
  /** Merged last. The button grows with large system fonts: change `minHeight`, not `height`. */
  style?: StyleProp<ViewStyle>
  /** What a screen reader says, when the title alone doesn't tell enough. */
  'aria-label'?: string
}

export function Button({
  title,
  onPress,
  variant = 'primary',
  loading = false,
  disabled = false,
  style,
  'aria-label': spoken = title,
}: ButtonProps) {
  const look: Look = LOOKS[variant]
  const off = disabled || loading
  const greyed = off && variant !== 'text'

  return (
    <Pressable
      role="button"
      aria-label={spoken}
      aria-busy={loading}
      disabled={off}
      hitSlop={variant === 'text' ? 8 : undefined}
      onPress={onPress && (() => onPress())}
      style={({ pressed }) => [
        styles.button,
        variant === 'mpesa' && styles.mpesa,
        variant === 'text' && styles.text,
        { backgroundColor: pressed ? look.pressed : look.background },
        greyed && styles.greyed,
        look.border !== undefined && {
          borderWidth: 1.5,
          borderColor: off ? colors.border : look.border,
        },
        pressed && !off && styles.pressed,
        style,
      ]}
    >
      {loading ? (
        // Always on a light ground, whatever the variant: white wouldn't show.
        <ActivityIndicator color={colors.forest} />
      ) : (
        <Text style={[styles.title, { color: greyed ? colors.disabledText : look.text }]}>
          {withWholeAmounts(title)}
        </Text>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  button: {
    minHeight: 52,
    paddingHorizontal: space.xxl,
    paddingVertical: space.xs,
    borderRadius: radius.md,
    alignItems: 'center',
    justifyContent: 'center',
  },
  mpesa: { minHeight: 56 },
  text: { minHeight: 36 },
  greyed: { backgroundColor: colors.disabledBg },
  pressed: { transform: [{ scale: 0.98 }] },
  title: { fontFamily: font.semibold, fontSize: 15, textAlign: 'center' },
})
