import { StyleSheet, type StyleProp, type TextStyle } from 'react-native'

import { Prose } from './Prose'
import { colors, radius, space, type } from './theme'

type BadgeProps = {
  children: string
  /** Of a state, say: `tone.green`. Without one it can be read on any photo. */
  look?: { color: string; tint: string }
  /** What a screen reader says, where the signs would be read wrongly. */
  label?: string
  /** Where it stands. */
  style?: StyleProp<TextStyle>
}

/** A word or a number on a ground of its own. */
export const Badge = ({
  children,
  look = { color: colors.white, tint: colors.veil },
  label,
  style,
}: BadgeProps) => (
  <Prose
    aria-label={label}
    style={[styles.badge, { color: look.color, backgroundColor: look.tint }, style]}
  >
    {children}
  </Prose>
)

const styles = StyleSheet.create({
  badge: {
    ...type.tag,
    alignSelf: 'flex-start',
    paddingHorizontal: space.sm,
    paddingVertical: 3,
    borderRadius: radius.pill,
    overflow: 'hidden',
  },
})
