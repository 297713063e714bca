import { Children, type ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { Heading } from '@/core/ui/Heading'
import { Icon, type IconName } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { colors, font, radius, space, type } from '@/core/ui/theme'

type SectionProps = { title: string; action?: ReactNode; children: ReactNode }

export const Section = ({ title, action, children }: SectionProps) => (
  <View style={styles.section}>
    <View style={styles.head}>
      <Heading style={styles.title}>{title}</Heading>
      {action}
    </View>
    {children}
  </View>
)

/** Rows in one white box, with hairlines between them. */
export const Group = ({ children }: { children: ReactNode }) => (
  <View style={styles.group}>
    {Children.toArray(children).map((row, index) => (
      <View key={index} style={index > 0 && styles.ruled}>
        {row}
      </View>
    ))}
  </View>
)

type RowProps = {
  icon?: IconName
  title: string
  subtitle?: string
  /** Stands in place of the chevron. */
  right?: ReactNode
  onPress: () => void
  accessibilityLabel?: string
}

export const Row = ({
  icon,
  title,
  subtitle,
  right,
  onPress,
  accessibilityLabel = title,
}: RowProps) => (
  <Pressable
    role="button"
    accessibilityLabel={accessibilityLabel}
    onPress={onPress}
    style={({ pressed }) => [styles.row, pressed && styles.pressed]}
  >
    {icon ? (
      <View style={styles.icon}>
        <Icon name={icon} color={colors.forest} />
      </View>
    ) : null}
    <View style={styles.texts}>
      <Text numberOfLines={1} style={type.title}>
        {title}
      </Text>
      {subtitle ? (
        <Text numberOfLines={2} style={type.caption}>
          {subtitle}
        </Text>
      ) : null}
    </View>
    {right ?? <Icon name="chevronRight" size={18} color={colors.placeholder} />}
  </Pressable>
)

const styles = StyleSheet.create({
  section: { gap: space.sm },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  title: {
    ...type.caption,
    flex: 1,
    fontFamily: font.bold,
    letterSpacing: 0.5,
    textTransform: 'uppercase',
  },
  group: { backgroundColor: colors.white, borderRadius: radius.lg, overflow: 'hidden' },
  ruled: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 60,
    paddingHorizontal: space.md,
    paddingVertical: space.sm,
  },
  pressed: { backgroundColor: colors.page },
  icon: {
    width: 36,
    height: 36,
    borderRadius: 18,
    backgroundColor: colors.forestTint,
    alignItems: 'center',
    justifyContent: 'center',
  },
  texts: { flex: 1 },
})
