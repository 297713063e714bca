import { useQuery } from '@tanstack/react-query'
import { useIsFocused } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { Pressable } from '@/core/ui/Pressable'
import { shadow } from '@/core/ui/shadow'
import { colors, radius, space, type } from '@/core/ui/theme'
import type { Feed } from '@/entities/post/queries'

import { newPostsQuery } from './queries'

type NewPostsProps = {
  tab: Feed
  /** When the first post that is shown was written. */
  since?: string
  top: number
  onPress: () => void
}

/** Says that there is something new above what people are reading. */
export function NewPosts({ tab, since, top, onPress }: NewPostsProps) {
  const focused = useIsFocused()
  const { data } = useQuery({ ...newPostsQuery(tab, since), enabled: focused && Boolean(since) })
  const count = data?.count ?? 0
  if (count === 0) return null
  return (
    <View style={[styles.place, { top }]}>
      <Pressable
        role="button"
        aria-label={`Show ${count} new posts`}
        onPress={onPress}
        style={({ pressed }) => [styles.pill, pressed && styles.pressed]}
      >
        <Text style={styles.text}>
          {`↑ ${count >= 99 ? '99+' : count} new post${count === 1 ? '' : 's'}`}
        </Text>
      </Pressable>
    </View>
  )
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: 0,
    right: 0,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  pill: {
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: space.lg,
    borderRadius: radius.pill,
    // It may lie on a match day's card, which is as dark.
    borderWidth: 1,
    borderColor: colors.lime,
    backgroundColor: colors.forest,
    ...shadow,
  },
  pressed: { transform: [{ scale: 0.97 }] },
  text: { ...type.tag, color: colors.lime },
})
