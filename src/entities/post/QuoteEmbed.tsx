import { StyleSheet, Text, View } from 'react-native'

import type { Post } from '@/core/api/records/post'
import { Picture } from '@/core/ui/Picture'
import { Pressable } from '@/core/ui/Pressable'
import { colors, font, radius, space, type } from '@/core/ui/theme'

import { HandleAndTime } from './HandleAndTime'
import { PostText } from './PostText'
import { openPost, whoPosted } from './who'

type QuoteEmbedProps = {
  q: Post
  /** What it is to the other post, for screen readers. */
  what?: 'Quoted post' | 'Answered post'
  /** Whether a tap opens it. */
  tappable?: boolean
}

/** A post in short, inside or above another one that is about it. */
export function QuoteEmbed({ q, what = 'Quoted post', tappable = true }: QuoteEmbedProps) {
  if (q.unavailable) {
    return (
      <View style={styles.box}>
        <Text style={type.bodyS}>This post is unavailable.</Text>
      </View>
    )
  }
  const { name, handle } = whoPosted(q)
  const content = (
    <>
      <View style={styles.head}>
        <Text numberOfLines={2} style={styles.name}>
          {name}
        </Text>
        <HandleAndTime key={q.id} handle={handle} at={q.createdAt} />
      </View>
      <PostText text={q.content} lines={5} />
      {q.photo ? (
        <Picture path={q.photo.card} label={`${what} photo`} style={styles.photo} />
      ) : null}
    </>
  )
  if (!tappable) return <View style={styles.box}>{content}</View>
  return (
    <Pressable
      role="button"
      aria-label={`${what} by ${name}`}
      onPress={() => openPost(q.id)}
      style={({ pressed }) => [styles.box, pressed && styles.pressed]}
    >
      {content}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  box: {
    gap: space.xs,
    marginTop: space.sm,
    padding: space.md,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
  },
  pressed: { backgroundColor: colors.page },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
  name: { ...type.bodyS, fontFamily: font.bold, color: colors.ink, flexShrink: 1 },
  photo: { width: '100%', aspectRatio: 16 / 9, borderRadius: radius.sm },
})
