import { useQuery } from '@tanstack/react-query'
import { ScrollView, StyleSheet, Text } from 'react-native'

import { Pressable } from '@/core/ui/Pressable'
import { colors, radius, space, type } from '@/core/ui/theme'
import type { Writing } from '@/core/ui/useWriting'
import { insertTag, tagAt } from '@/entities/person/mentions'

import { tagsQuery } from '../queries'

/** The tags that somebody may be about to set, with how often they have been used. */
export function TagBar({ writing: { text, cursor, put } }: { writing: Writing }) {
  const typed = tagAt(text, cursor)?.query
  const { data } = useQuery({ ...tagsQuery(typed ?? ''), enabled: typed !== undefined })
  const tags = typed === undefined ? [] : (data?.items ?? []).filter(({ tag }) => tag !== typed)
  if (tags.length === 0) return null
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.bar}
      contentContainerStyle={styles.tags}
    >
      {tags.map(({ tag, posts }) => (
        <Pressable
          key={tag}
          role="button"
          aria-label={`#${tag}`}
          hitSlop={space.xs}
          onPress={() => put(insertTag(text, cursor, tag))}
          style={({ pressed }) => [styles.tag, pressed && styles.pressed]}
        >
          <Text style={type.label}>
            #{tag} <Text style={styles.count}>{posts}</Text>
          </Text>
        </Pressable>
      ))}
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  bar: {
    flexGrow: 0,
    flexShrink: 0,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  tags: { gap: space.sm, paddingHorizontal: space.lg, paddingVertical: space.sm },
  tag: {
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: space.md,
    borderRadius: radius.pill,
    backgroundColor: colors.page,
  },
  pressed: { backgroundColor: colors.border },
  count: { color: colors.muted },
})
