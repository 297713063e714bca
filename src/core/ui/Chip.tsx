import { StyleSheet, Text, type ViewProps } from 'react-native'

import { Pressable } from './Pressable'
import { colors, radius, space, type } from './theme'

type ChipProps = Pick<ViewProps, 'onLayout'> & {
  label: string
  selected?: boolean
  /** Without one it only tells something. */
  onPress?: () => void
  /** Fill while selected. */
  color?: string
  disabled?: boolean
  /** Border while not selected. */
  accent?: string
  /** Breaks a long label, where all of it has to be read. */
  whole?: boolean
  /** What a screen reader says, when the label alone doesn't tell enough. */
  'aria-label'?: string
}

/** One choice of several, as a pill. */
export function Chip({
  label,
  selected = false,
  onPress,
  color = colors.forest,
  disabled = false,
  accent = colors.border,
  whole = false,
  'aria-label': spoken,
  onLayout,
}: ChipProps) {
  const look = disabled
    ? { fill: colors.page, border: colors.page, text: colors.muted }
    : selected
      ? { fill: color, border: color, text: colors.white }
      : { fill: undefined, border: accent, text: colors.ink }

  return (
    <Pressable
      role={onPress || disabled ? 'button' : undefined}
      aria-label={spoken}
      aria-selected={selected}
      disabled={disabled || !onPress}
      hitSlop={{ top: 6, bottom: 6 }}
      repeats
      onLayout={onLayout}
      onPress={disabled ? undefined : onPress}
      style={({ pressed }) => [
        styles.chip,
        { backgroundColor: look.fill, borderColor: look.border },
        pressed && styles.pressed,
      ]}
    >
      <Text numberOfLines={whole ? undefined : 1} style={[styles.label, { color: look.text }]}>
        {label}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  chip: {
    minHeight: 36,
    maxWidth: '100%',
    flexShrink: 0,
    paddingHorizontal: space.md,
    paddingVertical: space.xs,
    borderRadius: radius.pill,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { opacity: 0.7 },
  label: { ...type.label, fontSize: 13 },
})
