import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { Post } from '@/core/api/records/post'
import { ask } from '@/core/ui/dialog'
import { Icon, type IconName } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { colors, font, space, type } from '@/core/ui/theme'

import { useReactions } from './useReactions'
import { openPost } from './who'

/** To answer a post, pass it on or like it. */
export function PostActions({ post, onChanged }: { post: Post; onChanged?: () => void }) {
  const { like, repost } = useReactions(post, onChanged)

  const choose = async () => {
    const answer = await ask({
      title: repost.on ? 'Reposted' : 'Repost',
      message: repost.on ? undefined : 'Share it with your followers, or add your own words.',
      buttons: [
        repost.on
          ? { key: 'toggle', label: 'Undo repost', style: 'destructive' }
          : { key: 'toggle', label: 'Repost' },
        { key: 'quote', label: 'Quote' },
        { key: 'cancel', label: 'Cancel', style: 'cancel' },
      ],
    })
    if (answer === 'toggle') await repost.toggle()
    if (answer === 'quote') router.push({ pathname: '/post/new', params: { quote: post.id } })
  }
  const { replyCount } = post
  return (
    <View style={styles.row}>
      <Action
        icon="reply"
        label={replyCount > 0 ? `Replies, ${replyCount}` : 'Replies'}
        count={replyCount}
        onPress={() => openPost(post.id)}
      />
      <Action
        icon="repost"
        label={repost.on ? 'Reposted — undo or quote' : 'Repost or quote'}
        count={repost.count}
        on={repost.on}
        onPress={() => void choose()}
      />
      <Action
        icon="heart"
        label={like.on ? 'Unlike' : 'Like'}
        count={like.count}
        on={like.on}
        filled={like.on}
        onPress={like.toggle}
      />
    </View>
  )
}

type ActionProps = {
  icon: IconName
  label: string
  count: number
  /** Left out where there is nothing to switch. */
  on?: boolean
  filled?: boolean
  onPress: () => void
}

const Action = ({ icon, label, count, on, filled, onPress }: ActionProps) => (
  <Pressable
    repeats={icon === 'heart'}
    role="button"
    aria-label={label}
    aria-selected={on}
    hitSlop={space.sm}
    onPress={onPress}
    style={({ pressed }) => [styles.action, pressed && styles.pressed]}
  >
    <Icon
      name={icon}
      size={19}
      color={on ? colors.ink : colors.muted}
      strokeWidth={on && !filled ? 2.4 : 1.75}
      filled={filled}
    />
    {count > 0 ? <Text style={[styles.count, on && styles.on]}>{count}</Text> : null}
  </Pressable>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: space.xxxl, marginTop: space.sm },
  action: { flexDirection: 'row', alignItems: 'center', gap: space.xs, minWidth: 48, height: 32 },
  pressed: { opacity: 0.6 },
  count: type.note,
  on: { fontFamily: font.semibold, color: colors.ink },
})
