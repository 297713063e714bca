import { useInfiniteQuery, useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import type { Post } from '@/core/api/records/post'
import { refresh } from '@/core/cache/refresh'
import { renewPages } from '@/core/cache/renewPages'
import { useWaitBehind } from '@/core/nav/useWaitBehind'
import { PagedList } from '@/core/ui/PagedList'
import { Pressable } from '@/core/ui/Pressable'
import { shadow } from '@/core/ui/shadow'
import { colors, space, type } from '@/core/ui/theme'
import { useStayAtTop } from '@/core/ui/useStayAtTop'
import { postRows } from '@/entities/post/postRows'
import { feedQuery, type Feed } from '@/entities/post/queries'

import { EmptyFeed } from './EmptyFeed'
import { useHidingHeader } from './hidingHeader'
import { HEADER, HomeHeader, TOP_ROW } from './HomeHeader'
import { HomeTop } from './HomeTop'
import { NewPosts } from './NewPosts'

const BROWSED = [['wall', 'feed']] as const

/** The Community tab's home: what others say, below what a player should act on. */
export function Community() {
  const client = useQueryClient()
  const { top } = useSafeAreaInsets()
  const [tab, setTab] = useState<Feed>('all')
  const feed = useInfiniteQuery(feedQuery(tab))
  useWaitBehind(BROWSED)
  const hiding = useHidingHeader(TOP_ROW)
  const { inList, scrollToTop, beginAtTop } = useStayAtTop<Post>()
  const [followed, setFollowed] = useState<readonly string[]>([])

  const posts = feed.data?.pages.flatMap(({ items }) => items)
  const renew = () => renewPages(client, feedQuery(tab))
  // A failure stands above the posts that are there.
  const toTop = () => scrollToTop(renew())
  const choose = (next: Feed) => {
    hiding.show()
    beginAtTop()
    setTab(next)
  }
  return (
    <View style={styles.page}>
      <PagedList
        // Each feed begins at its top.
        key={tab}
        {...postRows}
        {...inList}
        pages={[feed]}
        data={posts}
        renderScrollComponent={hiding.renderScrollComponent}
        onRefresh={() => Promise.all([refresh(client, 'team'), refresh(client, 'match'), renew()])}
        refreshOffset={top + HEADER}
        contentContainerStyle={{ paddingTop: top + HEADER, paddingBottom: FOOT }}
        ListHeaderComponent={<HomeTop />}
        empty={<EmptyFeed tab={tab} followed={followed} onFollowed={setFollowed} />}
      />
      <HomeHeader hiding={hiding} tab={tab} onTab={choose} onTop={toTop} />
      <NewPosts
        tab={tab}
        since={posts?.[0]?.createdAt}
        top={top + HEADER + space.md}
        onPress={toTop}
      />
      <Pressable
        role="button"
        aria-label="New post"
        onPress={() => router.push('/post/new')}
        style={({ pressed }) => [styles.add, pressed && styles.pressed]}
      >
        <Text style={styles.plus}>+</Text>
      </Pressable>
    </View>
  )
}

/** The last post stays clear of the button. */
const FOOT = 96

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
  add: {
    position: 'absolute',
    right: space.lg,
    bottom: space.lg,
    alignItems: 'center',
    justifyContent: 'center',
    width: 56,
    height: 56,
    borderRadius: 28,
    backgroundColor: colors.forest,
    ...shadow,
  },
  pressed: { transform: [{ scale: 0.95 }] },
  plus: { ...type.h1, color: colors.lime },
})
