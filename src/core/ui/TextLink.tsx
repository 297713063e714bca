import { StyleSheet } from 'react-native'

import { Pressable } from './Pressable'
import { Prose } from './Prose'
import { colors, font } from './theme'

type TextLinkProps = {
  title: string
  onPress: () => void
  /** What a screen reader calls it, where the title doesn't tell enough. */
  label?: string
  /** It takes something away. */
  danger?: boolean
  disabled?: boolean
}

/** A small press beside a field, such as "Show password". */
export const TextLink = ({
  title,
  onPress,
  label,
  danger = false,
  disabled = false,
}: TextLinkProps) => (
  <Pressable role="button" aria-label={label} hitSlop={12} disabled={disabled} onPress={onPress}>
    <Prose style={[styles.link, danger && styles.danger, disabled && styles.disabled]}>
      {title}
    </Prose>
  </Pressable>
)

const styles = StyleSheet.create({
  link: { fontFamily: font.semibold, fontSize: 14, lineHeight: 20, color: colors.forestLight },
  danger: { color: colors.error },
  disabled: { color: colors.muted },
})
