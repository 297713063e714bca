import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'

type NamedRowProps = {
  /** A picture, a badge or a sign. */
  mark: ReactNode
  name: string
  /** Stands small behind the name. */
  kind?: string
  /** Each on a line of its own, the only one on as many as it needs. What is missing takes none. */
  lines: readonly (string | false | null | undefined)[]
  /** What a screen reader says of the row. */
  label: string
  hint?: string
  onPress: () => void
  onLongPress?: () => void
  /** Stands at the end, and can be pressed by itself. It has its own line where names would have no room. */
  children?: ReactNode
}

/** Somebody or something with a name, in a list that leads to them. */
export const NamedRow = ({
  mark,
  name,
  kind,
  lines,
  label,
  hint,
  children,
  ...row
}: NamedRowProps) => (
  <View style={styles.row}>
    <Pressable
      {...row}
      role="button"
      aria-label={label}
      accessibilityHint={hint}
      style={({ pressed }) => [styles.named, pressed && styles.pressed]}
    >
      {mark}
      <View style={styles.texts}>
        <Text numberOfLines={2} style={type.title}>
          {name}
          {kind ? <Text style={type.caption}>{kind}</Text> : null}
        </Text>
        {lines.map((line, nth) =>
          line ? (
            <Prose key={nth} numberOfLines={lines.length > 1 ? 1 : undefined} style={type.caption}>
              {line}
            </Prose>
          ) : null,
        )}
      </View>
    </Pressable>
    {children ? <View style={styles.end}>{children}</View> : null}
  </View>
)

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: space.sm,
    paddingRight: space.lg,
    backgroundColor: colors.white,
  },
  named: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 160,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 60,
    paddingLeft: space.lg,
    paddingVertical: space.sm,
  },
  pressed: { backgroundColor: colors.page },
  texts: { flex: 1 },
  end: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    marginLeft: 'auto',
    paddingBottom: space.xs,
  },
})
