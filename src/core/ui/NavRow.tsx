import type { ComponentProps } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { Badge } from './Badge'
import { Icon, type IconName } from './Icon'
import { Pressable } from './Pressable'
import { Prose } from './Prose'
import { colors, font, radius, space, type } from './theme'

type NavRowProps = {
  icon: IconName
  title: string
  /** Below the title, up to three lines long. */
  sub?: string
  /** What is set now, at the right. */
  value?: string
  /** Makes that a pill, as for a state. */
  valueLook?: ComponentProps<typeof Badge>['look']
  /** How much is new; nothing at 0. */
  badge?: number
  /** Asks for something: drawn in green, with a dot. */
  attention?: boolean
  /** Leads to something that can't be undone. */
  destructive?: boolean
  busy?: boolean
  onPress?: () => void
}

/** One way on, in a `Section` or `Rows`. */
export function NavRow({
  icon,
  title,
  sub,
  value,
  valueLook,
  badge = 0,
  attention = false,
  destructive = false,
  busy = false,
  onPress,
}: NavRowProps) {
  const color = destructive ? colors.error : attention ? colors.forest : colors.ink
  const caption = busy ? 'Sending…' : sub
  const spoken = [title, value, sub, badge > 0 && `${badge} new`].filter(Boolean).join(', ')
  return (
    <Pressable
      role="button"
      aria-label={spoken}
      aria-busy={busy}
      disabled={!onPress}
      onPress={busy ? undefined : onPress}
      android_ripple={{ color: colors.page }}
      style={({ pressed }) => [styles.row, pressed && styles.pressed, busy && styles.busy]}
    >
      <View
        style={[
          styles.tile,
          attention && { backgroundColor: colors.successTint },
          destructive && { backgroundColor: colors.errorTint },
        ]}
      >
        <Icon name={icon} size={20} color={color} />
      </View>
      <View style={styles.texts}>
        <Prose numberOfLines={2} style={[styles.title, { color }]}>
          {title}
        </Prose>
        {caption ? (
          <Prose numberOfLines={3} style={type.caption}>
            {caption}
          </Prose>
        ) : null}
      </View>
      {value && valueLook ? (
        <Badge look={valueLook}>{value}</Badge>
      ) : value ? (
        <Prose style={type.bodyS}>{value}</Prose>
      ) : null}
      {badge > 0 ? (
        <Text style={styles.badge}>{badge > 99 ? '99+' : badge}</Text>
      ) : attention ? (
        <View style={styles.dot} />
      ) : null}
      {onPress && !destructive ? (
        <Icon name="chevronRight" size={18} color={colors.placeholder} />
      ) : null}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 56,
    paddingHorizontal: space.md,
    paddingVertical: space.sm,
  },
  pressed: { backgroundColor: colors.page },
  busy: { opacity: 0.6 },
  tile: {
    width: 36,
    height: 36,
    borderRadius: radius.sm,
    backgroundColor: colors.page,
    alignItems: 'center',
    justifyContent: 'center',
  },
  texts: { flex: 1 },
  title: { fontFamily: font.semibold, fontSize: 15, lineHeight: 21 },
  badge: {
    fontFamily: font.bold,
    fontSize: 12,
    lineHeight: 20,
    minWidth: 20,
    textAlign: 'center',
    color: colors.white,
    backgroundColor: colors.error,
    borderRadius: radius.pill,
    paddingHorizontal: 6,
    overflow: 'hidden',
  },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: colors.warning },
})
