import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { Pressable } from '@/core/ui/Pressable'
import { colors, space, type } from '@/core/ui/theme'
import { Avatar } from '@/entities/person/Avatar'
import { openPerson } from '@/entities/person/openHandle'

type PersonRowProps = {
  id: string
  name: string
  handle?: string
  text: string
  /** What a screen reader says of the row. */
  label: string
  hint?: string
  onLongPress?: () => void
  /** Stands at the end, and can be pressed by itself. */
  children?: ReactNode
}

/** Somebody in a list, who opens with a tap. */
export const PersonRow = ({
  id,
  name,
  handle,
  text,
  label,
  hint,
  onLongPress,
  children,
}: PersonRowProps) => (
  <View style={styles.row}>
    <Pressable
      role="button"
      aria-label={label}
      accessibilityHint={hint}
      onPress={() => handle && openPerson(handle)}
      onLongPress={onLongPress}
      style={({ pressed }) => [styles.person, pressed && styles.pressed]}
    >
      <Avatar id={id} name={name} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={type.title}>
          {name}
        </Text>
        <Text numberOfLines={1} style={type.caption}>
          {text}
        </Text>
      </View>
    </Pressable>
    {children}
  </View>
)

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    paddingRight: space.lg,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
    backgroundColor: colors.white,
  },
  person: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 64,
    paddingLeft: space.lg,
    paddingVertical: space.sm,
  },
  pressed: { backgroundColor: colors.page },
  texts: { flex: 1 },
})
